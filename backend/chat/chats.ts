import type { Database } from '../frame/database.ts'

/** The chats with a message that the user hasn't read, the latest first. */
export const unreadChatsOf = (db: Database, userId: number | undefined) =>
  db.all<{ itemId: string; guestId: number }>(
    `SELECT itemId, guestId FROM chats JOIN chat_messages AS message ON chatId = chats.id
     WHERE (sellerId = ? AND message.id > sellerReadId) OR (guestId = ? AND message.id > guestReadId)
     GROUP BY chats.id ORDER BY max(message.id) DESC`,
    userId,
    userId,
  )
