import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, notYours } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { backdated, HOUR, now } from '../frame/time.ts'
import { getItem, selectItems } from '../items/items.ts'
import { sumOf } from '../money/money.ts'
import { requireNoBlock } from '../users/blocks.ts'
import { ANA, BEN, CORA } from '../users/sampleUsers.ts'
import { requireGoodStanding } from '../users/standing.ts'
import { CHAT_TABLES, itemChat, postMessage, unreadChatsOf } from './chats.ts'

const MAX_MESSAGE_LENGTH = 1000

const SAMPLE_CHATS = [
  { sellerId: BEN, guestId: ANA, lines: ['Hi! Is this still available?', 'It is, and I can ship it tomorrow.'] },
  { sellerId: ANA, guestId: CORA, lines: ['Could you add a photo of the back?'] },
]

function seedChats(db: Database) {
  for (const { sellerId, guestId, lines } of SAMPLE_CHATS) {
    const [item] = selectItems(db, 'WHERE sellerId = ? AND status = ? ORDER BY id', sellerId, api.Item.Status.ON_SALE)
    if (!item) continue
    for (const [index, text] of lines.entries()) {
      const senderId = index % 2 === 0 ? guestId : sellerId
      backdated(now() - (3 - index) * HOUR, () => postMessage(db, itemChat(db, item, guestId).id, { senderId, text }))
    }
  }
}

export const chatFeature: Feature = {
  tables: CHAT_TABLES,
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

      requireNoBlock(db, guestId, sellerId)
      const chat = itemChat(db, { id: itemId, sellerId }, guestId)
      const { id, created } = postMessage(db, chat.id, { senderId: guestId, text })
      const message = { id, created, message: text, userId: request.guestId, self: true, visible: true }
      return { messages: [new api.ChatMessage(message)] }
    }),

    route('GET /v1/chat/unread', api.GetChatUnreadResponse, ({ db, userId }) => {
      const chats = unreadChatsOf(db, userId)
      const unreadAs = (side: 'hostId' | 'guestId') => sumOf(chats, (chat) => (chat[side] === userId ? chat.unread : 0))
      const [selling, buying] = [unreadAs('hostId'), unreadAs('guestId')]
      const numUnread = selling + buying
      return { hasUnread: numUnread > 0, hasSelling: selling > 0, hasBuying: buying > 0, numUnread }
    }),
  ],
}
