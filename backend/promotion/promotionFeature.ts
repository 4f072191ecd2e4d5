/*
 * Serves the seller's two promotions: an offer to everybody who likes an item, and a manual price
 * drop. Both start by checking that the caller owns the item, that it is on sale and that the
 * seller is in good standing. A price drop takes two calls: the GET stores and shows a proposal,
 * and the POST applies exactly that one. An offer to likers is created in one call, while the
 * check, tax form and limits routes let the app test the conditions beforehand.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, changedMeanwhile } from '../frame/refusal.ts'
import { type Call, type Feature, route, routeWithBody } from '../frame/routing.ts'
import { HOUR, now } from '../frame/time.ts'
import type { ItemRow } from '../items/items.ts'
import { deliveriesOf, MIN_PRICE, requireDeliveryCovered, W9_LIMIT } from '../money/money.ts'
import { describeRange, getOwnItemOnSale, isWithin, offerRangeOf, requireWithin } from '../offers/offerRules.ts'
import { createOffer, OFFER_LIFETIME, openOfferOf } from '../offers/offers.ts'
import { changePricedItem } from '../pricing/priceDrops.ts'
import { isBlockedBetween } from '../users/blocks.ts'
import { requireGoodStanding } from '../users/standing.ts'
import { getUser } from '../users/users.ts'
import { formatDollars } from '../wallet/wallet.ts'
import {
  droppedPriceOf,
  findPriceDrop,
  PRICE_DROP_PERCENT,
  PROMOTION_TABLES,
  priceDropStatusOf,
  runningLikerOffer,
} from './promotions.ts'

const Status = api.ItemPriceDropStatus
const HIGHEST_PERCENT_FOR_LIKERS = 95

const DROP_MESSAGES = {
  [Status.DROPPABLE]: `${PRICE_DROP_PERCENT}% off. You can drop an item’s price once a day.`,
  [Status.REACHED_ITEM_BUMP_LIMIT]: 'You’ve dropped this price today. Try again tomorrow.',
  [Status.REACHED_MIN_ITEM_PRICE_LIMIT]: `A price can’t go below ${formatDollars(MIN_PRICE)}.`,
  [Status.REACHED_MIN_PROFIT_LIMIT]: 'At a lower price, fees and shipping would leave you nothing.',
}

function itemToPromote(call: Call, itemId: string) {
  const item = getOwnItemOnSale(call.db, call.requireUser(), itemId)
  requireGoodStanding(call, item.sellerId, 'selling')
  return item
}

/**
 * An item with a floor is lowered by smart pricing, so a manual drop is refused. Offers to likers
 * skip this check and stay possible.
 */
function itemToDrop(call: Call<'id'>) {
  const item = itemToPromote(call, call.params.id)
  if (item.smartPricingFloor === null) return item
  throw badInput('Smart pricing lowers this price. Turn it off to drop the price yourself.', {
    exception: 'DisallowManualPromoteForAutoPriceDropItemException',
  })
}

const likerRangeOf = (item: ItemRow) => offerRangeOf([item], HIGHEST_PERCENT_FOR_LIKERS)

/**
 * Shared by the check route and the sending itself, so both refuse for the same reasons. Likers on
 * either side of a block with the seller are left out, and if nobody remains the refusal is the
 * same as for an item without likes.
 */
function likersToOfferTo(db: Database, { id, sellerId }: ItemRow) {
  if (runningLikerOffer(db, id))
    throw badInput(`You’ve sent an offer for this item in the last ${OFFER_LIFETIME / HOUR} hours.`)
  const likerIds = db
    .column<number>('SELECT userId FROM likes WHERE itemId = ? AND userId != ?', id, sellerId)
    .filter((userId) => !isBlockedBetween(db, sellerId, userId))
  if (likerIds.length === 0) throw badInput('Nobody has liked this item yet.')
  return likerIds
}

function requireTaxForm(db: Database, { sellerId }: ItemRow, price: number) {
  if (price >= W9_LIMIT && !getUser(db, sellerId).isIdentityVerified) {
    throw badInput(`Please verify your identity first. We need it for sales of ${formatDollars(W9_LIMIT)} or more.`)
  }
}

function offerToLikers(db: Database, item: ItemRow, price: number) {
  // All the checks run before the first offer is created, so a refused price or an empty list of
  // buyers leaves nothing half sent.
  requireWithin(price, likerRangeOf(item))
  requireDeliveryCovered(price, deliveriesOf(item))
  requireTaxForm(db, item, price)
  const [itemIds, { sellerId }] = [[item.id], item]
  // Whoever holds a better offer of the seller's keeps it, and so does whoever offers as much.
  const buyerIds = likersToOfferTo(db, item).filter((buyerId) => {
    // Take a new price of 3,000. A buyer who offered 2,800 gets it, one who offered 3,000 doesn't.
    // A buyer holding the seller's offer of 3,200 gets it, one holding 3,000 or less keeps that.
    const held = openOfferOf(db, buyerId, itemIds)
    const isSellers = held?.lastUpdatedBy === api.Offer.LastUpdatedBy.LAST_UPDATED_BY_SELLER
    return !held || (isSellers ? held.price > price : held.price < price)
  })
  if (buyerIds.length === 0)
    throw badInput('Everyone who liked this item has offered as much, or has an offer from you that is as good.')
  for (const buyerId of buyerIds)
    createOffer(db, { type: api.Offer.Type.TYPE_TO_LIKERS, buyerId, sellerId, itemIds, price })
  const sending = { itemId: item.id, price, numberOfLikers: buyerIds.length, sent: now() }
  // The table holds one row per item, so an expired or ended one has to go before the insert. The
  // count covers those who got this offer, not all who like the item.
  db.run('DELETE FROM liker_offers WHERE itemId = ?', item.id)
  db.insert('liker_offers', sending)
  return sending
}

export const promotionFeature: Feature = {
  tables: PROMOTION_TABLES,
  routes: [
    route('GET /v1/offer/likers/{itemId}/check', api.Empty, (call) => {
      // The list itself is not used. The call is made for its refusals, and an empty answer means
      // the seller may go on.
      likersToOfferTo(call.db, itemToPromote(call, call.params.itemId))
      return {}
    }),

    route('GET /v1/offer/likers/{itemId}/w9', api.Empty, (call) => {
      requireTaxForm(call.db, itemToPromote(call, call.params.itemId), Number(call.query.get('price')))
      return {}
    }),

    routeWithBody(
      'POST /v1/offer/likers/limits',
      api.ValidateOfferToLikerPriceRequest,
      api.ValidateOfferToLikerPriceResponse,
      (call, { itemId, price }) => {
        const range = likerRangeOf(itemToPromote(call, itemId))
        const isValid = isWithin(price, range)
        return {
          isValid,
          errMsg: isValid ? '' : describeRange(range),
          lowerLimitCents: range.lowest,
          higherLimitCents: range.highest,
          lowerLimitDollars: Math.ceil(range.lowest / 100),
          higherLimitDollars: Math.floor(range.highest / 100),
        }
      },
    ),

    routeWithBody(
      'POST /v1/offer/likers',
      api.CreateOfferToLikersRequest,
      api.CreateOfferToLikersResponse,
      (call, { itemId, offerPrice }) => {
        const item = itemToPromote(call, itemId)
        const running = runningLikerOffer(call.db, item.id)
        // Repeating a request at the same price returns the stored result, so a retry sends
        // nothing twice. With a different price, `offerToLikers` refuses while the first one runs.
        const { numberOfLikers, sent } =
          running?.price === offerPrice ? running : offerToLikers(call.db, item, offerPrice)
        // Counted from when the offer was sent, so a repeated request shows the same end.
        return { numberOfLikers, expire: sent + OFFER_LIFETIME }
      },
    ),

    route('GET /v1/item/{id}/price_drop', api.GetItemPriceDropResponse, (call) => {
      const item = itemToDrop(call)
      const status = priceDropStatusOf(call.db, item)
      // Returns before the write below, so the last proposal keeps its `applied` time. The daily
      // limit is read from that time.
      if (status !== Status.DROPPABLE) return { status, message: DROP_MESSAGES[status] }
      const droppedPrice = droppedPriceOf(item)
      // `applied` is not listed, so replacing the row resets it to null and the new proposal
      // counts as unused. `fromPrice` records the price it was worked out from.
      call.db.run(
        'REPLACE INTO price_drops (itemId, fromPrice, price) VALUES (?, ?, ?)',
        item.id,
        item.price,
        droppedPrice,
      )
      return { status, droppedPrice, priceDropRate: PRICE_DROP_PERCENT, message: DROP_MESSAGES[status] }
    }),

    route('POST /v1/item/{id}/price_drop', api.Empty, (call) => {
      const { db } = call
      const item = itemToDrop(call)
      const proposal = findPriceDrop(db, item.id)
      const hasChanged = 'This item’s price has changed. Please start again.'
      call.requireShown({ droppedPrice: proposal?.price }, hasChanged)
      // A repeated confirmation: the proposal was used and the price is still the one it led to,
      // so there is nothing left to do.
      if (proposal?.applied && proposal.price === item.price) return {}
      // Catches a used proposal whose price has since moved, a price changed after the proposal
      // was shown, and no proposal at all, where `fromPrice` is undefined.
      if (proposal?.applied || proposal?.fromPrice !== item.price) throw changedMeanwhile(hasChanged)
      changePricedItem(db, item, { price: proposal.price })
      // Marks the proposal as used, which starts the 24 hours that `priceDropStatusOf` checks.
      db.run('UPDATE price_drops SET applied = ? WHERE itemId = ?', now(), item.id)
      return {}
    }),
  ],
}
