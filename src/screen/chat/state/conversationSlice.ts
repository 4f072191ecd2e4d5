/*
 * Keeps the threads of direct conversations: their messages, drafts, page tokens and screen
 * states. The screen opens an entry first, since nearly all the handlers skip an id that has none.
 * Loads then merge their answers into the entry, and sends put it into POSTING until they settle.
 * A new conversation begins under its route's key and gets a second entry under its own id as soon
 * as an answer brings the conversation.
 */
import { createSlice, current, type PayloadAction } from '@reduxjs/toolkit'
import {
  getDirectMessageConversation,
  listMessages,
  sendMessage,
  startConversation,
} from '@/core/api/endpoints/conversation'
import type { api } from '@/schema/api'
import type { ConversationParams } from '../routes'
import { busyStateOf, draftAfterSending, join, mergeMessages, type ThreadState } from './thread'

export type ConversationEntry = ThreadState<api.Message> & {
  conversation?: api.Conversation
  /** Empty or absent when no older messages are left. */
  nextPageToken?: string
}

/** By the conversation's id; one that doesn't exist yet stands under the key of its route. */
type ConversationState = { conversations: Record<string, ConversationEntry> }

const initialState: ConversationState = { conversations: {} }

/**
 * A load may end while a message is still being sent. POSTING then stays, and the send's own
 * outcome ends it.
 */
function endLoad(entry: ConversationEntry) {
  if (entry.screenState !== 'POSTING') entry.screenState = 'IDLE'
}

function setScreenState(entry: ConversationEntry | undefined, screenState: 'IDLE' | 'POSTING') {
  if (entry) entry.screenState = screenState
}

/** The entry under the route's key goes on pointing to the conversation, and the draft moves over. */
function becomeExisting({ conversations }: ConversationState, key: string, conversation: api.Conversation) {
  // Read before the entry under the key is overwritten below, or the draft would be lost.
  const message = conversations[key]?.message
  const messages = conversation.lastMessage ? [conversation.lastMessage] : []
  // What remains here is only a pointer. Messages and draft live under the conversation's id from
  // now on.
  conversations[key] = { screenState: 'IDLE', conversation }
  conversations[conversation.id] = { screenState: 'IDLE', conversation, messages, message }
}

export const conversationSlice = createSlice({
  name: 'conversation',
  initialState,
  reducers: {
    open({ conversations }, { payload: { id, args } }: PayloadAction<{ id: string; args: ConversationParams }>) {
      // Opening an id again changes nothing, so messages and draft survive a return to the screen.
      // Only an existing conversation starts as INITIALIZING; a new one has nothing to load.
      conversations[id] ??=
        args.type === 'existing'
          ? { screenState: 'INITIALIZING', conversation: args.conversation }
          : { screenState: 'IDLE' }
    },
    setMessage({ conversations }, { payload: { id, message } }: PayloadAction<{ id: string; message: string }>) {
      const entry = conversations[id]
      if (entry) entry.message = message
    },
    clearSentMessage({ conversations }, { payload: { id, message } }: PayloadAction<{ id: string; message: string }>) {
      // The first message has taken the draft along to the conversation that it created.
      const entry = conversations[conversations[id]?.conversation?.id ?? id]
      // With 'Hello you' in the field and 'Hello' sent, ' you' stays.
      if (entry) entry.message = draftAfterSending(entry.message, message)
    },
  },
  extraReducers(builder) {
    builder
      .addCase(listMessages.pending, ({ conversations }, { meta }) => {
        const { conversationId, pageToken, isManualRefresh } = meta.arg
        const entry = conversations[conversationId]
        if (!entry) return
        entry.hasPagingFailed = false
        // A retry after a failure shows as a first load again. INITIALIZING and POSTING pass both
        // checks unchanged, so a load never hides a send in progress.
        if (entry.screenState === 'ERRORED') entry.screenState = 'INITIALIZING'
        if (entry.screenState === 'IDLE') entry.screenState = busyStateOf({ isPage: !!pageToken, isManualRefresh })
      })
      .addCase(listMessages.fulfilled, ({ conversations }, { meta, payload }) => {
        const { conversationId, pageToken, isManualRefresh } = meta.arg
        const entry = conversations[conversationId]
        if (!entry) return
        endLoad(entry)
        // The token no longer matches when the list has been replaced or this page has already
        // been joined. Joining it anyway could leave a gap or set the token back. The load has
        // still ended, so this comes after endLoad.
        if (pageToken && pageToken !== entry.nextPageToken) return

        // `current` turns Immer's draft into a plain snapshot, so merging works on ordinary
        // objects.
        const held = entry.messages ? current(entry.messages) : []
        // Sorted as a copy, because joining and merging expect the newest first: times 3, 4 become
        // 4, 3.
        const arrived = [...payload.messages].sort((a, b) => b.createTime - a.createTime)
        const { messages, endsWithAnswer } = pageToken
          ? { messages: join(held, arrived), endsWithAnswer: true }
          : mergeMessages(
              entry.messagesAreStale || isManualRefresh ? [] : held,
              arrived,
              ({ createTime }) => createTime,
            )
        entry.messages = messages
        // The token belongs to the oldest message in the list. If the held messages reach further
        // back than the answer, the token they came with still holds.
        if (endsWithAnswer) entry.nextPageToken = payload.nextPageToken
        // An older page says nothing about the newest messages, so it leaves the mark alone.
        if (!pageToken) entry.messagesAreStale = false
      })
      .addCase(listMessages.rejected, ({ conversations }, { meta, payload }) => {
        const entry = conversations[meta.arg.conversationId]
        if (!entry) return
        // With contents on screen a failure only ends the load, and a failed page is marked as
        // such. Without contents the whole thread fails. An aborted request counts as neither.
        if (entry.screenState !== 'INITIALIZING' && entry.screenState !== 'ERRORED') {
          endLoad(entry)
          entry.hasPagingFailed = !!meta.arg.pageToken && !meta.aborted
        } else if (!meta.aborted) {
          entry.screenState = 'ERRORED'
          entry.error = payload
        }
      })

      .addCase(sendMessage.pending, ({ conversations }, { meta }) =>
        setScreenState(conversations[meta.arg.message.conversationId], 'POSTING'),
      )
      .addCase(sendMessage.fulfilled, ({ conversations }, { meta, payload }) => {
        const entry = conversations[meta.arg.message.conversationId]
        if (!entry) return
        entry.screenState = 'IDLE'
        // Shows the message at once, ahead of the next load; `join` drops a held copy with the
        // same id.
        if (payload.message) entry.messages = join([payload.message], entry.messages ? current(entry.messages) : [])
        // What the other side wrote since the last load is missing behind it.
        entry.messagesAreStale = true
      })
      .addCase(sendMessage.rejected, ({ conversations }, { meta }) =>
        setScreenState(conversations[meta.arg.message.conversationId], 'IDLE'),
      )

      .addCase(startConversation.pending, (state, { meta }) =>
        setScreenState(state.conversations[meta.arg.id], 'POSTING'),
      )
      .addCase(startConversation.fulfilled, (state, { meta, payload }) => {
        const entry = state.conversations[meta.arg.id]
        if (!entry) return
        entry.screenState = 'IDLE'
        if (payload.conversation) becomeExisting(state, meta.arg.id, payload.conversation)
      })
      .addCase(startConversation.rejected, (state, { meta }) =>
        setScreenState(state.conversations[meta.arg.id], 'IDLE'),
      )
      .addCase(getDirectMessageConversation.fulfilled, (state, { meta: { arg }, payload }) => {
        // An entry that already has its conversation is left alone, because becomeExisting would
        // reduce its messages to the last one.
        const isStillNew = arg.id !== undefined && !state.conversations[arg.id]?.conversation
        if (arg.id && isStillNew && payload.conversation) becomeExisting(state, arg.id, payload.conversation)
      })
  },
})
