import { createItemEvent } from '@/core/analytics/createItemEvent'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

export const my_like_tab_tap = createTrackEvent(TrackEventIds.MY_LIKE_TAB_TAP)
export const my_likes_view = createTrackEvent(TrackEventIds.MY_LIKES_VIEW)
export const zero_state_my_likes_search_tap = createTrackEvent(TrackEventIds.ZERO_STATE_MY_LIKES_SEARCH_TAP)
export const home_my_likes_filter_tap = createTrackEvent(TrackEventIds.HOME_MY_LIKES_FILTER_TAP)
export const my_likes_item_tap = createItemEvent(TrackEventIds.MY_LIKES_ITEM_TAP)
export const my_likes_unlike_tap = createItemEvent(TrackEventIds.MY_LIKES_UNLIKE_TAP)
export const home_my_likes_unlike_tap = createItemEvent(TrackEventIds.HOME_MY_LIKES_UNLIKE_TAP)
