import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

export const recently_viewed_item_tap = createTrackEvent<{ itemId: string }>(
  TrackEventIds.RECENTLY_VIEWED_ITEM_TAP,
  (request, { itemId }) => {
    request.itemId = itemId
  },
)

export const zero_state_recently_views_search_tap = createTrackEvent(TrackEventIds.ZERO_STATE_RECENTLY_VIEWS_SEARCH_TAP)
