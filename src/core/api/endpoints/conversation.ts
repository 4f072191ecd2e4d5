/*
 * Starts, lists, reads, archives and reports conversations and their messages. Callers pass plain
 * fields, and each call builds its request message from them, so fields meant only for the
 * reducers stay out of the body. The reads are POSTs sent through `query` and may be repeated; the
 * writes aren't marked so.
 */
import { api } from '@/schema/api'
import { endpoint, post, query } from '../endpoint'
import { newestSeen, type Seen } from './chat'

type Id = { conversationId: string }
/** Not sent: the key under which the app holds a conversation that it doesn't know to exist. */
type HeldAs = { id: string }

interface MessagesQuery extends Id {
  pageToken?: string
  /** Not sent: read by the reducers. */
  isManualRefresh?: boolean
}

export const getConversations = endpoint({
  type: 'api/conversation/getConversations',
  // Both fields are optional, so a call with `{}` asks without a filter and without a page token.
  request: ({ typeFilter, pageToken }: { typeFilter?: api.ChatFilter; pageToken?: string }) =>
    query('/v1/conversations/list', new api.ListConversationsRequest({ typeFilter, pageToken })),
  response: () => api.ListConversationsResponse,
})

export const startConversation = endpoint({
  type: 'api/conversation/startConversation',
  // `id` is dropped here but stays in `meta.arg`, where a reducer can match the answer to the
  // conversation the app already holds under that key.
  request: ({ participants, message }: HeldAs & { participants: number[]; message: api.Message }) =>
    post('/v1/conversations/start', new api.StartConversationRequest({ participants, message })),
  response: () => api.StartConversationResponse,
})

export const listMessages = endpoint({
  type: 'api/conversation/listMessages',
  // `isManualRefresh` is left out on purpose: picking the fields by name keeps it from being sent.
  request: ({ conversationId, pageToken }: MessagesQuery) =>
    query('/v1/conversations/list_messages', new api.ListMessagesRequest({ conversationId, pageToken })),
  response: () => api.ListMessagesResponse,
})

export const sendMessage = endpoint({
  type: 'api/conversation/sendMessage',
  // No separate conversation id is taken, so `message` itself has to tell where it belongs.
  request: ({ message }: { message: api.Message }) =>
    post('/v1/conversations/send_message', new api.SendMessageRequest({ message })),
  response: () => api.SendMessageResponse,
})

export const getDirectMessageConversation = endpoint({
  type: 'api/conversation/getDirectMessageConversation',
  // The id comes as text and the request takes a number: '8' is sent as 8. `id` is optional here,
  // unlike in `startConversation`, and isn't sent either.
  request: ({ otherParticipantUserId }: Partial<HeldAs> & { otherParticipantUserId: string }) =>
    query(
      '/v1/conversations/get_direct_message_conversation',
      new api.GetDirectMessageConversationRequest({ userId: Number(otherParticipantUserId) }),
    ),
  response: () => api.GetDirectMessageConversationResponse,
})

export const getConversation = endpoint({
  type: 'api/conversation/getConversation',
  request: ({ conversationId }: Id) =>
    query('/v1/conversations/get_conversation', new api.GetConversationRequest({ conversationId })),
  response: () => api.GetConversationResponse,
})

export const archiveConversation = endpoint({
  type: 'api/conversation/archiveConversation',
  // The body names only the conversation. `newestMessageId` goes to `shown`, by the same rule as
  // for chats, so that a conversation with a newer message isn't archived.
  request: ({ conversationId }: Id & Seen) =>
    post('/v1/conversations/archive', new api.ArchiveConversationRequest({ conversationId })),
  shown: newestSeen,
  response: () => api.ArchiveConversationResponse,
})

export const reportConversationMessage = endpoint({
  type: 'api/conversation/reportConversationMessage',
  request: ({ conversationId, messageId }: Id & { messageId: string }) =>
    post('/v1/conversations/report', new api.ReportRequest({ conversationId, messageId })),
  response: () => api.ReportResponse,
})
