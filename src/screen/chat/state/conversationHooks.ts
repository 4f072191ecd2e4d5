/*
 * Hooks that tie a conversation screen to its entry in the store. One works out from the route
 * which key the entry stands under, and others build on it to select from that entry or find the
 * other participant; archiving stands apart and takes its ids from the caller.
 */
import { useTranslation } from 'react-i18next'
import { archiveConversation } from '@/core/api/endpoints/conversation'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { getOtherParticipantUser } from '@/core/chat/conversationUtil'
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { ConversationEntry } from './conversationSlice'

type ConversationKey = { type: 'conversation' | 'new'; value: string }

/** Header and body both read the route, so both follow when the first message has created the conversation. */
export function useConversationContext() {
  const { key, params: args } = useAppRoute('Conversation')
  const conversationId = useAppSelector((state) =>
    args.type === 'existing' ? args.conversation.id : state.conversation.conversations[key]?.conversation?.id,
  )
  // For a new route the value starts as the route's key and turns into the conversation's id once
  // the entry under that key holds a conversation. Readers then move on to the entry that holds
  // the messages and the draft.
  const id: ConversationKey =
    conversationId === undefined ? { type: 'new', value: key } : { type: 'conversation', value: conversationId }
  return { id, args, chatSource: args.chatSource }
}

/** Select as little as will do: the entry changes with every typed key. */
export function useConversation<Value>(select: (entry: ConversationEntry) => Value) {
  const { id } = useConversationContext()
  return useAppSelector((state) => {
    // Until the entry has been opened the result is undefined, and `select` doesn't run.
    const entry = state.conversation.conversations[id.value]
    return entry && select(entry)
  })
}

export function useGetOtherParticipantUserId() {
  const { args } = useConversationContext()
  // The route's params keep their type, so a route opened as 'new' answers from them even after
  // the conversation exists.
  return useAppSelector(({ auth }) =>
    args.type === 'new'
      ? args.otherParticipantUserId
      : getOtherParticipantUser({ conversation: args.conversation, userId: auth.currentUserID })?.id.toString(),
  )
}

export function useArchiveConversation() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()
  return (conversationId: string, newestMessageId: string | undefined) =>
    dispatch(
      archiveConversation({ conversationId, newestMessageId }),
      showToastOnError({ title: t('messages:delete-chat-error.title') }),
    )
}
