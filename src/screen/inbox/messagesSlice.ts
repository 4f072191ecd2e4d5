import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { archiveChats } from '@/core/api/endpoints/chat'
import { getInboxTopics } from '@/core/api/endpoints/inbox'
import { pageArrived, pageRequested } from '@/core/store/pagedList'
import type { api } from '@/schema/api'
import { changeFilter, emptyInboxList, followUnreadAndArchiving, listFailed } from './inboxList'

export type MessagesFilter = 'buying' | 'selling' | 'unread'

export const messagesSlice = createSlice({
  name: 'messages',
  initialState: emptyInboxList<api.ChatTopic, MessagesFilter | null>(null),
  reducers: {
    changeActiveFilter: (state, { payload }: PayloadAction<{ filter: MessagesFilter | null }>) =>
      changeFilter(state, payload.filter),
  },
  extraReducers(builder) {
    builder
      .addCase(getInboxTopics.pending, (state, action) => pageRequested(state.list, action, action.meta.arg.nextPageId))
      .addCase(getInboxTopics.fulfilled, (state, action) => {
        pageArrived(
          state.list,
          action,
          { rows: action.payload.topics, nextKey: action.payload.nextPage },
          ({ id }) => id,
        )
      })
      .addCase(getInboxTopics.rejected, listFailed)
      .addCase(archiveChats.fulfilled, ({ list }, { meta }) => {
        list.rows = list.rows.filter(({ id }) => !meta.arg.data.ids.includes(id))
      })
    followUnreadAndArchiving(builder)
  },
})
