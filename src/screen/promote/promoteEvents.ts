/*
 * Defines the analytics events of the promotion screens once, when the module loads. The screens
 * dispatch them through trackThunk, and the likers events share a helper that adds the price to
 * the request.
 */
import { createItemEvent } from '@/core/analytics/createItemEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { itemEvent } from '@/core/item/itemEvents'

export const promote_your_item_modal_view = itemEvent(TrackEventIds.PROMOTE_YOUR_ITEM_MODAL_VIEW)
export const promote_your_item_modal_promote_tap = itemEvent(TrackEventIds.PROMOTE_YOUR_ITEM_MODAL_PROMOTE_TAP)
export const promote_your_item_modal_offer_to_likers_tap = itemEvent(
  TrackEventIds.PROMOTE_YOUR_ITEM_MODAL_OFFER_TO_LIKERS_TAP,
)
export const promote_confirm_button_tap = createItemEvent(TrackEventIds.PROMOTE_CONFIRM_BUTTON_TAP)

/**
 * Makes askingPrice a required property of the event, next to what itemEvent already asks for, and
 * copies it onto the outgoing request.
 */
const likersEvent = (eventId: string) =>
  itemEvent<{ askingPrice: number }>(eventId, (request, { askingPrice }) => {
    request.askingPrice = askingPrice
  })

export const offer_to_likers_confirm_modal_view = likersEvent(TrackEventIds.OFFER_TO_LIKERS_CONFIRM_MODAL_VIEW)
export const offer_to_likers_confirm_modal_send_offer_tap = likersEvent(
  TrackEventIds.OFFER_TO_LIKERS_CONFIRM_MODAL_SEND_OFFER_TAP,
)
export const offer_to_likers_confirm_modal_send_offer_cancel_tap = likersEvent(
  TrackEventIds.OFFER_TO_LIKERS_CONFIRM_MODAL_SEND_OFFER_CANCEL_TAP,
)
export const offer_to_likers_send_offer_comp = likersEvent(TrackEventIds.OFFER_TO_LIKERS_SEND_OFFER_COMP)
