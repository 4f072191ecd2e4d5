import { writeInBackground } from '@/core/preferences/preference'
import {
  changeInStorage,
  getArrayFromStorage,
  getObjectFromStorage,
  setObjectToStorage,
} from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'

const PICKUP_DIALOG_PAUSE_MS = 7 * 24 * 60 * 60 * 1000
const MAX_PICKUP_DIALOG_VIEWS = 5

export type DaredarazodModalData = { viewCount: number; isVisible: boolean }

export const fetchWarrantyDismissed = createAsyncThunk('orderStatus/fetchWarrantyDismissed', () =>
  getArrayFromStorage<string>(StorageKeys.WARRANTY_DISMISSED),
)

export const addWarrantyDismissed = createAsyncThunk('orderStatus/addWarrantyDismissed', (itemId: string) =>
  changeInStorage<string[]>(StorageKeys.WARRANTY_DISMISSED, (stored) => [
    ...new Set([...(Array.isArray(stored) ? stored : []), itemId]),
  ]),
)

export const getDaredarazodModalViewData = createAsyncThunk(
  'orderStatus/getDaredarazodModalViewData',
  async (): Promise<DaredarazodModalData> => {
    const stored = await getObjectFromStorage<{ viewCount?: number; lastViewDate?: number }>(
      StorageKeys.ORDER_STATUS_DAREDARAZOD_VIEW_DATA,
    )
    const { viewCount = 0, lastViewDate = 0 } = stored ?? {}
    return {
      viewCount,
      isVisible: Date.now() - lastViewDate > PICKUP_DIALOG_PAUSE_MS && viewCount < MAX_PICKUP_DIALOG_VIEWS,
    }
  },
)

export const setDaredarazodModalViewData = createAsyncThunk(
  'orderStatus/setDaredarazodModalViewData',
  (_, { getState }): DaredarazodModalData => {
    const viewCount = getState().orderStatus.daredarazodModalData.viewCount + 1
    const stored = { viewCount, lastViewDate: Date.now() }
    writeInBackground(setObjectToStorage(StorageKeys.ORDER_STATUS_DAREDARAZOD_VIEW_DATA, stored))
    return { viewCount, isVisible: false }
  },
)
