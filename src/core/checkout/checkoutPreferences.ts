import { createFlagMark, createFlagRestore, createFlagUpdate } from '@/core/preferences/preference'
import { getBooleanFromStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'

/** Nothing for somebody who never had the choice. */
export const restoreAppliedBalanceLastTransaction = createAsyncThunk(
  'checkout/restoreAppliedBalanceLastTransaction',
  () => getBooleanFromStorage(StorageKeys.APPLIED_BALANCE_LAST_TRANSACTION),
)

export const updateAppliedBalanceLastTransaction = createFlagUpdate(
  'checkout/updateAppliedBalanceLastTransaction',
  StorageKeys.APPLIED_BALANCE_LAST_TRANSACTION,
)

export const restoreShouldHideOfferWhatsNextBanner = createFlagRestore(
  'checkout/restoreShouldHideOfferWhatsNextBanner',
  StorageKeys.SHOULD_HIDE_OFFER_WHATS_NEXT_BANNER,
)

export const hideOfferWhatsNextBanner = createFlagMark(
  'checkout/hideOfferWhatsNextBanner',
  StorageKeys.SHOULD_HIDE_OFFER_WHATS_NEXT_BANNER,
)
