/*
 * Defines the tracking events of the cart and the gift card banner, each with a function that
 * fills in its request. The two cart events share applyCartState, which takes its data from the
 * store and not from the caller.
 */
import { createItemEvent } from '@/core/analytics/createItemEvent'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { applyCartItemIds } from '@/core/checkout/events/checkoutAppliers'
import { storeRegistry } from '@/core/store/storeRegistry'
import type { api } from '@/schema/api'
import { makeCartSubtotalSelector } from './cartSelectors'

/**
 * Receives nothing but the request, hence the store comes from the registry. The price is the
 * subtotal at the time of the call and leaves out sold items.
 */
export function applyCartState(request: api.TrackRequest) {
  applyCartItemIds(request)
  request.price = makeCartSubtotalSelector()(storeRegistry.get().getState())
}

export const cart_view = createTrackEvent(TrackEventIds.CART_VIEW, applyCartState)
export const cart_proceed_to_checkout_tap = createTrackEvent(TrackEventIds.CART_PROCEED_TO_CHECKOUT_TAP, applyCartState)
export const cart_item_delete = createItemEvent(TrackEventIds.CART_ITEM_DELETE)

export const gift_card_exchange_banner_view = createTrackEvent<{ source: string }>(
  TrackEventIds.GIFT_CARD_EXCHANGE_BANNER_VIEW,
  (request, { source }) => {
    // The source field of a request takes a list, unlike tapSource below, so the single value is
    // wrapped.
    request.source = [source]
  },
)

export const gift_card_exchange_banner_tap = createTrackEvent<{ tapSource: string }>(
  TrackEventIds.GIFT_CARD_EXCHANGE_BANNER_TAP,
  (request, { tapSource }) => {
    request.tapSource = tapSource
  },
)
