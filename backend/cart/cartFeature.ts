import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, Refusal } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { HOUR, now } from '../frame/time.ts'
import { getItem, selectItems } from '../items/items.ts'
import { ANA, BEN, CROWD_SELLER_IDS } from '../users/sampleUsers.ts'

const { ON_SALE, TRADING, SOLD_OUT } = api.Item.Status
const { CartEntry } = api
const CART_SIZE = 50

function seedCart(db: Database) {
  const oldest = (sellerId: number | undefined, count: number) =>
    selectItems(db, 'WHERE sellerId = ? AND status = ? ORDER BY id LIMIT ?', sellerId, ON_SALE, count)
  for (const [index, item] of [...oldest(BEN, 2), ...oldest(CROWD_SELLER_IDS[0], 1)].entries()) {
    db.insert('cart_entries', { userId: ANA, itemId: item.id, created: now() - (index + 1) * HOUR })
  }
}

function cartOf(db: Database, userId: number | undefined) {
  // What others bought stays, shown as sold; stopped and deleted items leave.
  const entries = db.all<{ itemId: string; sellerId: number; created: number }>(
    `SELECT itemId, sellerId, cart_entries.created FROM cart_entries JOIN items ON id = itemId
         WHERE userId = ?1 AND buyerId IS NOT ?1 AND status IN (${[ON_SALE, TRADING, SOLD_OUT]})
         ORDER BY cart_entries.created DESC, itemId`,
    userId,
  )
  return [...Map.groupBy(entries, ({ sellerId }) => sellerId)].map(([sellerId, group]) => {
    const items = group.map(({ itemId, created }) => new CartEntry.Item({ itemId, utcTimestampAddedToCart: created }))
    return new CartEntry({ itemGroup: new CartEntry.ItemGroup({ sellerId, items }) })
  })
}

export const cartFeature: Feature = {
  tables: `
    CREATE TABLE cart_entries (
      itemId TEXT NOT NULL, userId INTEGER NOT NULL, created TIME NOT NULL, PRIMARY KEY (itemId, userId)
    );`,
  seed: seedCart,

  routes: [
    route('GET /v1/cart/entries', api.GetCartEntriesResponse, ({ db, userId }) => ({
      cartEntries: cartOf(db, userId),
    })),

    routeWithBody('POST /v1/cart/entries', api.PostCartEntriesRequest, api.PostCartEntriesResponse, (call, request) => {
      const { db } = call
      const userId = call.requireUser()
      for (const { itemId } of request.cartEntries.flatMap(({ item }) => item ?? [])) {
        const item = getItem(db, itemId)
        if (item.sellerId === userId) throw badInput('You can’t buy your own item.')
        if (item.status !== ON_SALE) throw badInput('This item is no longer for sale.')
        db.run('INSERT OR IGNORE INTO cart_entries (itemId, userId, created) VALUES (?, ?, ?)', itemId, userId, now())
      }
      const cartEntries = cartOf(db, userId)
      if (cartEntries.flatMap(({ itemGroup }) => itemGroup?.items ?? []).length > CART_SIZE) {
        throw new Refusal(400, 'INSUFFICIENT_STORAGE', 'Your cart is full.')
      }
      return { cartEntries }
    }),
  ],
}
