import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, changedMeanwhile, notYours } from '../frame/refusal.ts'
import { getItem, type ItemRow, requireOnSale } from '../items/items.ts'
import { sumOf } from '../money/money.ts'
import { requireMayBuyFrom } from '../users/standing.ts'
import { formatPrice } from '../wallet/wallet.ts'
import { type OfferRow, openOfferOf } from './offers.ts'

const { LAST_UPDATED_BY_BUYER: BUYER } = api.Offer.LastUpdatedBy

export type PriceRange = { lowest: number; highest: number }

type NewStep = Pick<OfferRow, 'price' | 'lastUpdatedBy'>

const LOWEST_PERCENT = 50
const HIGHEST_PERCENT = 99

export const listPriceOf = (items: ItemRow[]) => sumOf(items, ({ price }) => price)

export const offerRangeOf = (items: ItemRow[], highestPercent = HIGHEST_PERCENT): PriceRange => ({
  lowest: Math.ceil((listPriceOf(items) * LOWEST_PERCENT) / 100),
  highest: Math.floor((listPriceOf(items) * highestPercent) / 100),
})

export const isWithin = (price: number, { lowest, highest }: PriceRange) => price >= lowest && price <= highest

export const describeRange = ({ lowest, highest }: PriceRange) =>
  lowest > highest
    ? 'There is no price left to offer. You can accept or decline.'
    : `Choose a price from ${formatPrice(lowest)} to ${formatPrice(highest)}.`

export function requireWithin(price: number, range: PriceRange) {
  if (!isWithin(price, range)) throw badInput(describeRange(range))
}

export const changedPriceOf = ({ price }: OfferRow) => `This offer has changed: it’s ${formatPrice(price)} now.`

export function getOwnItemOnSale(db: Database, userId: number, itemId: string) {
  const item = getItem(db, itemId)
  if (item.sellerId !== userId) throw notYours('This item isn’t yours.')
  requireOnSale(item)
  return item
}

/** A new offer may end its sender's own, and the other side's unless that is as good for the sender. */
const mayReplace = ({ price, lastUpdatedBy }: NewStep, held: OfferRow) =>
  held.lastUpdatedBy === lastUpdatedBy || (lastUpdatedBy === BUYER ? price < held.price : price > held.price)

/** The screen that an offer comes from may not show the other side's latest one yet. */
export function requireBetter(db: Database, step: NewStep & Pick<OfferRow, 'buyerId' | 'itemIds'>) {
  const held = openOfferOf(db, step.buyerId, step.itemIds)
  if (!held || mayReplace(step, held)) return
  const price = formatPrice(held.price)
  throw changedMeanwhile(
    step.lastUpdatedBy === BUYER
      ? `The seller has already offered you this for ${price}. You can accept it in your messages.`
      : `The buyer has already offered ${price}. You can accept it in the chat.`,
  )
}

/** Items of one seller that this buyer, or a visitor, may bargain for. */
export function getOfferableItems(db: Database, buyerId: number | undefined, itemIds: string[]) {
  const items = [...new Set(itemIds)].map((id) => getItem(db, id))
  const sellerId = items[0]?.sellerId
  if (sellerId === undefined) throw badInput('An offer needs an item.')
  if (sellerId === buyerId) throw badInput('You can’t make an offer on your own item.')
  if (items.some((item) => item.sellerId !== sellerId)) throw badInput('A bundle holds the items of one seller.')
  requireMayBuyFrom(db, buyerId, sellerId)
  for (const item of items) requireOnSale(item, items)
  return { items, sellerId }
}
