import { createSlice } from '@reduxjs/toolkit'
import { getChatUnread } from '@/core/api/endpoints/chat'
import { createAppSelector } from '@/core/store/createAppSelector'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'

export type MessagesScreenState = 'MOUNTED' | 'INITIALIZING' | 'IDLE' | 'REFRESHING' | 'PAGING' | 'DELETING' | 'ERRORED'
export type MessagesFilter = 'buying' | 'selling' | 'unread'

type MessagesState = {
  topics?: api.ChatTopic[]
  screenState: MessagesScreenState
  nextPageId?: string
  activeFilter: MessagesFilter | null
  /** The number of unread item chats. */
  numUnread?: number
}

const initialState: MessagesState = { screenState: 'MOUNTED', activeFilter: null }

export const messagesSlice = createSlice({
  name: 'messages',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder.addCase(getChatUnread.fulfilled, (state, { payload }) => {
      state.numUnread = payload.numUnread
    })
  },
})

export const makeSelectTopics = () => (state: AppState) => state.messages.topics
export const makeSelectMessagesScreenState = () => (state: AppState) => state.messages.screenState
export const makeSelectMessagesNextPageId = () => (state: AppState) => state.messages.nextPageId
export const makeSelectMessagesActiveFilter = () => (state: AppState) => state.messages.activeFilter

export const makeSelectIsMessagesScreenInState = () =>
  createAppSelector(
    'makeSelectIsMessagesScreenInState',
    [makeSelectMessagesScreenState(), (_: AppState, { states }: { states: MessagesScreenState[] }) => states],
    (screenState, states) => states.includes(screenState),
  )
