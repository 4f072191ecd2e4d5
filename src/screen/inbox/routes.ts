import type { NestedScreen } from '@/core/navigation/routes'
import type { api } from '@/schema/api'
import type { MessagesFilter } from './messagesSlice'

declare module '@/core/navigation/routes' {
  interface Routes {
    Inbox: NestedScreen<'Notifications' | 'Messages' | 'Conversations'> | undefined
    Notifications: undefined
    Messages: { filter?: MessagesFilter | null } | undefined
    Conversations: { filter?: api.ChatFilter } | undefined
  }
}
