import { api } from '../../src/schema/api.ts'
import { paginate } from '../frame/paging.ts'
import { badInput, notFound } from '../frame/refusal.ts'
import { type Call, routeWithBody } from '../frame/routing.ts'
import { fileReport } from '../support/reports.ts'
import { getUser } from '../users/users.ts'
import { archiveChat, directChat, findChat, findDirectChat, markRead, messagesOf, postMessage } from './chats.ts'
import { toConversation, toMessage } from './conversationMessages.ts'
import {
  type InboxFilter,
  inboxOf,
  latestFirst,
  requireNewestSeen,
  requireRightToWrite,
  stickerMessage,
  textMessage,
} from './threads.ts'

const FILTERS: Partial<Record<api.ChatFilter, InboxFilter>> = {
  [api.ChatFilter.TYPE_BUYING]: 'buying',
  [api.ChatFilter.TYPE_SELLING]: 'selling',
  [api.ChatFilter.TYPE_UNREAD]: 'unread',
  [api.ChatFilter.TYPE_DM]: 'direct',
}

const noConversation = () => notFound('We couldn’t find this conversation.')

/** Other people's threads look like none at all. */
function ownThread({ db, requireUser }: Call, conversationId: string | undefined) {
  const userId = requireUser()
  const chat = findChat(db, conversationId ?? '')
  if (chat?.itemId !== null || (chat.hostId !== userId && chat.guestId !== userId)) throw noConversation()
  return { userId, chat, other: getUser(db, chat.hostId === userId ? chat.guestId : chat.hostId) }
}

function messageOf(senderId: number, message: api.Message | null) {
  const sticker = message?.attachments.find((attachment) => attachment.sticker)?.sticker
  return sticker ? stickerMessage(senderId, sticker.id) : textMessage(senderId, message?.text ?? '')
}

export const conversationRoutes = [
  routeWithBody(
    'POST /v1/conversations/list',
    api.ListConversationsRequest,
    api.ListConversationsResponse,
    (call, request) => {
      const { db, userId } = call
      if (userId === undefined) return {}
      const { rows, next } = paginate(db, {
        list: 'conversations',
        token: request.pageToken,
        filter: FILTERS[request.typeFilter] ?? 'all',
        rows: (filter) => inboxOf(db, userId, filter),
        keyOf: latestFirst,
      })
      return { conversations: rows.map((chat) => toConversation(call, userId, chat)), nextPageToken: next }
    },
  ),

  routeWithBody(
    'POST /v1/conversations/start',
    api.StartConversationRequest,
    api.StartConversationResponse,
    (call, request) => {
      const userId = call.requireUser()
      const [otherId, ...more] = request.participants.filter((id) => id !== userId)
      if (otherId === undefined || more.length > 0)
        throw badInput('A conversation is between you and one other person.')
      requireRightToWrite(call, userId, getUser(call.db, otherId))
      const chat = directChat(call.db, userId, otherId)
      postMessage(call.db, chat.id, messageOf(userId, request.message))
      return { conversation: toConversation(call, userId, chat) }
    },
  ),

  routeWithBody(
    'POST /v1/conversations/list_messages',
    api.ListMessagesRequest,
    api.ListMessagesResponse,
    (call, request) => {
      const { userId, chat } = ownThread(call, request.conversationId)
      const { rows, next } = paginate(call.db, {
        list: `conversation ${chat.id}`,
        token: request.pageToken,
        filter: null,
        rows: () => messagesOf(call.db, chat.id),
        keyOf: ({ id }) => [-id],
      })
      if (!request.pageToken) markRead(call.db, chat.id, userId)
      return { messages: rows.map((row) => toMessage(call, row)), nextPageToken: next }
    },
  ),

  routeWithBody(
    'POST /v1/conversations/send_message',
    api.SendMessageRequest,
    api.SendMessageResponse,
    (call, { message }) => {
      const { userId, chat, other } = ownThread(call, message?.conversationId)
      requireRightToWrite(call, userId, other)
      return { message: toMessage(call, postMessage(call.db, chat.id, messageOf(userId, message))) }
    },
  ),

  routeWithBody(
    'POST /v1/conversations/get_direct_message_conversation',
    api.GetDirectMessageConversationRequest,
    api.GetDirectMessageConversationResponse,
    (call, request) => {
      const userId = call.requireUser()
      const chat = findDirectChat(call.db, userId, request.userId)
      if (!chat) throw noConversation()
      return { conversation: toConversation(call, userId, chat) }
    },
  ),

  routeWithBody(
    'POST /v1/conversations/get_conversation',
    api.GetConversationRequest,
    api.GetConversationResponse,
    (call, request) => {
      const { userId, chat } = ownThread(call, request.conversationId)
      return { conversation: toConversation(call, userId, chat) }
    },
  ),

  routeWithBody(
    'POST /v1/conversations/archive',
    api.ArchiveConversationRequest,
    api.ArchiveConversationResponse,
    (call, request) => {
      const { userId, chat } = ownThread(call, request.conversationId)
      requireNewestSeen(call, chat.id)
      archiveChat(call.db, chat.id, userId)
      return { conversationId: String(chat.id) }
    },
  ),

  routeWithBody(
    'POST /v1/conversations/report',
    api.ReportRequest,
    api.ReportResponse,
    (call, { conversationId, messageId }) => {
      const { userId, chat } = ownThread(call, conversationId)
      const message = messagesOf(call.db, chat.id).find(({ id }) => String(id) === messageId)
      if (!message) throw notFound('We couldn’t find this message.')
      const typeId = api.ContactRequest.TypeId.REPORT_CHAT_1
      fileReport(call.db, { userId, typeId, itemId: '', commentId: messageId, text: message.text })
      return { conversationId, messageId }
    },
  ),
]
