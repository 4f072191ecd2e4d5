import { createItemEvent } from '@/core/analytics/createItemEvent'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'

const partiesEvent = (eventId: string) =>
  createTrackEvent<{ buyerId?: string; sellerId?: string }>(eventId, (request, { buyerId = '', sellerId = '' }) => {
    request.buyerId = buyerId
    request.sellerId = sellerId
  })

export const bundle_offer_start = partiesEvent(TrackEventIds.BUNDLE_OFFER_START)
export const bundle_offer_send = partiesEvent(TrackEventIds.BUNDLE_OFFER_SEND)
export const bundle_offer_edit_item = createItemEvent(TrackEventIds.BUNDLE_OFFER_EDIT_ITEM)

export const cart_bundle_items_make_offer_tap = createTrackEvent<{ itemIds: string[] }>(
  TrackEventIds.CART_BUNDLE_ITEMS_MAKE_OFFER_TAP,
  (request, { itemIds }) => {
    request.itemIds = itemIds
  },
)

/** Puts the item's id where other events have the recent route names. */
const quickCartEvent = (eventId: string) =>
  createTrackEvent<{ itemId: string }>(eventId, (request, { itemId }) => {
    request.source = [itemId]
  })

export const profile_quick_add_to_cart_tap = quickCartEvent(TrackEventIds.PROFILE_QUICK_ADD_TO_CART_TAP)
export const profile_quick_remove_from_cart_tap = quickCartEvent(TrackEventIds.PROFILE_QUICK_REMOVE_FROM_CART_TAP)
