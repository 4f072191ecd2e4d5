import { applyError, applyItem, applyItemDetail } from '@/core/analytics/appliers'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import type { CheckoutDelivery } from '@/core/checkout/checkoutArgs'
import { selectCheckout } from '@/core/checkout/checkoutState'
import { applyHomeViewId, applyLegacyCheckoutState } from '@/core/checkout/events/checkoutAppliers'
import { applySearchResultStateFromItemDetail, itemEvent } from '@/core/item/itemEvents'
import { storeRegistry } from '@/core/store/storeRegistry'
import { waitForState } from '@/core/store/waitForState'
import { api } from '@/schema/api'

const getState = () => storeRegistry.get().getState()
const priceOf = (itemId: string) => getState().entity.items[itemId]?.price ?? 0

function applyChatOfferState(
  request: api.TrackRequest,
  buyerId: string,
  askingPrice: number,
  isLocalCheckout: boolean,
  itemId: string,
) {
  request.askingPrice = askingPrice
  request.currentPrice = priceOf(itemId)
  request.buyerId = buyerId
  request.isLocalCheckout = isLocalCheckout
}

function applyCheckoutOfferState(request: api.TrackRequest, id: string, itemId: string) {
  request.currentPrice = priceOf(itemId)
  request.askingPrice = selectCheckout(getState(), { id })?.userSelection.itemOptions[itemId]?.offerPrice ?? 0
  request.buyerId = getState().auth.currentUserID ?? ''
}

async function applyIsOfferOnly(request: api.TrackRequest, itemId: string) {
  const page = await waitForState((state) => state.item.details[itemId]?.data)
  const actions = page.layout?.bottomBarComponent?.actions ?? []
  request.isOfferOnly = actions.length === 1 && actions[0] === api.ItemDetailBottomBarComponent.Action.Action_OFFER
}

async function applyOfferMake(request: api.TrackRequest, itemId: string) {
  const item = await waitForState((state) => state.entity.items[itemId])
  const userId = await waitForState((state) => state.auth.currentUserID)
  request.currentPrice = item.price
  request.offerSender = userId === item.sellerId ? 'from_seller' : 'from_buyer'
}

type CheckoutOffer = { id: string; itemId: string; delivery: CheckoutDelivery; itemDetailStateId?: string }
type ChatOffer = { itemId: string; buyerId: string; askingPrice: number; isLocalCheckout: boolean }

const applyCheckoutOffer = (request: api.TrackRequest, { id, itemId, delivery, itemDetailStateId }: CheckoutOffer) =>
  Promise.all([
    applyLegacyCheckoutState(request, id, 'create-offer', delivery, itemDetailStateId),
    applyCheckoutOfferState(request, id, itemId),
    applyIsOfferOnly(request, itemId),
    itemDetailStateId && applySearchResultStateFromItemDetail(request, itemDetailStateId),
  ])

export const offer_make = createTrackEvent<
  { type: 'checkout'; params: CheckoutOffer } | { type: 'chat'; params: ChatOffer }
>(TrackEventIds.OFFER_MAKE, (request, { type, params }) =>
  Promise.all([
    applyItem(request, params.itemId),
    applyItemDetail(request, params.itemId),
    applyHomeViewId(request),
    applyOfferMake(request, params.itemId),
    type === 'checkout'
      ? applyCheckoutOffer(request, params)
      : applyChatOfferState(request, params.buyerId, params.askingPrice, params.isLocalCheckout, params.itemId),
  ]),
)

export const offer_counter_make = itemEvent<{ offerPrice: number; guestId: string; isLocalCheckout: boolean }>(
  TrackEventIds.OFFER_COUNTER_MAKE,
  (request, { itemId, offerPrice, guestId, isLocalCheckout }) =>
    applyChatOfferState(request, guestId, offerPrice, isLocalCheckout, itemId),
)

function applyOfferMessage(request: api.TrackRequest, buyerId: string, message: api.ChatMessage) {
  request.buyerId = buyerId
  request.askingPrice = message.attributes?.offer?.price ?? 0
}

const answerEvent = (eventId: string) =>
  itemEvent<{ guestId: string; message: api.ChatMessage }>(eventId, (request, { guestId, message }) =>
    applyOfferMessage(request, guestId, message),
  )

export const offer_accept = answerEvent(TrackEventIds.OFFER_ACCEPT)
export const offer_comp = answerEvent(TrackEventIds.OFFER_COMP)
export const offer_decline = answerEvent(TrackEventIds.OFFER_DECLINE)
export const offer_counter_decline = answerEvent(TrackEventIds.OFFER_COUNTER_DECLINE)

type FailedAcceptance = { itemId: string; message: api.ChatMessage; buyerId: string; error: api.Error }

export const offer_err = createTrackEvent<{ type: 'chat'; params: FailedAcceptance }>(
  TrackEventIds.OFFER_ERR,
  (request, { params: { itemId, message, buyerId, error } }) => {
    applyOfferMessage(request, buyerId, message)
    return Promise.all([applyError(request, error), applyItem(request, itemId), applyItemDetail(request, itemId)])
  },
)

export const offer_make_comp_view = createTrackEvent(TrackEventIds.OFFER_MAKE_COMP_VIEW)
export const offer_make_comp_track_your_offer_tap = createTrackEvent(TrackEventIds.OFFER_MAKE_COMP_TRACK_YOUR_OFFER_TAP)
export const offer_make_comp_continue_shopping_tap = createTrackEvent(
  TrackEventIds.OFFER_MAKE_COMP_CONTINUE_SHOPPING_TAP,
)
export const offer_make_education_modal_view = createTrackEvent(TrackEventIds.OFFER_MAKE_EDUCATION_MODAL_VIEW)
