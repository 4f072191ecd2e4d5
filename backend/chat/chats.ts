import type { Database } from '../frame/database.ts'
import { notYours } from '../frame/refusal.ts'
import { now } from '../frame/time.ts'
import type { ItemRow } from '../items/items.ts'
import { pushMessage } from './pushes.ts'

export const CHAT_TABLES = `
  CREATE TABLE chats (
    id INTEGER PRIMARY KEY AUTOINCREMENT, itemId TEXT, hostId INTEGER NOT NULL, guestId INTEGER NOT NULL,
    created TIME NOT NULL, UNIQUE (itemId, guestId)
  );
  CREATE TABLE chat_members (
    chatId INTEGER NOT NULL, userId INTEGER NOT NULL, readId INTEGER NOT NULL DEFAULT 0,
    readAt TIME NOT NULL DEFAULT 0, isArchived BOOLEAN NOT NULL DEFAULT 0, PRIMARY KEY (userId, chatId)
  );
  CREATE TABLE chat_messages (
    id INTEGER PRIMARY KEY AUTOINCREMENT, chatId INTEGER NOT NULL, senderId INTEGER, kind TEXT NOT NULL,
    text TEXT NOT NULL DEFAULT '', details JSON NOT NULL DEFAULT '{}', created TIME NOT NULL
  );
  CREATE INDEX messages_by_chat ON chat_messages (chatId);`

export type ChatRow = {
  id: number
  /** Null for a direct thread. */
  itemId: string | null
  /** The item's seller; in a direct thread, who was written to. */
  hostId: number
  guestId: number
  created: number
}

/** `readAt` is 0 until the member has read anything. */
export type MemberRow = { chatId: number; userId: number; readId: number; readAt: number; isArchived: boolean }

export type MessageRow = {
  id: number
  chatId: number
  /** Null for what the market itself says. */
  senderId: number | null
  kind: 'text' | 'offer' | 'sticker' | 'meetup' | 'system' | 'staff'
  text: string
  /** What the kind needs besides, such as an `OfferStep`. Times in here would not move with the tester's clock. */
  details: Record<string, unknown>
  created: number
}

export const findChat = (db: Database, id: number | string) => db.get<ChatRow>('SELECT * FROM chats WHERE id = ?', id)

export const findItemChat = (db: Database, itemId: string, guestId: number) =>
  db.get<ChatRow>('SELECT * FROM chats WHERE itemId = ? AND guestId = ?', itemId, guestId)

export const findDirectChat = (db: Database, oneId: number, otherId: number) =>
  db.get<ChatRow>(
    'SELECT * FROM chats WHERE itemId IS NULL AND hostId IN (?1, ?2) AND guestId IN (?1, ?2)',
    oneId,
    otherId,
  )

function createChat(db: Database, itemId: string | null, hostId: number, guestId: number): ChatRow {
  if (hostId === guestId) throw notYours('You can’t chat with yourself.')
  const chat = { itemId, hostId, guestId, created: now() }
  const id = db.insert('chats', chat)
  for (const userId of [hostId, guestId]) db.insert('chat_members', { chatId: id, userId })
  return { id, ...chat }
}

/** The one thread of an item and a buyer, made on first use. */
export const itemChat = (db: Database, item: Pick<ItemRow, 'id' | 'sellerId'>, guestId: number) =>
  findItemChat(db, item.id, guestId) ?? createChat(db, item.id, item.sellerId, guestId)

/** The one thread of two people, made on first use. */
export const directChat = (db: Database, starterId: number, otherId: number) =>
  findDirectChat(db, starterId, otherId) ?? createChat(db, null, otherId, starterId)

export const membersOf = (db: Database, chatId: number) =>
  db.all<MemberRow>('SELECT * FROM chat_members WHERE chatId = ?', chatId)

/** The oldest first. */
export const messagesOf = (db: Database, chatId: number) =>
  db.all<MessageRow>('SELECT * FROM chat_messages WHERE chatId = ? ORDER BY id', chatId)

export function markRead(db: Database, chatId: number, userId: number) {
  const readId = db.number('SELECT max(id) FROM chat_messages WHERE chatId = ?', chatId)
  db.run(
    'UPDATE chat_members SET readId = ?, readAt = ? WHERE chatId = ? AND userId = ?',
    readId,
    now(),
    chatId,
    userId,
  )
}

export function archiveChat(db: Database, chatId: number, userId: number) {
  markRead(db, chatId, userId)
  db.run('UPDATE chat_members SET isArchived = 1 WHERE chatId = ? AND userId = ?', chatId, userId)
}

export type NewMessage = Pick<MessageRow, 'senderId'> & Partial<Pick<MessageRow, 'kind' | 'text' | 'details'>>

/**
 * Brings an archived thread back for both. The sender has read it, unless the message was made in their name
 * (`isAutomatic`). Who may write (`requireNoBlock`, standing) is the route's to check.
 */
export function postMessage(db: Database, chatId: number, message: NewMessage, isAutomatic = false): MessageRow {
  const row = { chatId, kind: 'text' as const, text: '', details: {}, created: now(), ...message }
  const id = db.insert('chat_messages', row)
  db.run('UPDATE chat_members SET isArchived = 0 WHERE chatId = ? AND isArchived', chatId)
  if (message.senderId !== null && !isAutomatic) markRead(db, chatId, message.senderId)
  const chat = findChat(db, chatId)
  if (chat) pushMessage(db, chat, { id, ...row })
  return { id, ...row }
}
