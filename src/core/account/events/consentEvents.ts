import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

export const global_exception_tos_view = createTrackEvent(TrackEventIds.GLOBAL_EXCEPTION_TOS_VIEW)
export const global_exception_tos_agree_tap = createTrackEvent(TrackEventIds.GLOBAL_EXCEPTION_TOS_AGREE_TAP)
