/*
 * Keeps the state behind both promotions and works out what a seller may do now. `price_drops`
 * remembers the last proposal and when it was used; `liker_offers` remembers the last offer sent
 * to likers. The status of a price drop is derived on each call from that row, the item's price
 * and its delivery costs, so nothing has to be reset when a day has passed.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { DAY, now } from '../frame/time.ts'
import type { ItemRow } from '../items/items.ts'
import { deliveriesOf, earningsOf, MIN_PRICE } from '../money/money.ts'
import { OFFER_LIFETIME } from '../offers/offers.ts'

const { DROPPABLE, REACHED_ITEM_BUMP_LIMIT, REACHED_MIN_ITEM_PRICE_LIMIT, REACHED_MIN_PROFIT_LIMIT } =
  api.ItemPriceDropStatus

export const PRICE_DROP_PERCENT = 10

/**
 * One row per item in each table. A null in `applied` marks a proposal that was shown but not
 * used.
 */
export const PROMOTION_TABLES = `
  CREATE TABLE price_drops (itemId TEXT PRIMARY KEY, fromPrice INTEGER NOT NULL, price INTEGER NOT NULL, applied TIME);
  CREATE TABLE liker_offers (
    itemId TEXT PRIMARY KEY, price INTEGER NOT NULL, numberOfLikers INTEGER NOT NULL, sent TIME NOT NULL
  );`

/** The proposal that the seller was last shown. */
type PriceDropRow = { itemId: string; fromPrice: number; price: number; applied: number | null }
type LikerOfferRow = { itemId: string; price: number; numberOfLikers: number; sent: number }

export const findPriceDrop = (db: Database, itemId: string) =>
  db.get<PriceDropRow>('SELECT * FROM price_drops WHERE itemId = ?', itemId)

/** A purchase ends it, also one that was called off. */
export const runningLikerOffer = (db: Database, itemId: string) =>
  db.get<LikerOfferRow>(
    `SELECT * FROM liker_offers WHERE itemId = ?1 AND sent > ?2 AND NOT EXISTS (
       SELECT 1 FROM orders, json_each(orders.itemIds) WHERE value = ?1 AND orders.created >= sent
     )`,
    itemId,
    now() - OFFER_LIFETIME,
  )

/**
 * Rounds down to whole cents, unlike smart pricing with its whole dollars: 4,500 gives 4,050, and
 * 999 gives 899.
 */
export const droppedPriceOf = ({ price }: ItemRow) => Math.floor((price * (100 - PRICE_DROP_PERCENT)) / 100)

export function priceDropStatusOf(db: Database, item: ItemRow) {
  const price = droppedPriceOf(item)
  // No proposal and an unused one both count as 0, long before yesterday. This check comes first,
  // so a drop made today is the reason given even if the price is also too low.
  if ((findPriceDrop(db, item.id)?.applied ?? 0) > now() - DAY) return REACHED_ITEM_BUMP_LIMIT
  if (price < MIN_PRICE) return REACHED_MIN_ITEM_PRICE_LIMIT
  // `fee - buyerShare` is the part of the delivery left to the seller. Every possible delivery
  // must leave earnings above zero at the lower price.
  const leavesSomething = deliveriesOf(item).every(({ fee, buyerShare }) => earningsOf(price, fee - buyerShare) > 0)
  return leavesSomething ? DROPPABLE : REACHED_MIN_PROFIT_LIMIT
}

/** For the seller's own view of an item on sale. */
export function promotionFieldsOf(db: Database, item: ItemRow) {
  // Without a running offer, `offerToLikersExpire` is undefined.
  const running = runningLikerOffer(db, item.id)
  return { priceDropStatus: priceDropStatusOf(db, item), offerToLikersExpire: running && running.sent + OFFER_LIFETIME }
}
