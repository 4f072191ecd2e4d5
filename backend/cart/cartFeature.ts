import { api } from '../../src/schema/api.ts'
import { getItemForSale } from '../checkout/soleItem.ts'
import { currentFlags } from '../control/flags.ts'
import type { Database } from '../frame/database.ts'
import { badInput, Refusal } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { HOUR, now } from '../frame/time.ts'
import { collectRecords } from '../items/dataSet.ts'
import { getItem, type ItemRow, selectItems } from '../items/items.ts'
import { findShippingClass } from '../master/shipping.ts'
import { shippingOf, sumOf } from '../money/money.ts'
import { openOffersOn } from '../offers/offers.ts'
import { ANA, BEN, CROWD_SELLER_IDS } from '../users/sampleUsers.ts'
import { mayBuyFrom } from '../users/standing.ts'

const { ON_SALE, TRADING, SOLD_OUT } = api.Item.Status
const { CartEntry } = api
const CART_SIZE = 50
const SHOWN = [ON_SALE, TRADING, SOLD_OUT]
const RECOMMENDATIONS = 9

function seedCart(db: Database) {
  const oldest = (sellerId: number | undefined, count: number) =>
    selectItems(db, 'WHERE sellerId = ? AND status = ? ORDER BY id LIMIT ?', sellerId, ON_SALE, count)
  for (const [index, item] of [...oldest(BEN, 2), ...oldest(CROWD_SELLER_IDS[0], 1)].entries()) {
    db.insert('cart_entries', { userId: ANA, itemId: item.id, created: now() - (index + 1) * HOUR })
    const rivals = index === 0 ? CROWD_SELLER_IDS.slice(-3) : []
    for (const userId of rivals) db.insert('cart_entries', { userId, itemId: item.id, created: now() - HOUR })
  }
}

type Entry = { item: ItemRow; created: number }

/** By seller, the newest first, without sellers from whom the user can't buy at the moment. */
function groupsOf(db: Database, userId: number | undefined, statuses: api.Item.Status[]) {
  const rows = db.all<{ itemId: string; created: number }>(
    `SELECT itemId, cart_entries.created FROM cart_entries JOIN items ON id = itemId
         WHERE userId = ?1 AND buyerId IS NOT ?1 AND status IN (${statuses})
         ORDER BY cart_entries.created DESC, cart_entries.rowid DESC`,
    userId,
  )
  const entries: Entry[] = rows.map(({ itemId, created }) => ({ item: getItem(db, itemId), created }))
  const groups = Map.groupBy(entries, ({ item }) => item.sellerId)
  return new Map([...groups].filter(([sellerId]) => userId !== undefined && mayBuyFrom(db, userId, sellerId)))
}

const canBeShipped = ({ status, shippingClassId }: ItemRow) => status === ON_SALE && shippingClassId !== null

/** Unless the checkout buys the items together, only a bundle offer brings them into one parcel. */
const savingOf = (db: Database) =>
  (currentFlags(db)['bundles-buy-now'] ?? 0) >= 2 ? 'Pay for shipping once' : 'One offer, one shipping fee'

function bundleDetailsOf(db: Database, entries: Entry[]) {
  const items = entries.map(({ item }) => item).filter(canBeShipped)
  if (items.length < 2) return undefined
  const { shippingClassId, buyerShare } = shippingOf(items)
  const saving = buyerShare < sumOf(items, (item) => shippingOf([item]).buyerShare) ? savingOf(db) : undefined
  return new CartEntry.ItemGroup.BundleDetails({
    canMakeBundleOffer: true,
    // The app takes the class's fee for what the buyer pays.
    shippingClass: new api.ShippingClass({ ...findShippingClass(shippingClassId), fee: buyerShare }),
    headerTitle: buyerShare === 0 ? 'Ships free, all together' : saving,
  })
}

/** What others have bought counts no longer, but the cart's own screen shows it as sold. */
const cartOf = (db: Database, userId: number | undefined, statuses = [ON_SALE]) =>
  [...groupsOf(db, userId, statuses)].map(([sellerId, entries]) => {
    const items = entries.map(({ item: { id: itemId }, created }) => {
      const offers = openOffersOn(db, itemId)
      const isInActiveBundleOffer = offers.some(({ buyerId, itemIds }) => buyerId === userId && itemIds.length > 1)
      return new CartEntry.Item({ itemId, isInActiveBundleOffer, utcTimestampAddedToCart: created })
    })
    return new CartEntry({
      itemGroup: new CartEntry.ItemGroup({ sellerId, items, bundleDetails: bundleDetailsOf(db, entries) }),
    })
  })

/** The seller's newest items that could travel in the same parcel. */
const moreFrom = (db: Database, sellerId: number, entries: Entry[]) =>
  selectItems(db, 'WHERE sellerId = ? AND status = ? ORDER BY items.created DESC', sellerId, ON_SALE)
    .filter((item) => canBeShipped(item) && !entries.some((entry) => entry.item.id === item.id))
    .slice(0, RECOMMENDATIONS)

const itemIdsIn = (entries: api.CartEntry[]) => entries.flatMap(({ item }) => item?.itemId ?? [])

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
      for (const itemId of itemIdsIn(request.cartEntries)) {
        if (!canBeShipped(getItemForSale(db, userId, itemId))) throw badInput('This item is delivered locally only.')
        db.run('INSERT OR IGNORE INTO cart_entries (itemId, userId, created) VALUES (?, ?, ?)', itemId, userId, now())
      }
      const cartEntries = cartOf(db, userId)
      if (cartEntries.flatMap(({ itemGroup }) => itemGroup?.items ?? []).length > CART_SIZE) {
        throw new Refusal(400, 'INSUFFICIENT_STORAGE', 'Your cart is full.')
      }
      return { cartEntries }
    }),

    routeWithBody(
      'DELETE /v1/cart/entries',
      api.DeleteCartEntriesRequest,
      api.DeleteCartEntriesResponse,
      ({ db, requireUser }, request) => {
        const userId = requireUser()
        for (const itemId of itemIdsIn(request.cartEntries)) {
          db.run('DELETE FROM cart_entries WHERE userId = ? AND itemId = ?', userId, itemId)
        }
        return { cartEntries: cartOf(db, userId, SHOWN) }
      },
    ),

    route('POST /v1/cart/open', api.CartOpenResponse, (call) => {
      const { db, userId } = call
      const records = collectRecords(call)
      const groups = [...groupsOf(db, userId, SHOWN)]
      return {
        itemIds: records.detailedItems(groups.flatMap(([, entries]) => entries.map(({ item }) => item))),
        cartEntries: cartOf(db, userId, SHOWN),
        sellerRecommendedItems: groups.map(
          ([sellerId, entries]) =>
            new api.SellerRecommendedItems({ sellerId, itemIds: records.items(moreFrom(db, sellerId, entries)) }),
        ),
        dataSet: records.dataSet,
      }
    }),
  ],
}
