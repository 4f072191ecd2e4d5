import { useTranslation } from 'react-i18next'
import { getInboxTopics } from '@/core/api/endpoints/inbox'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { InboxListView } from './InboxListView'
import { type MessagesFilter, messagesSlice } from './messagesSlice'
import { MessageItem } from './rows/MessageItem'
import { useArchiveChat, useInboxList } from './useInboxList'

const FILTERS: (MessagesFilter | null)[] = [null, 'buying', 'selling', 'unread']

export function MessagesScreen() {
  const { t } = useTranslation()
  const archiveChat = useArchiveChat()
  const inbox = useInboxList({
    select: (state) => state.messages,
    routeFilter: useAppRouteParams('Messages')?.filter ?? null,
    changeActiveFilter: messagesSlice.actions.changeActiveFilter,
    // A further page needs no filter: its id holds it.
    load: (filter, nextPageId) => getInboxTopics(nextPageId ? { nextPageId } : { filter }),
  })

  return (
    <InboxListView
      inbox={inbox}
      filters={FILTERS.map((value) => ({ value, label: t(`messages:filter-menu.${value ?? 'all'}`) }))}
      everything={null}
      renderRow={(chatTopic, actions) => <MessageItem chatTopic={chatTopic} {...actions} />}
      onArchive={({ id, latestMessage }) => archiveChat(id, latestMessage?.id)}
    />
  )
}
