import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { type Feature, route } from '../frame/routing.ts'
import { HOUR, now } from '../frame/time.ts'
import { selectItems } from '../items/items.ts'
import { ANA, BEN, CORA } from '../users/sampleUsers.ts'

const SAMPLE_CHATS = [
  { sellerId: BEN, guestId: ANA, lines: ['Hi! Is this still available?', 'It is, and I can ship it tomorrow.'] },
  { sellerId: ANA, guestId: CORA, lines: ['Could you add a photo of the back?'] },
]

function seedChats(db: Database) {
  for (const { sellerId, guestId, lines } of SAMPLE_CHATS) {
    const [item] = selectItems(db, 'WHERE sellerId = ? AND status = ? ORDER BY id', sellerId, api.Item.Status.ON_SALE)
    const chatId = db.insert('chats', { itemId: item?.id, sellerId, guestId })
    for (const [index, text] of lines.entries()) {
      const [senderId, lastRead] = index % 2 === 0 ? [guestId, 'guestReadId'] : [sellerId, 'sellerReadId']
      const id = db.insert('chat_messages', { chatId, senderId, text, created: now() - (3 - index) * HOUR })
      db.update('chats', chatId, { [lastRead]: id })
    }
  }
}

export const chatFeature: Feature = {
  tables: `
    CREATE TABLE chats (
      id INTEGER PRIMARY KEY AUTOINCREMENT, itemId TEXT NOT NULL, sellerId INTEGER NOT NULL, guestId INTEGER NOT NULL,
      sellerReadId INTEGER NOT NULL DEFAULT 0, guestReadId INTEGER NOT NULL DEFAULT 0, UNIQUE (itemId, guestId)
    );
    CREATE TABLE chat_messages (
      id INTEGER PRIMARY KEY AUTOINCREMENT, chatId INTEGER NOT NULL, senderId INTEGER NOT NULL,
      text TEXT NOT NULL, created TIME NOT NULL
    );`,
  seed: seedChats,

  routes: [
    route('GET /v1/chat/unread', api.GetChatUnreadResponse, ({ db, userId }) => {
      const unreadAs = (side: 'seller' | 'guest') =>
        db.number(
          `SELECT count(*) FROM chats JOIN chat_messages AS message ON chatId = chats.id
           WHERE ${side}Id = ? AND message.id > ${side}ReadId`,
          userId,
        )
      const [selling, buying] = [unreadAs('seller'), unreadAs('guest')]
      const numUnread = selling + buying
      return { hasUnread: numUnread > 0, hasSelling: selling > 0, hasBuying: buying > 0, numUnread }
    }),
  ],
}
