import { isAuthenticated } from '@/core/api/endpoint'
import { getDeliverAddresses } from '@/core/api/endpoints/address'
import { getChatUnread } from '@/core/api/endpoints/chat'
import { getOnboardingProfile } from '@/core/api/endpoints/me'
import { fetchMyProfile } from '@/core/api/endpoints/profile'
import { checkIsRewardsTargetedUser } from '@/core/api/endpoints/rewards'
import { getSearchConditions } from '@/core/api/endpoints/search'
import { getTodoCount } from '@/core/api/endpoints/todo'
import { getUserSelf } from '@/core/api/endpoints/user'
import { fetchCartEntries } from '@/core/cart/cartOperations'
import { restoreLastCartInteraction } from '@/core/cart/cartPreferences'
import {
  restoreAppliedBalanceLastTransaction,
  restoreShouldHideOfferWhatsNextBanner,
} from '@/core/checkout/checkoutPreferences'
import { restoreDeveloperSettings } from '@/core/debug/restoreDeveloperSettings'
import { restoreAllExperimentOverrides } from '@/core/experiments/experimentOperations'
import { restoreHasSeenOfferTutorial } from '@/core/offer/offerPreferences'
import { restoreGoals } from '@/core/preferences/goalPreferences'
import { restoreInvitationCode, restoreReferralWelcomeDialogViewed } from '@/core/preferences/invitationPreferences'
import {
  restoreHasViewedMeetupTab,
  restoreUserPreferredMeetupHomeDistance,
  restoreUserPreferredZipCode,
} from '@/core/preferences/meetupPreferences'
import { restoreRecentStickers } from '@/core/preferences/stickerPreferences'
import {
  restoreCommunityHashtagHeaderTooltipWasShown,
  restoreRemainingBalanceBannerLastDismissed,
  restoreSwipeBetweenListingsViewed,
} from '@/core/preferences/viewedPreferences'
import { restoreSavedSearchPromptHasBeenViewed } from '@/core/search/operations/searchPreferences'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { AppThunk } from '@/core/store/hooks'
import {
  restoreForYouTabHasBeenViewed,
  restoreHomeTooltipHasBeenViewed,
  restoreSellTabHasBeenViewed,
} from '@/screen/home/homePreferences'
import { restoreListingSettings } from '@/screen/listing/operations/listingPreferences'
import {
  restoreEnvelopeProtectionDialogHasBeenViewed,
  restoreEnvelopeSizeGuideToolTipHasBeenViewed,
} from '@/screen/listing/shipping/shippingOperations'

export type StartUpOperation = () => AppThunk<unknown>

/** Once, at start. */
export const developerRestores: StartUpOperation[] = [restoreDeveloperSettings, restoreAllExperimentOverrides]

/** At start, and again whenever a change of user has emptied their slices: these values belong to the phone. */
export const preferenceRestores: StartUpOperation[] = [
  restoreCommunityHashtagHeaderTooltipWasShown,
  restoreGoals,
  restoreListingSettings,
  restoreEnvelopeSizeGuideToolTipHasBeenViewed,
  restoreEnvelopeProtectionDialogHasBeenViewed,
  restoreLastCartInteraction,
  restoreAppliedBalanceLastTransaction,
  restoreShouldHideOfferWhatsNextBanner,
  restoreHasSeenOfferTutorial,
  restoreSavedSearchPromptHasBeenViewed,
  restoreForYouTabHasBeenViewed,
  restoreSellTabHasBeenViewed,
  restoreHomeTooltipHasBeenViewed,
  restoreInvitationCode,
  restoreReferralWelcomeDialogViewed,
  restoreSwipeBetweenListingsViewed,
  restoreRemainingBalanceBannerLastDismissed,
  restoreHasViewedMeetupTab,
  restoreUserPreferredMeetupHomeDistance,
  restoreUserPreferredZipCode,
]

/** On each return to the app or to a tab, and with each push message: what other people do moves the badges. */
export const loadNewsCounts = createAsyncThunk<void>(
  'app/loadNewsCounts',
  async (_, { dispatch }) => {
    await Promise.all([dispatch(getChatUnread()).unwrap(), dispatch(getTodoCount()).unwrap()])
  },
  { condition: isAuthenticated },
)

/** At start with a signed-in user, and after each sign-in: what badges, marks and defaults need before any screen. */
export const userReads: StartUpOperation[] = [
  getUserSelf,
  fetchMyProfile,
  getDeliverAddresses,
  getChatUnread,
  fetchCartEntries,
  getSearchConditions,
  getOnboardingProfile,
  checkIsRewardsTargetedUser,
  restoreRecentStickers,
]
