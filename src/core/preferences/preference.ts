import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { Logger } from '@/util/logger'
import { getBooleanFromStorage, setBooleanToStorage } from './storage'

/** An operation that fulfils with a stored flag, false when there is none. */
export const createFlagRestore = (type: string, key: string) =>
  createAsyncThunk(type, async () => (await getBooleanFromStorage(key)) ?? false)

/** An operation that stores its argument and waits for the write. */
export const createFlagUpdate = (type: string, key: string) =>
  createAsyncThunk(type, (value: boolean) => setBooleanToStorage(key, value))

/** For values that the screen must follow at once, and that a failed write only brings back at the next start. */
export function writeInBackground(write: Promise<void>) {
  write.catch(Logger.warn)
}

/** An operation that stores true, for "has been seen", and fulfils at once. */
export const createFlagMark = (type: string, key: string) =>
  createAsyncThunk(type, () => writeInBackground(setBooleanToStorage(key, true)))
