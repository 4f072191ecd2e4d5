import { api } from '../../src/schema/api.ts'
import { tellUser } from '../chat/pushes.ts'
import type { Database } from '../frame/database.ts'
import type { ItemRow } from '../items/items.ts'
import { savedSearchesOf } from '../search/savedSearches.ts'
import { isBlockedBetween } from '../users/blocks.ts'
import { getUser } from '../users/users.ts'
import { formatPrice } from '../wallet/wallet.ts'

/** As promised by the bell on a seller's profile, and to whoever saves a search; once to whoever did both. */
export function tellOfNewItem(db: Database, { id, sellerId, status, name, price }: ItemRow) {
  if (status !== api.Item.Status.ON_SALE) return
  const listed = `${getUser(db, sellerId).name} has listed ${name} for ${formatPrice(price)}`
  const told = db
    .column<number>('SELECT userId FROM seller_updates WHERE sellerId = ?', sellerId)
    .filter((userId) =>
      tellUser(db, userId, 'Type_PUSH_FOLLOW_ITEMS', { text: listed, link: `vendaro://app/item/${id}` }),
    )

  const searchers = 'SELECT DISTINCT userId FROM savedSearches JOIN push_tokens USING (userId) WHERE userId != ?'
  for (const userId of db.column<number>(searchers, sellerId)) {
    // The first new find is news; more of them wait with it until the search is looked at.
    const isFirst = savedSearchesOf(db, userId).some(
      ({ newItemCount, matches }) => newItemCount === 1 && matches.some((match) => match.id === id),
    )
    if (!isFirst || told.includes(userId) || isBlockedBetween(db, userId, sellerId)) continue
    const message = { text: `New in your saved searches: ${name}`, link: 'vendaro://app/home?tab=savedsearches' }
    tellUser(db, userId, 'Type_PUSH_SEARCH_NEW_ITEMS', message)
  }
}
