import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { now } from '../frame/time.ts'
import type { ItemRow } from '../items/items.ts'
import { markTold, searchesToTellOf } from '../search/savedSearches.ts'
import { isBlockedBetween } from '../users/blocks.ts'
import { getUser } from '../users/users.ts'
import { formatPrice } from '../wallet/wallet.ts'
import { sellerUpdateReaders } from './notificationSettings.ts'
import { tellUser } from './tellUser.ts'

/** Tells whoever has the bell on for this seller, or a saved search that finds the item, but nobody twice. */
export function tellOfNewItem(db: Database, item: ItemRow) {
  const { id, sellerId, status, name, price } = item
  if (status !== api.Item.Status.ON_SALE) return void db.insert('held_news', { itemId: id })
  const listed = `${getUser(db, sellerId).name} has listed ${name} for ${formatPrice(price)}`
  const told = sellerUpdateReaders(db, sellerId).filter((userId) =>
    tellUser(db, userId, 'Type_PUSH_FOLLOW_ITEMS', { text: listed, link: `vendaro://app/item/${id}` }),
  )

  const message = { text: `New in your saved searches: ${name}`, link: 'vendaro://app/home?tab=savedsearches' }
  for (const [userId, searches] of Map.groupBy(searchesToTellOf(db, item), (search) => search.userId)) {
    if (told.includes(userId) || isBlockedBetween(db, userId, sellerId)) continue
    if (tellUser(db, userId, 'Type_PUSH_SEARCH_NEW_ITEMS', message)) markTold(db, searches)
  }
}

/** After the check that has held an item: it is new only if it was held from the start. */
export function tellOfReleasedItem(db: Database, item: ItemRow) {
  if (db.run('DELETE FROM held_news WHERE itemId = ?', item.id) === 0) return
  db.update('items', item.id, { released: now() })
  tellOfNewItem(db, item)
}
