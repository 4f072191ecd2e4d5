/*
 * Keeps the listing flow's remembered flags, counters, used tokens and banner history both in
 * storage and in the store under listing.settings. restoreListingSettings reads the stored values
 * over the defaults; the other thunks work out one new value, pass its write to writeInBackground
 * and fulfil without waiting for it, with just the part that changed. Counters and the token list
 * build on what the store holds, not on what storage holds. The restored settings therefore have
 * to be in the store before the first update, or that update overwrites a stored count with one
 * that starts from the default.
 */
import { writeInBackground } from '@/core/preferences/preference'
import {
  getArrayFromStorage,
  getBooleanFromStorage,
  getNumberFromStorage,
  getObjectFromStorage,
  setArrayToStorage,
  setBooleanToStorage,
  setNumberToStorage,
  setObjectToStorage,
} from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { toMS } from '@/util/toMS'
import { DEFAULT_SETTINGS, type ListingSettings } from '../state/listingState'

type Change = Partial<ListingSettings>

/**
 * The comparison with this pause is strict, so a banner last shown exactly seven days ago still
 * stays hidden.
 */
const BANNER_PAUSE_MS = toMS({ days: 7 })
/**
 * Counts 0, 1 and 2 still allow the banner; from 3 on it stays hidden however long ago it was
 * shown.
 */
const MAX_BANNER_SHOW_COUNT = 3

/**
 * Ties a boolean setting to its storage key. The restore loop walks this map and Flag is derived
 * from it, so an entry added here is restored and can be passed to storeFlag without further code.
 */
const FLAG_KEYS = {
  smartPricingHasBeenToggledOff: StorageKeys.SMART_PRICING_HAS_BEEN_TOGGLED_OFF,
  smartPricingIsEnabledDefault: StorageKeys.SMART_PRICING_IS_ENABLED_DEFAULT,
  rearrangePhotosTooltipWasShown: StorageKeys.REARRANGE_PHOTOS_TOOLTIP_WAS_SHOWN,
  newListerOnboardingTutorialCompleted: StorageKeys.NEW_LISTER_ONBOARDING_TUTORIAL_COMPLETED,
  liteListingOptionalDetailsTooltipWasShown: StorageKeys.LITE_LISTING_OPTIONAL_DETAILS_TOOLTIP,
}
/**
 * The same for numeric settings: an entry here is restored by the second loop and can be given to
 * createIncrement.
 */
const COUNTER_KEYS = {
  smartPricingViewCount: StorageKeys.SMART_PRICING_TIMES_VIEWED,
  shippingRecommendationGuideViewCount: StorageKeys.SHIPPING_RECOMMENDATION_GUIDE_TIMES_VIEWED,
  localListingOnboardingShownCount: StorageKeys.LOCAL_LISTING_ONBOARDING_SHOWN_COUNT,
  authenticationModalShownCount: StorageKeys.AUTHENTICATION_MODAL_SHOWN_COUNT,
}
type Flag = keyof typeof FLAG_KEYS
type Counter = keyof typeof COUNTER_KEYS

export const restoreListingSettings = createAsyncThunk('listing/restoreListingSettings', async () => {
  // A copy, because the loops below assign to it and DEFAULT_SETTINGS must stay as it is for the
  // next reader.
  const settings = { ...DEFAULT_SETTINGS }
  // The ?? matters: a stored false is kept, and the default steps in just for a flag that storage
  // does not have.
  for (const flag of Object.keys(FLAG_KEYS) as Flag[])
    settings[flag] = (await getBooleanFromStorage(FLAG_KEYS[flag])) ?? settings[flag]
  // A counter that was not stored starts at 0, whatever DEFAULT_SETTINGS says.
  for (const counter of Object.keys(COUNTER_KEYS) as Counter[])
    settings[counter] = (await getNumberFromStorage(COUNTER_KEYS[counter])) ?? 0
  settings.usedExhibitTokensForOverweight =
    (await getArrayFromStorage<string>(StorageKeys.USED_EXHIBIT_TOKENS_FOR_OVERWEIGHT)) ?? []

  // With nothing stored both values are 0, so the time since the last showing counts from 1970 and
  // the banner is visible at once.
  const { count = 0, date = 0 } =
    (await getObjectFromStorage<{ count?: number; date?: number }>(StorageKeys.LOCAL_ELIGIBLE_ITEMS_BANNER_SHOWN)) ?? {}
  // Shown twice, the last time eight days ago, gives 8 > 7 and 2 < 3, so it is visible; after a
  // third showing 3 < 3 fails. The date stays in storage, as the state needs just the count and
  // this result.
  const visible = Date.now() - date > BANNER_PAUSE_MS && count < MAX_BANNER_SHOW_COUNT
  return { ...settings, localEligibleItemsBannerShown: { count, visible } }
})

function storeFlag(flag: Flag, value: boolean): Change {
  writeInBackground(setBooleanToStorage(FLAG_KEYS[flag], value))
  return { [flag]: value }
}

const createIncrement = (type: string, counter: Counter) =>
  createAsyncThunk(type, (_, { getState }): Change => {
    const count = getState().listing.settings[counter] + 1
    writeInBackground(setNumberToStorage(COUNTER_KEYS[counter], count))
    return { [counter]: count }
  })

export const toggleRearrangePhotos = createAsyncThunk('listing/toggleRearrangePhotos', (wasShown: boolean) =>
  storeFlag('rearrangePhotosTooltipWasShown', wasShown),
)
export const setSmartPricingIsEnabledDefault = createAsyncThunk(
  'listing/setSmartPricingIsEnabledDefault',
  (isEnabled: boolean) => storeFlag('smartPricingIsEnabledDefault', isEnabled),
)
export const setNewListerOnboardingTutorialCompleted = createAsyncThunk(
  'listing/setNewListerOnboardingTutorialCompleted',
  () => storeFlag('newListerOnboardingTutorialCompleted', true),
)
export const setLiteListingOptionalDetailsTooltipHasBeenViewed = createAsyncThunk(
  'listing/setLiteListingOptionalDetailsTooltipHasBeenViewed',
  () => storeFlag('liteListingOptionalDetailsTooltipWasShown', true),
)
export const incrementLocalListingOnboardingShownCount = createIncrement(
  'listing/incrementLocalListingOnboardingShownCount',
  'localListingOnboardingShownCount',
)
export const incrementSmartPricingViewCount = createIncrement(
  'listing/incrementSmartPricingViewCount',
  'smartPricingViewCount',
)
export const incrementAuthenticationModalShownCount = createIncrement(
  'listing/incrementAuthenticationModalShownCount',
  'authenticationModalShownCount',
)
export const incrementShippingRecommendationGuideViewCount = createIncrement(
  'listing/incrementShippingRecommendationGuideViewCount',
  'shippingRecommendationGuideViewCount',
)
export const updateUsedExhibitTokensForOverweight = createAsyncThunk(
  'listing/updateUsedExhibitTokensForOverweight',
  (exhibitToken: string, { getState }): Change => {
    // The Set drops a token that is already there and keeps the order: a, b plus a stays a, b.
    // Spreading into a new array leaves the one in the store untouched.
    const tokens = [...new Set([...getState().listing.settings.usedExhibitTokensForOverweight, exhibitToken])]
    writeInBackground(setArrayToStorage(StorageKeys.USED_EXHIBIT_TOKENS_FOR_OVERWEIGHT, tokens))
    return { usedExhibitTokensForOverweight: tokens }
  },
)

export const markLocalEligibleItemsBannerShown = createAsyncThunk(
  'listing/markLocalEligibleItemsBannerShown',
  (_, { getState }): Change => {
    const count = getState().listing.settings.localEligibleItemsBannerShown.count + 1
    writeInBackground(setObjectToStorage(StorageKeys.LOCAL_ELIGIBLE_ITEMS_BANNER_SHOWN, { count, date: Date.now() }))
    // Hides the banner at once, while the date written above decides at a later restore whether
    // the pause is over.
    return { localEligibleItemsBannerShown: { count, visible: false } }
  },
)

/** Each fulfils with the settings that it has changed. */
export const settingUpdates = [
  toggleRearrangePhotos,
  setSmartPricingIsEnabledDefault,
  setNewListerOnboardingTutorialCompleted,
  setLiteListingOptionalDetailsTooltipHasBeenViewed,
  incrementLocalListingOnboardingShownCount,
  incrementSmartPricingViewCount,
  incrementShippingRecommendationGuideViewCount,
  incrementAuthenticationModalShownCount,
  updateUsedExhibitTokensForOverweight,
  markLocalEligibleItemsBannerShown,
] as const
