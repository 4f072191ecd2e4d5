import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, changedMeanwhile, Refusal } from '../frame/refusal.ts'
import { MINUTE, now } from '../frame/time.ts'
import { getItem } from '../items/items.ts'
import { placeOrder, priceGroup, repeatedOrder } from '../orders/placeOrder.ts'
import { GOOD_SECURITY_CODE } from '../payment/charges.ts'
import { defaultMethodOf, methodsOf } from '../payment/methods.ts'
import { defaultAddressOf } from '../places/addresses.ts'
import { changeUser } from '../users/users.ts'
import { balanceOf } from '../wallet/wallet.ts'
import { getOfferableItems, listPriceOf, offerRangeOf, requireWithin } from './offerRules.ts'
import { changeOffer, createOffer, findOffer, firstPriceOf, isOpen, type OfferRow, openOfferOf } from './offers.ts'

const { OFFER_PENDING, OFFER_ACCEPTED, OFFER_DENIED, OFFER_EXPIRED, OFFER_TRANSACTION_ERROR } = api.Offer.Status
const { LAST_UPDATED_BY_BUYER: BUYER, LAST_UPDATED_BY_SELLER: SELLER } = api.Offer.LastUpdatedBy
const { TYPE_PERSONAL, TYPE_PERSONAL_BUNDLE } = api.Offer.Type

export type Side = api.Offer.LastUpdatedBy

export type BuyerOffer = Pick<OfferRow, 'buyerId' | 'itemIds' | 'price'> &
  Partial<Pick<OfferRow, 'methodId' | 'approvedBy' | 'address' | 'couponId' | 'balance' | 'local'>>

/** What became of this very offer, if the buyer has sent it before and only lost the answer. */
export function repeatedOffer(db: Database, { buyerId, itemIds, price }: BuyerOffer) {
  const offer = findOffer(db, repeatedOrder(db, buyerId, itemIds)?.offerId ?? '') ?? openOfferOf(db, buyerId, itemIds)
  const isBuyers = offer?.type === TYPE_PERSONAL || offer?.type === TYPE_PERSONAL_BUNDLE
  // Later, the same price after a counter is meant as a new offer.
  return isBuyers && offer.created > now() - 10 * MINUTE && firstPriceOf(db, offer) === price ? offer : undefined
}

export function makeBuyerOffer(db: Database, wish: BuyerOffer) {
  const { items, sellerId } = getOfferableItems(db, wish.buyerId, wish.itemIds)
  requireWithin(wish.price, offerRangeOf(items))
  const type = items.length > 1 ? TYPE_PERSONAL_BUNDLE : TYPE_PERSONAL
  const offer = createOffer(db, { ...wish, type, sellerId, itemIds: items.map(({ id }) => id) })
  changeUser(db, wish.buyerId, { hasMadeOffer: true })
  applySellerRules(db, offer, { mayCounter: true })
  return findOffer(db, offer.id) ?? offer
}

function applySellerRules(db: Database, offer: OfferRow, { mayCounter }: { mayCounter: boolean }) {
  const { offerRules: rules, price: listPrice } = getItem(db, offer.itemId)
  if (!rules || offer.itemIds.length > 1) return
  // A price drop may have brought the list price below the seller's limit.
  const price = Math.min(rules.minPrice, listPrice)
  if (offer.price >= price) {
    if (rules.autoAccept) sell(db, offer)
  } else if (rules.autoCounter && mayCounter) {
    changeOffer(db, offer, { price, lastUpdatedBy: SELLER }, true)
  }
}

/** Charges what the order comes to now. A payment that fails ends the offer and leaves the item on sale. */
function sell(db: Database, offer: OfferRow) {
  const { buyerId, address, local, price } = offer
  const { items } = getOfferableItems(db, buyerId, offer.itemIds)
  if (!address) throw badInput('This offer has no delivery address.')
  const couponId = priceGroup(db, { buyerId, items, local, price, couponId: offer.couponId }).coupon?.id
  const payer = offer.approvedBy
    ? { type: offer.approvedBy }
    : methodsOf(db, buyerId).find(({ id }) => id === offer.methodId)
  const balance = Math.min(offer.balance, balanceOf(db, buyerId))
  try {
    // The buyer isn't there to be asked for a security code; it was checked when they made the offer.
    placeOrder(db, {
      buyerId,
      items,
      address,
      local,
      couponId,
      balance,
      payer,
      offer,
      securityCode: GOOD_SECURITY_CODE,
    })
    return true
  } catch (error) {
    if (!(error instanceof Refusal)) throw error
    changeOffer(db, offer, { status: OFFER_TRANSACTION_ERROR, lastUpdatedBy: SELLER }, true)
    return false
  }
}

export function requireTurn(offer: OfferRow, side: Side) {
  if (offer.status === OFFER_EXPIRED) throw changedMeanwhile('This offer has expired.')
  if (!isOpen(offer)) throw changedMeanwhile('This offer is no longer open.')
  if (offer.lastUpdatedBy === side) throw changedMeanwhile('It’s the other side’s turn to answer.')
}

/** A failed payment is returned, not thrown: the offer's new state must stay. Its reason is the buyer's business. */
export function acceptAsSeller(db: Database, offer: OfferRow) {
  if (offer.status === OFFER_ACCEPTED) return undefined
  requireTurn(offer, SELLER)
  if (sell(db, offer)) return undefined
  return new Refusal(409, 'UNKNOWN', 'The buyer’s payment didn’t go through, so your item is still for sale.')
}

export function decline(db: Database, offer: OfferRow, side: Side) {
  if (offer.status === OFFER_DENIED) return
  requireTurn(offer, side)
  changeOffer(db, offer, { status: OFFER_DENIED, lastUpdatedBy: side })
}

/** An offer that the seller began says nothing of payment and delivery, so the buyer's defaults count. */
export function defaultTermsOf(db: Database, buyerId: number) {
  const [address, method] = [defaultAddressOf(db, buyerId), defaultMethodOf(db, buyerId)]
  if (!address || !method) throw badInput('Please add a delivery address and a payment method first.')
  return { address, methodId: method.id }
}

export function counter(db: Database, offer: OfferRow, side: Side, price: number) {
  if (offer.price === price && offer.lastUpdatedBy === side) return
  requireTurn(offer, side)
  // The buyer would accept it in the checkout of a single item.
  if (offer.itemIds.length > 1) throw badInput('A bundle offer can only be accepted or declined.')
  const { items } = getOfferableItems(db, offer.buyerId, offer.itemIds)
  if (side === SELLER) {
    requireWithin(price, { lowest: offer.price + 1, highest: listPriceOf(items) })
    return void changeOffer(db, offer, { price, lastUpdatedBy: SELLER })
  }

  const { lowest, highest } = offerRangeOf(items)
  requireWithin(price, { lowest, highest: Math.min(highest, offer.price - 1) })
  if (!offer.address && items[0]?.shippingClassId === null) {
    throw badInput('Please make an offer of your own, to choose your delivery times.')
  }
  const terms = offer.address ? {} : defaultTermsOf(db, offer.buyerId)
  const answered = changeOffer(db, offer, { ...terms, price, status: OFFER_PENDING, lastUpdatedBy: BUYER })
  if (answered) applySellerRules(db, answered, { mayCounter: false })
}
