/*
 * Defines the operations that remember which hints and banners somebody has already seen or
 * dismissed. Each restore shares its storage key with the operation that writes it. The tooltip
 * mark and the banner's dismissal fulfil without waiting for the phone, whereas the swipe flag's
 * update waits for its write.
 */
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { createFlagMark, createFlagRestore, createFlagUpdate, writeInBackground } from './preference'
import { getStringFromStorage, setStringToStorage } from './storage'
import { StorageKeys } from './storageKeys'

export const restoreCommunityHashtagHeaderTooltipWasShown = createFlagRestore(
  'hashtag/restoreCommunityHashtagHeaderTooltipWasShown',
  StorageKeys.COMMUNITY_HASHTAG_HEADER_TOOLTIP_WAS_SHOWN,
)
export const setCommunityHashtagHeaderTooltipWasShown = createFlagMark(
  'hashtag/setCommunityHashtagHeaderTooltipWasShown',
  StorageKeys.COMMUNITY_HASHTAG_HEADER_TOOLTIP_WAS_SHOWN,
)

export const restoreSwipeBetweenListingsViewed = createFlagRestore(
  'item/restoreSwipeBetweenListingsViewed',
  StorageKeys.SWIPE_BETWEEN_LISTINGS_VIEWED,
)
export const updateSwipeBetweenListingsViewed = createFlagUpdate(
  'item/updateSwipeBetweenListingsViewed',
  StorageKeys.SWIPE_BETWEEN_LISTINGS_VIEWED,
)

export const restoreRemainingBalanceBannerLastDismissed = createAsyncThunk(
  'userSales/restoreRemainingBalanceBannerLastDismissed',
  () => getStringFromStorage(StorageKeys.REMAINING_BALANCE_BANNER_LAST_DISMISSED),
)
/**
 * Fulfils with the Date itself, while the restore above gives the text that `toString()` made of
 * it, which has no milliseconds.
 */
export const updateRemainingBalanceBannerLastDismissed = createAsyncThunk(
  'userSales/updateRemainingBalanceBannerLastDismissed',
  () => {
    const now = new Date()
    writeInBackground(setStringToStorage(StorageKeys.REMAINING_BALANCE_BANNER_LAST_DISMISSED, now.toString()))
    return now
  },
)
