import { api } from '../../src/schema/api.ts'
import { findItemChat } from '../chat/chats.ts'
import { badInput, notFound, notYours } from '../frame/refusal.ts'
import { type Call, control, type Feature, route, routeWithBody } from '../frame/routing.ts'
import { getItem, type ItemRow } from '../items/items.ts'
import { deliveriesOf, localDeliveryOf, requireDeliveryCovered, shippingOf } from '../money/money.ts'
import { requireGoodStanding, requireMayTrade } from '../users/standing.ts'
import { getUserByEmail } from '../users/users.ts'
import { acceptAsSeller, counter, decline, defaultTermsOf, makeBuyerOffer } from './bargaining.ts'
import { checkoutRoutes } from './checkoutRoutes.ts'
import {
  changedPriceOf,
  getOfferableItems,
  getOwnItemOnSale,
  offerRangeOf,
  requireBetter,
  requireWithin,
} from './offerRules.ts'
import { createOffer, expireOffers, findOffer, isOpen, OFFER_TABLES, type OfferRow } from './offers.ts'
import { seedOffers } from './sampleOffers.ts'

export type OfferWish = { buyer: string; itemIds: string[]; price: number }
export type OfferRulesChange = { itemId: string; rules: ItemRow['offerRules'] }

const { LAST_UPDATED_BY_BUYER: BUYER, LAST_UPDATED_BY_SELLER: SELLER } = api.Offer.LastUpdatedBy
const { OFFER_LOCAL_DELIVERY, OFFER_STANDARD_SHIPPING } = api.OfferDeliveryType

function ownOffer({ db, params, requireUser }: Call<'offerId'>) {
  const userId = requireUser()
  const offer = findOffer(db, params.offerId)
  if (!offer) throw notFound('We couldn’t find this offer.')
  if (userId !== offer.buyerId && userId !== offer.sellerId) throw notYours('This offer isn’t yours.')
  return { userId, offer, side: userId === offer.buyerId ? BUYER : SELLER }
}

const requireSeenPrice = (call: Call, offer: OfferRow) =>
  call.requireShown({ price: offer.price }, changedPriceOf(offer))

export const offersFeature: Feature = {
  tables: OFFER_TABLES,
  seed: seedOffers,
  due: expireOffers,
  routes: [
    ...checkoutRoutes,

    // Also for visitors, who sign in only after it.
    routeWithBody(
      'POST /v1/offer/validate',
      api.ValidateOfferPriceRequest,
      api.ValidateOfferPriceResponse,
      ({ db, userId }, { itemIds, price, deliveryType }) => {
        const { items } = getOfferableItems(db, userId, itemIds)
        requireWithin(price, offerRangeOf(items))
        if (userId !== undefined) requireBetter(db, { buyerId: userId, itemIds, price, lastUpdatedBy: BUYER })
        if (deliveryType === OFFER_STANDARD_SHIPPING) shippingOf(items)
        if (deliveryType === OFFER_LOCAL_DELIVERY) for (const item of items) localDeliveryOf(item)
        return { isValid: true }
      },
    ),

    routeWithBody('POST /v1/offer/seller', api.CreateSellerOfferRequest, api.Empty, (call, request) => {
      const { db } = call
      const [sellerId, buyerId] = [call.requireUser(), Number(request.buyerId)]
      const item = getOwnItemOnSale(db, sellerId, request.itemId)
      requireGoodStanding(call, sellerId, 'selling')
      if (!findItemChat(db, item.id, buyerId))
        throw badInput('You can send an offer to people who wrote to you about this item.')
      requireMayTrade(db, buyerId, sellerId)
      requireWithin(request.offerPrice, offerRangeOf([item]))
      requireDeliveryCovered(request.offerPrice, deliveriesOf(item))
      const offer = { buyerId, itemIds: [item.id], price: request.offerPrice, lastUpdatedBy: SELLER }
      requireBetter(db, offer)
      createOffer(db, { type: api.Offer.Type.TYPE_FROM_SELLER, sellerId, ...offer })
      return {}
    }),

    route('POST /v1/offer/{offerId}/accept', api.Empty, (call) => {
      const { userId, offer, side } = ownOffer(call)
      if (side !== SELLER) throw notYours('Please accept this offer in the checkout.')
      requireGoodStanding(call, userId, 'selling')
      requireSeenPrice(call, offer)
      return acceptAsSeller(call.db, offer) ?? {}
    }),

    route('POST /v1/offer/{offerId}/decline', api.Empty, (call) => {
      const { offer, side } = ownOffer(call)
      requireSeenPrice(call, offer)
      decline(call.db, offer, side)
      return {}
    }),

    routeWithBody('POST /v1/offer/{offerId}/counter', api.CounterOfferRequest, api.Empty, (call, { price }) => {
      const { userId, offer, side } = ownOffer(call)
      requireGoodStanding(call, userId, side === BUYER ? 'buying' : 'selling')
      // Else it may be a repeat, which finds its own price.
      if (isOpen(offer) && offer.lastUpdatedBy !== side) requireSeenPrice(call, offer)
      return counter(call.db, offer, side, price) ?? {}
    }),
  ],
  controls: [
    control('POST /dev/offers', ({ db }, { itemId }: { itemId: string }) =>
      db.all<OfferRow>('SELECT * FROM offers WHERE itemId = ? ORDER BY rowid', itemId),
    ),
    control('POST /dev/offers/make', ({ db }, { buyer, itemIds, price }: OfferWish) => {
      const buyerId = getUserByEmail(db, buyer).id
      return makeBuyerOffer(db, { buyerId, itemIds, price, ...defaultTermsOf(db, buyerId) })
    }),
    control('POST /dev/offers/rules', ({ db }, { itemId, rules }: OfferRulesChange) =>
      db.update('items', getItem(db, itemId).id, { offerRules: rules }),
    ),
  ],
}
