import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

export const edit_account_tap = createTrackEvent(TrackEventIds.EDIT_ACCOUNT_TAP)
export const settings_rewards_portal = createTrackEvent(TrackEventIds.SETTINGS_REWARDS_PORTAL)
export const private_profile_rewards_portal = createTrackEvent(TrackEventIds.PRIVATE_PROFILE_REWARDS_PORTAL)
export const private_profile_rewards_learn_more = createTrackEvent(TrackEventIds.PRIVATE_PROFILE_REWARDS_LEARN_MORE)
