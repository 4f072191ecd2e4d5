import { getBooleanFromStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { buildSettings, isDevEnvironment } from '@/platform/buildSettings'

const readSwitch = async (key: string) => (isDevEnvironment ? getBooleanFromStorage(key) : undefined)

// Only the choice is stored, so that a changed address in the build settings takes effect.
export const restoreLorvexBaseUrl = createAsyncThunk('debug/restoreLorvexBaseUrl', async () => {
  const isStaging = await readSwitch(StorageKeys.USE_STAGING_API)
  if (isStaging === undefined) return undefined
  return isStaging ? buildSettings.LORVEX_STAGING_ENDPOINT : buildSettings.LORVEX_ENDPOINT
})

export const restoreUseJSONForAcceptHeader = createAsyncThunk('debug/restoreUseJSONForAcceptHeader', () =>
  readSwitch(StorageKeys.USE_JSON_FOR_ACCEPT_HEADER),
)

export const restoreUseJSONForContentTypeHeader = createAsyncThunk('debug/restoreUseJSONForContentTypeHeader', () =>
  readSwitch(StorageKeys.USE_JSON_FOR_CONTENT_TYPE_HEADER),
)
