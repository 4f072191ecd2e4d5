import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { backdated, DAY, now } from '../frame/time.ts'
import { getItem, type ItemRow, selectItems } from '../items/items.ts'
import { coversDelivery, deliveriesOf } from '../money/money.ts'
import { openOffersOn } from '../offers/offers.ts'
import { changePricedItem } from './priceDrops.ts'

export const DROP_RATIO = 10
const WEEK = 7 * DAY

const isDue = ({ price, smartPricingFloor: floor, priced }: ItemRow) =>
  floor !== null && floor < price && priced + WEEK <= now()

const nextPriceOf = ({ price, smartPricingFloor: floor }: ItemRow) =>
  Math.max(Math.floor((price * (100 - DROP_RATIO)) / 10_000) * 100, floor ?? price)

/** Waits while an open offer is above the next price, since the drop would end it. Delivery must stay covered. */
export function lowerSmartPrices(db: Database) {
  const condition = 'WHERE status = ? AND smartPricingFloor < price AND priced <= ?'
  for (const { id } of selectItems(db, condition, api.Item.Status.ON_SALE, now() - WEEK)) {
    for (let item = getItem(db, id); isDue(item); item = getItem(db, id)) {
      const price = nextPriceOf(item)
      if (openOffersOn(db, id).some((offer) => offer.itemIds.length > 1 || offer.price > price)) break
      const priced = item.priced + WEEK
      // A drop that the price of delivery doesn't allow is left out, not saved up for later.
      if (deliveriesOf(item).every((delivery) => coversDelivery(price, delivery)))
        backdated(priced, () => changePricedItem(db, item, { price }))
      else db.update('items', id, { priced })
    }
  }
}
