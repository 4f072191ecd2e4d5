/*
 * Applies a change to an item and pushes the new price to those who like it, if the change made a
 * drop worth telling. The verdict comes from comparing the row from before the change with the
 * stored one after it, so callers must pass `item` freshly read.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { DAY, now } from '../frame/time.ts'
import { changeItem, getItem, type ItemRow } from '../items/items.ts'
import { tellUser } from '../notifications/tellUser.ts'
import { isBlockedBetween } from '../users/blocks.ts'
import { formatPrice } from '../wallet/wallet.ts'

function tellLikers(db: Database, { id, name, sellerId, price }: ItemRow) {
  const message = { text: `${name} is ${formatPrice(price)} now.`, link: `vendaro://app/item/${id}` }
  for (const userId of db.column<number>('SELECT userId FROM likes WHERE itemId = ?', id)) {
    if (!isBlockedBetween(db, userId, sellerId)) tellUser(db, userId, 'Type_PUSH_LIKED_PRICE_DROP', message)
  }
}

/** `changeItem` for whatever may lower a price: whoever likes the item hears of its drop, at most once a day. */
export function changePricedItem(db: Database, item: ItemRow, changes: Partial<ItemRow>) {
  changeItem(db, item, changes)
  const changed = getItem(db, item.id)
  const isNewDrop = changed.priceDropped !== null && changed.priceDropped !== item.priceDropped
  // The day runs from the previous drop, and an item that never dropped counts as old enough. The
  // first drop is therefore told at once.
  const isDayOld = (item.priceDropped ?? 0) <= now() - DAY
  if (isNewDrop && isDayOld && changed.status === api.Item.Status.ON_SALE) tellLikers(db, changed)
}
