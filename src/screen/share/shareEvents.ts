import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

export const social_share_modal_view = createTrackEvent<{ shareContent: string; shareContentOwner: 'own' | 'other' }>(
  TrackEventIds.SOCIAL_SHARE_MODAL_VIEW,
  Object.assign,
)

export const social_share_modal_platform_tap = createTrackEvent<{ shareContent: string; shareContentMedium: string }>(
  TrackEventIds.SOCIAL_SHARE_MODAL_PLATFORM_TAP,
  Object.assign,
)
