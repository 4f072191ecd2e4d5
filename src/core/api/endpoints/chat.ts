/*
 * Opens, reads, writes and archives the chats about an item. A chat is named by its item and its
 * guest together. Some arguments never leave the app: they are there for the reducers or for the
 * comparison with what the screen showed.
 */
import { api } from '@/schema/api'
import { endpoint, get, post } from '../endpoint'

export type Seen = { newestMessageId: number | string | undefined }

/** A chat with a newer message than the screen shows isn't archived. */
export const newestSeen = ({ newestMessageId }: Seen) =>
  newestMessageId === undefined ? undefined : { newestMessageId }

interface ChatKey {
  itemId: string
  guestId: string
}

/**
 * Without `oldestMessageId` the request carries no `pager_id`, so it names no message to page
 * from.
 */
interface MessagesQuery extends ChatKey {
  oldestMessageId?: number
  userPreferredZipCode?: string
  /** Not sent: read by the reducers. */
  isManualRefresh?: boolean
}

export const openChat = endpoint({
  type: 'api/chat/openChat',
  // `recipientId` isn't sent. An empty `context` is, as `context=`; only undefined leaves it out.
  request: ({ itemId, guestId, context }: ChatKey & { context?: string; recipientId: string }) =>
    get('/v1/chat/open', { item_id: itemId, guest_id: guestId, context }),
  response: () => api.ChatOpenResponse,
})

export const getChatMessages = endpoint({
  type: 'api/chat/getChatMessages',
  // An empty zip code is turned into undefined, which keeps `default_zip_code` out of the address.
  // The id becomes text: 12 is sent as `pager_id=12`.
  request: ({ itemId, guestId, oldestMessageId, userPreferredZipCode }: MessagesQuery) =>
    get('/v1/chat/messages', {
      item_id: itemId,
      guest_id: guestId,
      default_zip_code: userPreferredZipCode || undefined,
      pager_id: oldestMessageId?.toString(),
    }),
  response: () => api.ChatMessageResponse,
})

export const postChatMessage = endpoint({
  type: '/api/chat/postChatMessage',
  request: ({ data }: { data: api.ChatMessageRequest }) => post('/v1/chat/send', data),
  response: () => api.ChatMessageResponse,
})

export const archiveChats = endpoint({
  type: '/api/chat/archiveChats',
  // `newestMessageId` reaches the route through `shown` and not in the body.
  request: ({ data }: { data: api.ArchiveChatsRequest } & Seen) => post('/v1/chat/archive', data),
  shown: newestSeen,
  response: () => api.Empty,
})

export const getChatUnread = endpoint({
  type: 'api/chat/getChatUnread',
  request: () => get('/v1/chat/unread'),
  response: () => api.GetChatUnreadResponse,
})
