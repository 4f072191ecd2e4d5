import { useLayoutEffect } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import { doNothing } from '@/core/api/errorHandlers'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { ActionChip, spacings } from '@/design'
import { api, type Fields } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { chatGetChatMessages, chatPostChatMessage } from '../chatOperations'
import { ChatOpenContext, getChatOpenContextFromChatSource, useChat, useChatContext } from '../state/chatHooks'
import { chatSlice } from '../state/chatSlice'
import { Composer, type MessageContent } from '../thread/Composer'
import type { ComposerSlot } from '../thread/ThreadLayout'
import { useSendMessage } from '../thread/useSendMessage'

export function ChatMessageForm(slot: ComposerSlot) {
  const dispatch = useAppDispatch()
  const { chatId, prefilledMessage } = useChatContext()
  const post = usePostMessage()

  useLayoutEffect(() => {
    if (prefilledMessage) dispatch(chatSlice.actions.prefillMessage({ chatId, message: prefilledMessage }))
  }, [dispatch, chatId, prefilledMessage])

  async function send({ text, sticker }: MessageContent) {
    if (sticker) {
      // A sticker is sent by its id, and shown by its picture.
      return post({ type: api.ChatMessageRequest.MessageType.STICKER, message: sticker.id }, sticker.imageURL)
    }
    const isSent = await post({ message: text })
    if (isSent) dispatch(chatSlice.actions.clearSentMessage({ chatId, message: text }))
    return isSent
  }

  return (
    <Composer
      {...slot}
      draft={useChat((chat) => chat.message) ?? ''}
      isClosed={useIsItemInactive()}
      isIdle={useChat((chat) => chat.screenState === 'IDLE') ?? false}
      onChangeDraft={(message) => dispatch(chatSlice.actions.setMessage({ chatId, message }))}
      onSend={send}
    />
  )
}

export function QuickAnswers() {
  const { chatSource } = useChatContext()
  const answers = useChat((chat) => chat.quickAnswers)
  const isPosting = useChat((chat) => chat.screenState === 'POSTING')
  const post = usePostMessage()
  const { isBusy, run } = useBusyAction()
  if (!answers?.length) return null

  const suggestsFirst = getChatOpenContextFromChatSource(chatSource) !== ChatOpenContext.NORMAL
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="always"
      style={styles.answers}
      contentContainerStyle={styles.chips}
    >
      {answers.map((message, position) => (
        <ActionChip
          key={message}
          chipKind="button"
          design={{ kind: 'labelOnly', label: message }}
          selected={suggestsFirst && position === 0}
          disabled={isBusy || isPosting}
          onPress={() => run(() => post({ message }))}
        />
      ))}
    </ScrollView>
  )
}

function usePostMessage() {
  const dispatch = useAppDispatch()
  const sendMessage = useSendMessage()
  const { itemId, guestId, itemDetailStateId, chatSource } = useChatContext()
  const newestId = useChat((chat) => chat.messages?.[0]?.id) ?? 0

  return (content: Pick<Fields<api.ChatMessageRequest>, 'type' | 'message'>, arrivesAs = content.message) => {
    async function hasArrived() {
      const outcome = await dispatch(chatGetChatMessages({ itemId, guestId }), doNothing)
      if (!chatGetChatMessages.fulfilled.match(outcome)) return false
      return outcome.payload.messages.some(({ id, self, message }) => id > newestId && self && message === arrivesAs)
    }
    const data = { itemId, guestId, ...content }
    return sendMessage(chatPostChatMessage({ data, itemDetailStateId, chatSource }), hasArrived)
  }
}

/** Off the market, unless that is only for its authentication. */
function useIsItemInactive() {
  const { itemId } = useChatContext()
  const { STOP, CANCEL, ADMIN_CANCEL } = api.Item.Status
  const { PENDING_REVIEW, NEED_MORE_INFO, WAIT_INFO } = api.AuthenticItemStatus.Status
  const status = useChat((chat) => chat.item?.status)
  const review = useAppSelector((state) => state.entity.itemDetails[itemId]?.AuthenticItemStatus?.status)
  const isInReview = review === PENDING_REVIEW || review === NEED_MORE_INFO || review === WAIT_INFO
  return (status === STOP || status === CANCEL || status === ADMIN_CANCEL) && !isInReview
}

const styles = StyleSheet.create({
  answers: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: spacings.tiny, paddingHorizontal: spacings.xSmall, paddingVertical: spacings.xxSmall },
})
