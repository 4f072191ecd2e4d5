/*
 * Connects the stored preferences of Home with the store. The restore thunks read a value from
 * storage, the others record a new one, and the home slice takes over the results as they are
 * fulfilled. The three viewed flags share the same pair of helpers; the last tab is a string and
 * has thunks of its own.
 */
import { createFlagMark, createFlagRestore, writeInBackground } from '@/core/preferences/preference'
import { getStringFromStorage, setStringToStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'

const { FOR_YOU_TAB_HAS_BEEN_VIEWED, HOME_TOOLTIP_HAS_BEEN_VIEWED, LAST_HOME_TAB, SELL_TAB_HAS_BEEN_VIEWED } =
  StorageKeys

/**
 * When nothing is stored yet, the app falls back to 'HomeTab'.
 */
export const restoreLastHomeTab = createAsyncThunk('home/restoreLastHomeTab', async () => ({
  tab: (await getStringFromStorage(LAST_HOME_TAB)) ?? 'HomeTab',
}))
export const updateLastHomeTab = createAsyncThunk('home/updateLastHomeTab', (tab: 'HomeTab' | 'SellTab') => {
  // The write isn't awaited, so the store learns of the new tab without waiting for storage.
  writeInBackground(setStringToStorage(LAST_HOME_TAB, tab))
  return { tab }
})

export const restoreSellTabHasBeenViewed = createFlagRestore(
  'home/restoreSellTabHasBeenViewed',
  SELL_TAB_HAS_BEEN_VIEWED,
)
export const sellTabHasBeenViewedCheck = createFlagMark('home/sellTabHasBeenViewedCheck', SELL_TAB_HAS_BEEN_VIEWED)

export const restoreHomeTooltipHasBeenViewed = createFlagRestore(
  'home/restoreHomeTooltipHasBeenViewed',
  HOME_TOOLTIP_HAS_BEEN_VIEWED,
)
export const updateHomeTooltipHasBeenViewed = createFlagMark(
  'home/updateHomeTooltipHasBeenViewed',
  HOME_TOOLTIP_HAS_BEEN_VIEWED,
)

export const restoreForYouTabHasBeenViewed = createFlagRestore(
  'home/restoreForYouTabHasBeenViewed',
  FOR_YOU_TAB_HAS_BEEN_VIEWED,
)
export const updateForYouTabHasBeenViewed = createFlagMark(
  'home/updateForYouTabHasBeenViewed',
  FOR_YOU_TAB_HAS_BEEN_VIEWED,
)
