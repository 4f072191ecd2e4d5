import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { type Feature, route } from '../frame/routing.ts'
import { HOUR, now } from '../frame/time.ts'
import { selectItems } from '../items/items.ts'
import { ANA, BEN, CROWD_SELLER_IDS } from '../users/sampleUsers.ts'

const { ON_SALE, TRADING, SOLD_OUT } = api.Item.Status
const { CartEntry } = api

function seedCart(db: Database) {
  const oldest = (sellerId: number | undefined, count: number) =>
    selectItems(db, 'WHERE sellerId = ? AND status = ? ORDER BY id LIMIT ?', sellerId, ON_SALE, count)
  for (const [index, item] of [...oldest(BEN, 2), ...oldest(CROWD_SELLER_IDS[0], 1)].entries()) {
    db.insert('cart_entries', { userId: ANA, itemId: item.id, created: now() - (index + 1) * HOUR })
  }
}

export const cartFeature: Feature = {
  tables: `
    CREATE TABLE cart_entries (
      itemId TEXT NOT NULL, userId INTEGER NOT NULL, created TIME NOT NULL, PRIMARY KEY (itemId, userId)
    );`,
  seed: seedCart,

  routes: [
    route('GET /v1/cart/entries', api.GetCartEntriesResponse, ({ db, userId }) => {
      // What others bought stays, shown as sold; stopped and deleted items leave.
      const entries = db.all<{ itemId: string; sellerId: number; created: number }>(
        `SELECT itemId, sellerId, cart_entries.created FROM cart_entries JOIN items ON id = itemId
         WHERE userId = ?1 AND buyerId IS NOT ?1 AND status IN (${[ON_SALE, TRADING, SOLD_OUT]})
         ORDER BY cart_entries.created DESC, itemId`,
        userId,
      )
      const cartEntries = [...Map.groupBy(entries, ({ sellerId }) => sellerId)].map(([sellerId, group]) => {
        const items = group.map(
          ({ itemId, created }) => new CartEntry.Item({ itemId, utcTimestampAddedToCart: created }),
        )
        return new CartEntry({ itemGroup: new CartEntry.ItemGroup({ sellerId, items }) })
      })
      return { cartEntries }
    }),
  ],
}
