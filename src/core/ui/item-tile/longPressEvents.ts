/*
 * Defines the tracking events for a long press on an item, which all carry nothing but the item's
 * id.
 */
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

/**
 * The events differ only in their event id, so a field added here reaches all five.
 */
const itemEvent = (eventId: string) =>
  createTrackEvent<{ itemId: string }>(eventId, (request, { itemId }) => {
    request.itemId = itemId
  })

export const long_press_launch = itemEvent(TrackEventIds.LONG_PRESS_LAUNCH)
export const long_press_like = itemEvent(TrackEventIds.LONG_PRESS_LIKE)
export const long_press_unlike = itemEvent(TrackEventIds.LONG_PRESS_UNLIKE)
export const long_press_share = itemEvent(TrackEventIds.LONG_PRESS_SHARE)
export const long_press_view_item = itemEvent(TrackEventIds.LONG_PRESS_VIEW_ITEM)
