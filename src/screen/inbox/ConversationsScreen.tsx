import { useTranslation } from 'react-i18next'
import { getConversations } from '@/core/api/endpoints/conversation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { api } from '@/schema/api'
import { useArchiveConversation } from '@/screen/chat/state/conversationHooks'
import { conversationsSlice } from './conversationsSlice'
import { InboxListView } from './InboxListView'
import { ConversationItem } from './rows/ConversationItem'
import { useArchiveChat, useInboxList } from './useInboxList'

const { ChatFilter } = api

const FILTERS = [
  ['all', ChatFilter.TYPE_UNSPECIFIED],
  ['chat', ChatFilter.TYPE_DM],
  ['buying', ChatFilter.TYPE_BUYING],
  ['selling', ChatFilter.TYPE_SELLING],
  ['unread', ChatFilter.TYPE_UNREAD],
] as const

export function ConversationsScreen() {
  const { t } = useTranslation()
  const archiveChat = useArchiveChat()
  const archiveConversation = useArchiveConversation()
  const inbox = useInboxList({
    select: (state) => state.conversations,
    routeFilter: useAppRouteParams('Conversations')?.filter ?? ChatFilter.TYPE_UNSPECIFIED,
    changeActiveFilter: conversationsSlice.actions.changeActiveFilter,
    load: (typeFilter, pageToken) => getConversations({ typeFilter, pageToken }),
  })

  function archive({ id, type, lastMessage }: api.Conversation) {
    if (type === api.Conversation.Type.TYPE_CHAT_TOPIC) return archiveChat(Number(id), lastMessage?.id)
    return type === api.Conversation.Type.TYPE_DM ? archiveConversation(id, lastMessage?.id) : undefined
  }

  return (
    <InboxListView
      inbox={inbox}
      filters={FILTERS.map(([name, value]) => ({ value, label: t(`conversations:filter-menu.${name}`) }))}
      everything={ChatFilter.TYPE_UNSPECIFIED}
      renderRow={(conversation, actions) => <ConversationItem conversation={conversation} {...actions} />}
      onArchive={archive}
    />
  )
}
