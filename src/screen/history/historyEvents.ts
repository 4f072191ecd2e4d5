import { createItemEvent } from '@/core/analytics/createItemEvent'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

export const recently_viewed_item_tap = createItemEvent(TrackEventIds.RECENTLY_VIEWED_ITEM_TAP)

export const zero_state_recently_views_search_tap = createTrackEvent(TrackEventIds.ZERO_STATE_RECENTLY_VIEWS_SEARCH_TAP)
