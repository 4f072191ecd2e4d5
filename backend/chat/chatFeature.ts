import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, notYours } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { HOUR, now } from '../frame/time.ts'
import { getItem, selectItems } from '../items/items.ts'
import { ANA, BEN, CORA } from '../users/sampleUsers.ts'
import { requireGoodStanding } from '../users/standing.ts'

const MAX_MESSAGE_LENGTH = 1000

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
    routeWithBody('POST /v1/chat/send', api.ChatMessageRequest, api.ChatMessageResponse, (call, request) => {
      const { db } = call
      const guestId = call.requireUser()
      requireGoodStanding(call, guestId, 'sending')
      const { id: itemId, sellerId } = getItem(db, request.itemId)
      const text = request.message.trim()
      if (request.guestId !== String(guestId) || guestId === sellerId) throw notYours('You can’t write in this chat.')
      if (!text || text.length > MAX_MESSAGE_LENGTH) throw badInput('A message has 1 to 1,000 characters.')

      const chatId =
        db.number('SELECT max(id) FROM chats WHERE itemId = ? AND guestId = ?', itemId, guestId) ||
        db.insert('chats', { itemId, sellerId, guestId })
      const created = now()
      const id = db.insert('chat_messages', { chatId, senderId: guestId, text, created })
      db.update('chats', chatId, { guestReadId: id })
      const message = { id, created, message: text, userId: request.guestId, self: true, visible: true }
      return { messages: [new api.ChatMessage(message)] }
    }),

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
