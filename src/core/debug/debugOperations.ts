import {
  changeInStorage,
  deleteStorageItem,
  getBooleanFromStorage,
  getObjectFromStorage,
  getStringFromStorage,
  setBooleanToStorage,
  setStringToStorage,
} from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { buildSettings, isDevEnvironment } from '@/platform/buildSettings'

export type LocalServerKind = 'web' | 'hc'
type OfServer = { kind: LocalServerKind }
type PrNumbers = Partial<Record<string, string>>

const MICROSERVICE_PRS_KEY = 'debug.microservicePRs'

// Every restore reads through these, so that nothing stored has an effect outside a development build.
const inDev =
  <Value>(read: (key: string) => Promise<Value>) =>
  async (key: string) =>
    isDevEnvironment ? read(key) : undefined
const readSwitch = inDev(getBooleanFromStorage)
const readText = inDev(getStringFromStorage)
const readPrNumbers = inDev(getObjectFromStorage<PrNumbers>)

const textSetting = (name: string) => ({
  update: createAsyncThunk(`debug/update/${name}`, (text: string) => setStringToStorage(`debug.${name}`, text)),
  restore: createAsyncThunk(`debug/restore/${name}`, () => readText(`debug.${name}`)),
})

const switchSetting = (key: string) => ({
  update: createAsyncThunk(`debug/update/${key}`, (isOn: boolean) => setBooleanToStorage(key, isOn)),
  restore: createAsyncThunk(`debug/restore/${key}`, () => readSwitch(key)),
})

/** By the field of the state that holds each. */
export const textSettings = {
  lorvexApiPrNumber: textSetting('lorvexApiPrNumber'),
  vendaroApiPrNumber: textSetting('vendaroApiPrNumber'),
  ipAddress: textSetting('ipAddress'),
  webUrl: textSetting('webUrl'),
  hcUrl: textSetting('hcUrl'),
}

export const switchSettings = {
  useJSONForAcceptHeader: switchSetting(StorageKeys.USE_JSON_FOR_ACCEPT_HEADER),
  useJSONForContentTypeHeader: switchSetting(StorageKeys.USE_JSON_FOR_CONTENT_TYPE_HEADER),
  eventLoggerEnabled: switchSetting(StorageKeys.EVENT_LOGGER_ENABLED),
  skipVenmoAppEnabled: switchSetting(StorageKeys.SKIP_VENMO_APP_ENABLED),
  isPerformanceToolingEnabled: switchSetting(StorageKeys.IS_PERFORMANCE_TOOLING_ENABLED),
  isErrorReportingEnabled: switchSetting('debug.isErrorReportingEnabled'),
}

export type TextSetting = keyof typeof textSettings
export type SwitchSetting = keyof typeof switchSettings

// Only the choice is stored, so that a changed address in the build settings takes effect.
export const updateLorvexBaseUrl = createAsyncThunk('debug/updateLorvexBaseUrl', (url: string) =>
  setBooleanToStorage(StorageKeys.USE_STAGING_API, url === buildSettings.LORVEX_STAGING_ENDPOINT),
)

export const restoreLorvexBaseUrl = createAsyncThunk('debug/restoreLorvexBaseUrl', async () => {
  const isStaging = await readSwitch(StorageKeys.USE_STAGING_API)
  if (isStaging === undefined) return undefined
  return isStaging ? buildSettings.LORVEX_STAGING_ENDPOINT : buildSettings.LORVEX_ENDPOINT
})

export const restoreUseJSONForAcceptHeader = switchSettings.useJSONForAcceptHeader.restore
export const restoreUseJSONForContentTypeHeader = switchSettings.useJSONForContentTypeHeader.restore

export const updateConnectLocalServerEnabled = createAsyncThunk(
  'debug/updateConnectLocalServerEnabled',
  ({ kind, isChecked }: OfServer & { isChecked: boolean }) =>
    setBooleanToStorage(`debug.localServer.${kind}.enabled`, isChecked),
)

export const restoreConnectLocalServerEnabled = createAsyncThunk(
  'debug/restoreConnectLocalServerEnabled',
  ({ kind }: OfServer) => readSwitch(`debug.localServer.${kind}.enabled`),
)

export const updateLocalServerPort = createAsyncThunk(
  'debug/updateLocalServerPort',
  ({ kind, port }: OfServer & { port: string }) => setStringToStorage(`debug.localServer.${kind}.port`, port),
)

export const restoreLocalServerPort = createAsyncThunk('debug/restoreLocalServerPort', ({ kind }: OfServer) =>
  readText(`debug.localServer.${kind}.port`),
)

export const updateMicroservicePrNumber = createAsyncThunk(
  'debug/updateMicroservicePrNumber',
  async ({ headerName, prNumber }: { headerName: string; prNumber: string }) => {
    await changeInStorage<PrNumbers>(MICROSERVICE_PRS_KEY, (stored) => ({ ...stored, [headerName]: prNumber }))
  },
)

export const clearAllMicroservicePRs = createAsyncThunk('debug/clearAllMicroservicePRs', () =>
  deleteStorageItem(MICROSERVICE_PRS_KEY),
)

export const restoreAllMicroservicePRs = createAsyncThunk('debug/restoreAllMicroservicePRs', () =>
  readPrNumbers(MICROSERVICE_PRS_KEY),
)
