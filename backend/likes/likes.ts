import type { Database } from '../frame/database.ts'
import { publicItemsAmong } from '../items/items.ts'

/** The latest like first. */
export const likedItems = (db: Database, userId: number | undefined) =>
  publicItemsAmong(db, db.column('SELECT itemId FROM likes WHERE userId = ? ORDER BY id DESC', userId))

/** Ids of likes rise with time. 0 when the user doesn't like the item. */
export const likeIdOf = (db: Database, userId: number | undefined, itemId: string) =>
  db.number('SELECT id FROM likes WHERE itemId = ? AND userId = ?', itemId, userId)

export const isLiked = (db: Database, userId: number | undefined, itemId: string) => likeIdOf(db, userId, itemId) > 0
