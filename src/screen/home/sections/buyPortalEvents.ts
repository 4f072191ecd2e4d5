import { createTrackEvent, type TrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { api } from '@/schema/api'

const buy_portal_transactions_view = createTrackEvent(TrackEventIds.BUY_PORTAL_TRANSACTIONS_VIEW)
const buy_portal_transactions_tap = createTrackEvent(TrackEventIds.BUY_PORTAL_TRANSACTIONS_TAP)
const buy_portal_messages_view = createTrackEvent(TrackEventIds.BUY_PORTAL_MESSAGES_VIEW)
const buy_portal_messages_tap = createTrackEvent(TrackEventIds.BUY_PORTAL_MESSAGES_TAP)
export const buy_portal_promotions_view = createTrackEvent(TrackEventIds.BUY_PORTAL_PROMOTIONS_VIEW)
export const buy_portal_promotions_tap = createTrackEvent(TrackEventIds.BUY_PORTAL_PROMOTIONS_TAP)
const buy_portal_saved_searches_view = createTrackEvent(TrackEventIds.BUY_PORTAL_SAVED_SEARCHES_VIEW)
const buy_portal_saved_searches_tap = createTrackEvent(TrackEventIds.BUY_PORTAL_SAVED_SEARCHES_TAP)
const buy_portal_price_drops_view = createTrackEvent(TrackEventIds.BUY_PORTAL_PRICE_DROPS_VIEW)
const buy_portal_price_drops_tap = createTrackEvent(TrackEventIds.BUY_PORTAL_PRICE_DROPS_TAP)

export function cardEventsOf(type: api.HomeCardContent.Type) {
  const { Type } = api.HomeCardContent
  const events: Record<number, Record<'view' | 'tap', TrackEvent>> = {
    [Type.TRANSACTIONS]: { view: buy_portal_transactions_view, tap: buy_portal_transactions_tap },
    [Type.MESSAGES]: { view: buy_portal_messages_view, tap: buy_portal_messages_tap },
    [Type.PROMOTIONS]: { view: buy_portal_promotions_view, tap: buy_portal_promotions_tap },
    [Type.SAVED_SEARCHES]: { view: buy_portal_saved_searches_view, tap: buy_portal_saved_searches_tap },
    [Type.PRICE_DROPS]: { view: buy_portal_price_drops_view, tap: buy_portal_price_drops_tap },
  }
  return events[type]
}
