/*
 * Lays out an open conversation: a one-time notice, the message list and the composer, all reading
 * the same conversation entry. The composer starts a conversation or adds to an existing one,
 * depending on the type of the id. It also supplies a check that looks for the message on the
 * server, so that a send can be confirmed from what is stored there.
 */
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import {
  getDirectMessageConversation,
  listMessages,
  sendMessage,
  startConversation,
} from '@/core/api/endpoints/conversation'
import { doNothing } from '@/core/api/errorHandlers'
import { useShowToastAndLogOnError } from '@/core/api/toastOnError'
import { isMessageFrom } from '@/core/chat/conversationUtil'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { Banner, colors, Divider, Icon, spacings } from '@/design'
import { api } from '@/schema/api'
import { chat_message_send } from '../chatEvents'
import { useUserName } from '../state/chatHooks'
import { useConversation, useConversationContext, useGetOtherParticipantUserId } from '../state/conversationHooks'
import { conversationSlice } from '../state/conversationSlice'
import { Composer, type MessageContent } from '../thread/Composer'
import { MessageList } from '../thread/MessageList'
import { type ComposerSlot, ThreadLayout } from '../thread/ThreadLayout'
import { EmptyThread } from '../thread/ThreadStates'
import { useSendMessage } from '../thread/useSendMessage'
import { getDirectMessagesBannerAlreadyShown, updateDirectMessagesBannerAlreadyShown } from './bannerPreferences'
import { ConversationMessage } from './ConversationMessage'

/**
 * The notice waits for an existing conversation with at least one message, so it never appears
 * over the empty state.
 */
export function ConversationScreenContents() {
  const { id } = useConversationContext()
  const hasMessages = useConversation((entry) => !!entry.messages?.length)
  return (
    <ThreadLayout
      top={
        <>
          <Divider />
          {id.type === 'conversation' && hasMessages && <ConversationNoticeBanner conversationId={id.value} />}
        </>
      }
      messages={<Messages />}
      isPosting={useConversation((entry) => entry.screenState === 'POSTING') ?? false}
      renderComposer={(slot) => <ConversationMessageForm {...slot} />}
    />
  )
}

function ConversationNoticeBanner({ conversationId }: { conversationId: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  // Starts hidden, so the banner doesn't flash up while storage is being read.
  const [isShown, setIsShown] = useState(false)

  useEffect(() => {
    // The comparison with false is strict because a failed read has no payload: undefined keeps
    // the banner hidden, where a plain negation would show it.
    dispatch(getDirectMessagesBannerAlreadyShown({ conversationId })).then(({ payload }) =>
      setIsShown(payload === false),
    )
  }, [dispatch, conversationId])

  function close() {
    // Hides at once and doesn't wait for the write to storage.
    setIsShown(false)
    dispatch(updateDirectMessagesBannerAlreadyShown({ conversationId }))
  }

  if (!isShown) return null
  return (
    <Banner
      start={<Icon kind="warning_outline_24" color={colors.primary} />}
      title={t('conversation:notice-banner.title')}
      body={t('conversation:notice-banner.body')}
      onClose={close}
    />
  )
}

function Messages() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const showToastAndLogOnError = useShowToastAndLogOnError()
  const { id } = useConversationContext()
  const name = useUserName(useGetOtherParticipantUserId()) ?? ''
  const pageToken = useConversation((entry) => entry.nextPageToken)

  // With a page token this loads older messages; without one it asks for the newest.
  const load = (query: { pageToken?: string; isManualRefresh?: boolean }) =>
    dispatch(listMessages({ conversationId: id.value, ...query }), showToastAndLogOnError())

  // onLoadOlder relies on hasOlder: with no token left, the same call would fetch the newest page
  // again. Pull to refresh is left out for a new conversation, which has nothing to list yet.
  return (
    <MessageList
      messages={useConversation((entry) => entry.messages)}
      screenState={useConversation((entry) => entry.screenState)}
      hasOlder={!!pageToken}
      hasPagingFailed={useConversation((entry) => entry.hasPagingFailed) ?? false}
      align="top"
      Row={ConversationMessage}
      rowStyle={styles.message}
      empty={<EmptyThread headline={t('conversation:empty.headline')} body={t('conversation:empty.body', { name })} />}
      onLoadOlder={() => load({ pageToken })}
      onRefresh={id.type === 'conversation' ? () => load({ isManualRefresh: true }) : undefined}
    />
  )
}

function ConversationMessageForm(slot: ComposerSlot) {
  const dispatch = useAppDispatch()
  const { id, chatSource } = useConversationContext()
  const currentUserId = useAppSelector(selectCurrentUserID)
  const userId = useGetOtherParticipantUserId() ?? ''

  // send keeps the list from the render it was created in, so messages that arrive during a send
  // still count as new to its check.
  const held = useConversation((entry) => entry.messages) ?? []
  const post = useSendMessage()

  /** The newest messages, or the first one of a conversation that didn't exist before. */
  async function loadMessages() {
    if (id.type === 'conversation') {
      const outcome = await dispatch(listMessages({ conversationId: id.value }), doNothing)
      // A failed load gives an empty list, so the check finds nothing and doesn't take the message
      // as sent.
      return listMessages.fulfilled.match(outcome) ? outcome.payload.messages : []
    }
    // A new conversation is looked up by its other participant, and only its last message comes
    // back. That may be undefined, which the check below allows for.
    const created = getDirectMessageConversation({ otherParticipantUserId: userId, id: id.value })
    const outcome = await dispatch(created, doNothing)
    return getDirectMessageConversation.fulfilled.match(outcome) ? [outcome.payload.conversation?.lastMessage] : []
  }

  async function send({ text, sticker }: MessageContent) {
    // A sticker takes the place of the text; the two are not sent together.
    const content = sticker ? { attachments: [new api.Attachment({ sticker })] } : { text }
    // The request takes numeric ids, so '1001' becomes 1001.
    const participants = [currentUserId, userId].map(Number)
    const operation =
      id.type === 'new'
        ? startConversation({ id: id.value, participants, message: new api.Message(content) })
        : sendMessage({ message: new api.Message({ conversationId: id.value, ...content }) })
    // Separates this message from an earlier one with the same content. If the newest held message
    // has createTime 500, one at 499 is too old, and one at 500 passes if its id isn't held. Equal
    // times are let in because two messages can share one. The time test also rules out older
    // messages that were never loaded. With nothing held the limit is 0. The id here is the
    // message's, not the conversation's.
    const isNew = ({ id, createTime }: api.Message) =>
      createTime >= (held[0]?.createTime ?? 0) && !held.some((message) => message.id === id)
    // Stickers are matched by id and text by exact equality. Inside the callback, held is an
    // attachment and not the list above.
    const holds = (message: api.Message) =>
      sticker ? message.attachments.some((held) => held.sticker?.id === sticker.id) : message.text === text
    // All conditions must hold for one and the same message: new, from the current user, and with
    // this content. Without the sender test, the other person writing the same words would count
    // as a success.
    const isSent = await post(operation, async () =>
      (await loadMessages()).some(
        (message) => message && isNew(message) && isMessageFrom(message, currentUserId) && holds(message),
      ),
    )
    if (!isSent) return false
    // When a sticker is sent without text, the draft being typed is kept.
    if (text) dispatch(conversationSlice.actions.clearSentMessage({ id: id.value, message: text }))
    // Tracked only after a confirmed send, for new and existing conversations alike.
    dispatch(chat_message_send.trackThunk({ type: 'conversation', userId, chatSource }))
    return true
  }

  return (
    <Composer
      {...slot}
      draft={useConversation((entry) => entry.message) ?? ''}
      isIdle={useConversation((entry) => entry.screenState === 'IDLE') ?? false}
      onChangeDraft={(message) => dispatch(conversationSlice.actions.setMessage({ id: id.value, message }))}
      onSend={send}
    />
  )
}

/**
 * Neighbouring rows each add half, and since margins don't collapse in React Native, the gap
 * between two messages is a full spacings.small.
 */
const styles = StyleSheet.create({
  message: { marginVertical: spacings.small / 2 },
})
