import { type ActionReducerMapBuilder, isPending } from '@reduxjs/toolkit'
import { archiveChats, getChatUnread } from '@/core/api/endpoints/chat'
import { archiveConversation } from '@/core/api/endpoints/conversation'
import { isLatest } from '@/core/store/isLatest'
import { emptyPagedList, type PagedList } from '@/core/store/pagedList'

/** The state of both lists of the inbox: item chats, or conversations of every kind. */
export type InboxList<Row, Filter> = {
  list: PagedList<Row>
  activeFilter: Filter
  /** The number of archive requests that are under way. */
  archiving: number
  /** The number of threads with an unread message, under every filter. */
  numUnread?: number
  unreadRequestId?: string
}

type AnyInboxList = InboxList<unknown, unknown>

export const emptyInboxList = <Row, Filter>(activeFilter: Filter): InboxList<Row, Filter> => ({
  list: emptyPagedList(),
  activeFilter,
  archiving: 0,
})

/** The new list awaits no request, so what is still under way for the old filter changes nothing. */
export function changeFilter<Filter>(state: InboxList<unknown, Filter>, filter: Filter) {
  if (filter === state.activeFilter) return
  state.activeFilter = filter
  state.list = emptyPagedList()
}

/** Call it after the slice's own cases. */
export function followUnreadAndArchiving<State extends AnyInboxList>(builder: ActionReducerMapBuilder<State>) {
  const endArchiving = (state: { archiving: number }) => {
    state.archiving = Math.max(0, state.archiving - 1)
  }
  builder
    .addCase(getChatUnread.pending, (state, { meta }) => {
      state.unreadRequestId = meta.requestId
    })
    .addCase(getChatUnread.fulfilled, (state, action) => {
      if (isLatest(state.unreadRequestId, action)) state.numUnread = action.payload.numUnread
    })
    .addMatcher(isPending(archiveChats, archiveConversation), (state) => {
      state.archiving += 1
    })
    .addMatcher(archiveChats.settled, endArchiving)
    .addMatcher(archiveConversation.settled, endArchiving)
}
