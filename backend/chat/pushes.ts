import { sendToOutbox } from '../control/outbox.ts'
import type { Database } from '../frame/database.ts'
import { wantsNotification } from '../notifications/notificationSettings.ts'
import { getUser } from '../users/users.ts'
import type { ChatRow, MessageRow } from './chats.ts'

const SUMMARIES: Partial<Record<MessageRow['kind'], string>> = {
  offer: 'There’s news about an offer.',
  meetup: 'There’s news about a meetup.',
  sticker: 'Sent you a sticker.',
}

/** Tells the other side, if one of their phones has registered for it. */
export function pushMessage(db: Database, chat: ChatRow, { senderId, kind, text }: MessageRow) {
  const query = chat.itemId === null ? `conversation_id=${chat.id}` : `item_id=${chat.itemId}&guest_id=${chat.guestId}`
  for (const userId of [chat.hostId, chat.guestId]) {
    const hasPhone = db.number('SELECT count(*) FROM push_tokens WHERE userId = ?', userId) > 0
    if (userId === senderId || !hasPhone || !wantsNotification(db, userId, 'Type_PUSH_MESSAGE')) continue
    const sender = senderId === null ? 'Team Vendaro' : getUser(db, senderId).name
    sendToOutbox(db, {
      channel: 'push',
      recipient: String(userId),
      text: `${sender}: ${SUMMARIES[kind] ?? text}`,
      link: `vendaro://app/chat?${query}`,
    })
  }
}
