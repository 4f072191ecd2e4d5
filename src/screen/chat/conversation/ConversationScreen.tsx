/*
 * Runs a conversation from opening to display: it opens the state entry, starts the loads and
 * picks what to show from the entry's screen state. Conversation draws one of three faces, while
 * ConversationScreenBindings draws nothing and holds the effects that fill the state. Keeping them
 * apart lets a retry restart the loading without remounting the screen around it.
 */
import { useEffect, useLayoutEffect, useMemo, useState } from 'react'
import { listMessages } from '@/core/api/endpoints/conversation'
import { getIsUserBlocked } from '@/core/api/endpoints/user'
import { doNothing } from '@/core/api/errorHandlers'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { LoadingStateOverlay } from '@/design'
import { fetchUserProfile } from '@/screen/public-profile/profileOperations'
import { chat_view } from '../chatEvents'
import { useConversation, useConversationContext, useGetOtherParticipantUserId } from '../state/conversationHooks'
import { conversationSlice } from '../state/conversationSlice'
import { faceOfThread } from '../state/thread'
import { ErrorChatScreen } from '../thread/ThreadStates'
import { useThreadBindings } from '../thread/useThreadBindings'
import { ConversationScreenContents } from './ConversationScreenContents'

export function ConversationScreen() {
  const userId = useAppSelector(selectCurrentUserID)
  // The key remounts everything when another user signs in, so no local state passes between
  // accounts.
  return userId === undefined ? null : <Conversation key={userId} />
}

function Conversation() {
  const dispatch = useAppDispatch()
  const { chatSource } = useConversationContext()
  const userId = useGetOtherParticipantUserId()
  const [retries, setRetries] = useState(0)
  // There may be no entry before the first open, which counts as loading.
  const face = useConversation((entry) => faceOfThread(entry.screenState)) ?? 'loading'
  const error = useConversation((entry) => entry.error)

  useEffect(() => {
    // Lives here and not in the bindings, so a retry doesn't record another view.
    if (userId) dispatch(chat_view.trackThunk({ type: 'conversation', userId, chatSource }))
  }, [dispatch, userId, chatSource])

  // Raising retries changes the key, which remounts the bindings and runs their effects again:
  // open, profile, block state and newest messages.
  return (
    <>
      <ConversationScreenBindings key={retries} />
      {face === 'loading' && <LoadingStateOverlay />}
      {face === 'failed' && <ErrorChatScreen error={error} onRetry={() => setRetries(retries + 1)} />}
      {face === 'contents' && <ConversationScreenContents />}
    </>
  )
}

function ConversationScreenBindings() {
  const dispatch = useAppDispatch()
  const { id, args } = useConversationContext()
  const userId = useGetOtherParticipantUserId()
  const isStale = useConversation((entry) => entry.messagesAreStale) ?? false
  const conversationId = id.type === 'conversation' ? id.value : undefined

  // A layout effect runs before paint and ahead of ordinary effects, so the entry is opened early.
  useLayoutEffect(() => {
    dispatch(conversationSlice.actions.open({ id: id.value, args }))
  }, [dispatch, id.value, args])

  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      // Without a participant there is nobody to look up; the effect runs again once the id
      // arrives.
      if (!userId) return
      dispatchWAC(fetchUserProfile({ userId, includeCancelStats: false }), doNothing)
      dispatchWAC(getIsUserBlocked({ userId }), doNothing)
    },
    [userId],
  )

  // A new conversation can't be listed yet, so it gets no loader. The memo keeps the function the
  // same between renders until the conversation id changes.
  const loadNewest = useMemo(
    () => (conversationId ? () => listMessages({ conversationId }) : undefined),
    [conversationId],
  )
  useThreadBindings(loadNewest, isStale)
  return null
}
