import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { ANA, BEN } from '../users/sampleUsers.ts'
import { createItem, selectItems } from './items.ts'

const { SOLD_OUT } = api.Item.Status

/** Items that were bought together get a listing of their own, which stands for the order. */
export function seedBundle(db: Database) {
  const items = selectItems(db, 'WHERE sellerId = ? AND buyerId = ? AND status = ? ORDER BY id', BEN, ANA, SOLD_OUT)
  const [first] = items
  if (!first) return
  const { sellerId, buyerId, categoryId, zipCode, shippingClassId, created, updated, sold } = first
  createItem(db, {
    ...{ sellerId, buyerId, categoryId, zipCode, shippingClassId, created, updated, sold },
    status: SOLD_OUT,
    name: `Bundle of ${items.length} items`,
    photos: items.flatMap(({ photos }) => photos.slice(0, 1)),
    price: items.reduce((sum, { price }) => sum + price, 0),
    bundledItemIds: items.map(({ id }) => id),
  })
}
