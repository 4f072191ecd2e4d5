/*
 * Sends a counteroffer or a seller's own offer and tracks it. The two thunks treat failure
 * differently: the first hands back the settled action for its caller to inspect, while the second
 * unwraps it, so a failed request rejects the whole thunk.
 */
import { createCounterOffer, createSellerOffer } from '@/core/api/endpoints/offer'
import { refreshHeldItem } from '@/core/item/itemOperations'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'
import { offer_counter_make, offer_make } from './offerEvents'

type OnItem = { itemId: string; offerDeliveryType: api.OfferDeliveryType }
type CounterOffer = OnItem & { offerId: string; seenPrice: number; price: number; guestId?: string }
type SellerOffer = OnItem & { offerPrice: number; buyerId: string }

const isLocal = (type: api.OfferDeliveryType) => type === api.OfferDeliveryType.OFFER_LOCAL_DELIVERY

export const offerCreateCounterOffer = createAsyncThunk(
  'offer/offerCreateCounterOffer',
  async ({ itemId, offerId, seenPrice, price, guestId, offerDeliveryType }: CounterOffer, { dispatch }) => {
    const isLocalCheckout = isLocal(offerDeliveryType)
    // Tracked before the request goes out, so a counteroffer that is then refused counts too.
    // Without a guestId there is no event.
    if (guestId) dispatch(offer_counter_make.trackThunk({ itemId, offerPrice: price, guestId, isLocalCheckout }))
    const request = new api.CounterOfferRequest({ price })
    // Not unwrapped, so the item is refreshed after a refusal as well, and this thunk is fulfilled
    // even then.
    const outcome = await dispatch(createCounterOffer({ itemId, offerId, seenPrice, request }))
    dispatch(refreshHeldItem(itemId))
    return outcome
  },
)

export const offerCreateSellerOffer = createAsyncThunk(
  'offer/offerCreateSellerOffer',
  async ({ itemId, offerPrice, buyerId, offerDeliveryType }: SellerOffer, { dispatch }) => {
    const request = new api.CreateSellerOfferRequest({ itemId, offerPrice, buyerId })
    // Throws on failure, which keeps the event below from counting an offer that wasn't made.
    await dispatch(createSellerOffer({ request })).unwrap()
    const params = { itemId, buyerId, askingPrice: offerPrice, isLocalCheckout: isLocal(offerDeliveryType) }
    dispatch(offer_make.trackThunk({ type: 'chat', params }))
  },
)
