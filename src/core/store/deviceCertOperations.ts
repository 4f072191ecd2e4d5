import { plainStorage, setStringToStorage } from '@/core/preferences/storage'
import { randomUUID } from '@/platform/crypto'
import { readAndroidIds } from '@/platform/device'
import { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { createAsyncThunk } from './createAsyncThunk'

const IV_CERT_KEY = 'ivCert'
const ANDROID_GENERATED_ID_KEY = 'androidGeneratedId'

async function restoreOrCreate(key: string, created: string) {
  // What a full phone can't store is held until the app ends.
  await plainStorage.change(key, (stored) => stored || created).catch(Logger.warn)
  return (await plainStorage.read(key)) ?? created
}

export const generateIVCert = () => randomUUID().replaceAll('-', '').toUpperCase()

export const restoreIVCert = createAsyncThunk('auth/restoreIVCert', () =>
  restoreOrCreate(IV_CERT_KEY, generateIVCert()),
)

export const updateIVCert = createAsyncThunk('auth/updateIVCert', (ivCert: string) =>
  setStringToStorage(IV_CERT_KEY, ivCert),
)

export const updateAndroidGeneratedId = createAsyncThunk('auth/updateAndroidGeneratedId', (id: string) =>
  setStringToStorage(ANDROID_GENERATED_ID_KEY, id),
)

type DeviceCerts = [ivCert: string, androidSuppliments: api.AndroidDeviceSupplements | undefined]

export const restoreDeviceCerts = createAsyncThunk(
  'auth/restoreDeviceCerts',
  async (_, { dispatch }): Promise<DeviceCerts> => {
    const ivCert = await dispatch(restoreIVCert()).unwrap()
    const androidIds = readAndroidIds()
    if (!androidIds) return [ivCert, undefined]
    const generatedId = await restoreOrCreate(ANDROID_GENERATED_ID_KEY, randomUUID())
    return [ivCert, new api.AndroidDeviceSupplements({ ...androidIds, generatedId })]
  },
)
