import type { Database } from '../frame/database.ts'
import type { ItemRow } from '../items/items.ts'
import { tellUser } from '../notifications/tellUser.ts'
import { isBlockedBetween } from '../users/blocks.ts'
import { getUser } from '../users/users.ts'
import { commentsOf, isVisible } from './comments.ts'

/** Tells the seller of the latest comment, or, if it is the seller's own, everybody who has commented before. */
export function tellOfComment(db: Database, { id, name, sellerId }: ItemRow) {
  const comments = commentsOf(db, id).filter(isVisible)
  const [latest] = comments
  if (!latest) return
  const message = {
    text: `${getUser(db, latest.authorId).name} commented on ${name}: ${latest.text}`,
    link: `vendaro://app/item/${id}`,
  }
  if (latest.authorId !== sellerId) return tellUser(db, sellerId, 'Type_PUSH_NEW_ITEM_COMMENT', message)
  for (const userId of new Set(comments.map(({ authorId }) => authorId))) {
    if (userId === sellerId || isBlockedBetween(db, userId, sellerId)) continue
    tellUser(db, userId, 'Type_PUSH_COMMENT_REPLY', message)
  }
}
