import { api, type Fields } from '../../src/schema/api.ts'
import type { Viewer } from '../frame/routing.ts'
import { toItem } from '../items/itemMessages.ts'
import { findItem } from '../items/items.ts'
import { getUser } from '../users/users.ts'
import { bundleOf, offerStepOf, priceInChat } from './chatMessages.ts'
import { type ChatRow, type MemberRow, type MessageRow, membersOf } from './chats.ts'
import { toMeetupAttachment } from './meetups.ts'
import { findSticker, toSticker } from './stickers.ts'
import { type ItemThread, itemThreadOf, lastMessageOf, textFor } from './threads.ts'

const { KIND_USER, KIND_ITEM, KIND_BUNDLE } = api.Thumbnail.Kind

const toMs = (seconds: number) => seconds * 1000

function toParticipant({ db, url }: Viewer, userId: number) {
  const { id, name, photo } = getUser(db, userId)
  return new api.UserParticipant({ id, name, photoUrl: url(photo) })
}

const toThumbnails = (uri: string, kind: api.Thumbnail.Kind) =>
  new api.ThumbnailCollection({ thumbnails: [new api.Thumbnail({ uri, kind })] })

/** A message of an item chat always carries the item, and whatever its kind brings. */
function chatAttachmentsOf(thread: ItemThread, message: MessageRow): Fields<api.Attachment>[] {
  const item = new api.Item({ ...toItem(thread, thread.item), price: priceInChat(thread) })
  if (message.kind === 'meetup') return [{ item }, { meetup: toMeetupAttachment(thread, message) }]
  if (message.kind !== 'offer') return [{ item }]
  const { offerId: uuid, expire, ...step } = offerStepOf(message)
  return [{ item }, { offer: new api.Offer({ ...step, uuid, expireAt: new Date(toMs(expire)).toISOString() }) }]
}

export function toMessage(viewer: Viewer, message: MessageRow, thread?: ItemThread) {
  const { id, chatId, senderId, text, details, created } = message
  const sticker = findSticker(details.stickerId)
  const shownItem = typeof details.itemId === 'string' ? findItem(viewer.db, details.itemId) : undefined
  const attachments = [
    ...(thread ? chatAttachmentsOf(thread, message) : []),
    ...(sticker ? [{ sticker: toSticker(viewer, sticker) }] : []),
    ...(shownItem ? [{ item: toItem(viewer, shownItem) }] : []),
  ].map((attachment) => new api.Attachment(attachment))

  return new api.Message({
    ...{ id: String(id), conversationId: String(chatId), attachments, createTime: toMs(created) },
    text: attachments.find(({ meetup }) => meetup)?.meetup?.title ?? (thread ? textFor(thread, message) : text),
    sender: new api.Participant(
      senderId === null
        ? { system: new api.SystemParticipant({ id: 'vendaro', name: 'Team Vendaro' }) }
        : { user: toParticipant(viewer, senderId) },
    ),
  })
}

/** The app compares it with the last message's time, and both may fall into one second. */
function readTimeOf({ readId, readAt }: MemberRow, last: MessageRow | undefined) {
  if (!last) return toMs(readAt)
  return readId >= last.id ? toMs(Math.max(readAt, last.created)) : Math.min(toMs(readAt), toMs(last.created) - 1)
}

export function toConversation(viewer: Viewer, userId: number, chat: ChatRow) {
  const { db, url } = viewer
  const { TYPE_DM, TYPE_CHAT_TOPIC } = api.Conversation.Type
  const thread = chat.itemId === null ? undefined : itemThreadOf(viewer, userId, chat.itemId, chat.guestId)
  const last = lastMessageOf(db, chat.id)
  const participants = [chat.hostId, chat.guestId].map((id) => toParticipant(viewer, id))
  return new api.Conversation({
    id: String(chat.id),
    type: thread ? TYPE_CHAT_TOPIC : TYPE_DM,
    participants,
    participantLastReadTime: Object.fromEntries(
      membersOf(db, chat.id).map((member) => [member.userId, readTimeOf(member, last)]),
    ),
    lastMessage: last && toMessage(viewer, last, thread),
    conversationThumbnails: thread
      ? toThumbnails(url(thread.item.photos[0] ?? ''), bundleOf(thread).length > 0 ? KIND_BUNDLE : KIND_ITEM)
      : toThumbnails(participants.find(({ id }) => id !== userId)?.photoUrl ?? '', KIND_USER),
    createTime: toMs(chat.created),
    updateTime: toMs(last?.created ?? chat.created),
  })
}
