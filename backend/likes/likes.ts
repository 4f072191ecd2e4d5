import type { Database } from '../frame/database.ts'
import { isPublic, selectItems } from '../items/items.ts'

/** The latest like first. */
export const likedItems = (db: Database, userId: number | undefined) =>
  selectItems(db, 'JOIN likes ON likes.itemId = items.id WHERE userId = ? ORDER BY likes.id DESC', userId).filter(
    isPublic,
  )

/** Ids of likes rise with time. 0 when the user doesn't like the item. */
export const likeIdOf = (db: Database, userId: number | undefined, itemId: string) =>
  db.number('SELECT id FROM likes WHERE itemId = ? AND userId = ?', itemId, userId)

export const isLiked = (db: Database, userId: number | undefined, itemId: string) => likeIdOf(db, userId, itemId) > 0
