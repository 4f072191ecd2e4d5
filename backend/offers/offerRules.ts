import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, changedMeanwhile, notYours } from '../frame/refusal.ts'
import { getItem, type ItemRow } from '../items/items.ts'
import { sumOf } from '../money/money.ts'
import { requireMayBuyFrom } from '../users/standing.ts'
import { formatPrice } from '../wallet/wallet.ts'

export type PriceRange = { lowest: number; highest: number }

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

function requireOnSale({ status }: ItemRow) {
  if (status !== api.Item.Status.ON_SALE) throw changedMeanwhile('This item is no longer for sale.')
}

export function getOwnItemOnSale(db: Database, userId: number, itemId: string) {
  const item = getItem(db, itemId)
  if (item.sellerId !== userId) throw notYours('This item isn’t yours.')
  requireOnSale(item)
  return item
}

/** Items of one seller that this buyer, or a visitor, may bargain for. */
export function getOfferableItems(db: Database, buyerId: number | undefined, itemIds: string[]) {
  const items = [...new Set(itemIds)].map((id) => getItem(db, id))
  const sellerId = items[0]?.sellerId
  if (sellerId === undefined) throw badInput('An offer needs an item.')
  if (sellerId === buyerId) throw badInput('You can’t make an offer on your own item.')
  if (items.some((item) => item.sellerId !== sellerId)) throw badInput('A bundle holds the items of one seller.')
  requireMayBuyFrom(db, buyerId, sellerId)
  items.forEach(requireOnSale)
  return { items, sellerId }
}
