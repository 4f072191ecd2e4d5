import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { openChat } from '@/core/api/endpoints/chat'
import { ChatContext } from '@/core/item/ChatContext'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { SynchronizedModalsContextProvider } from '@/core/ui/SynchronizedModalsContext'
import { useToast } from '@/core/ui/toast/useToast'
import { LoadingStateOverlay } from '@/design'
import { api } from '@/schema/api'
import { chat_view } from '../chatEvents'
import { chatGetChatMessages } from '../chatOperations'
import {
  getChatOpenContextFromChatSource,
  useChat,
  useChatContext,
  useChatRecipientId,
  useCurrentUserIsSeller,
} from '../state/chatHooks'
import { chatSlice } from '../state/chatSlice'
import { faceOfThread } from '../state/thread'
import { ErrorChatScreen } from '../thread/ThreadStates'
import { useThreadBindings } from '../thread/useThreadBindings'
import { ChatContents } from './ChatContents'
import { ChatModals } from './ChatModals'

export function ChatScreen() {
  const userId = useAppSelector(selectCurrentUserID)
  const chat = useChatContext()
  if (userId === undefined) return null
  return (
    <ChatContext key={userId} value={chat}>
      <Chat />
    </ChatContext>
  )
}

function Chat() {
  const dispatch = useAppDispatch()
  const { itemId, chatSource } = useChatContext()
  const [retries, setRetries] = useState(0)
  const face = useChat((chat) => faceOfThread(chat.screenState)) ?? 'loading'
  const error = useChat((chat) => chat.error)
  const activeModal = useChat((chat) => chat.activeModal) ?? null

  useEffect(() => {
    dispatch(chat_view.trackThunk({ type: 'chat', itemId, chatSource }))
  }, [dispatch, itemId, chatSource])
  useOpenDestination(face === 'contents')
  useSurveyToast()

  return (
    <SynchronizedModalsContextProvider activeModal={activeModal}>
      <ChatScreenBindings key={retries} />
      {face === 'loading' && <LoadingStateOverlay />}
      {face === 'failed' && <ErrorChatScreen error={error} onRetry={() => setRetries(retries + 1)} />}
      {face === 'contents' && <ChatContents />}
      <ChatModals />
    </SynchronizedModalsContextProvider>
  )
}

function ChatScreenBindings() {
  const dispatch = useAppDispatch()
  const { chatId, itemId, guestId, chatSource } = useChatContext()
  const recipientId = useChatRecipientId()
  const refreshRequested = useChat((chat) => chat.openChatRefreshRequested)
  const isStale = useChat((chat) => chat.messagesAreStale) ?? false

  useLayoutEffect(() => {
    dispatch(chatSlice.actions.restart({ chatId }))
  }, [dispatch, chatId])

  // biome-ignore lint/correctness/useExhaustiveDependencies: each request for a refresh opens the chat again
  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      const context = getChatOpenContextFromChatSource(chatSource)
      if (recipientId) dispatchWAC(openChat({ itemId, guestId, recipientId, context }))
    },
    [itemId, guestId, recipientId, chatSource, refreshRequested],
  )

  useThreadBindings(
    useCallback(() => chatGetChatMessages({ itemId, guestId }), [itemId, guestId]),
    isStale,
  )
  return null
}

function useOpenDestination(isShown: boolean) {
  const navigation = useAppNavigation()
  const params = useAppRouteParams('Chat')
  const isSeller = useCurrentUserIsSeller()
  // A link to the open chat brings new parameters, and so may ask once more.
  const handled = useRef<object>(undefined)

  useEffect(() => {
    const { itemId, guestId, itemDetailStateId, onOpenNavigationDestination: destination } = params
    if (!isShown || !destination || handled.current === params) return
    return runAfterNavigation(() => {
      handled.current = params
      if (!navigation.isFocused()) return
      if (destination === 'meetup-survey') {
        navigation.navigate('ChatMeetupCompletionSurveyBottomSheet', { itemId, buyerId: guestId, isSeller })
      } else {
        const request = { itemId, guestId, itemDetailStateId, isSeller }
        navigation.navigate('ChatMeetupRequestBottomSheet', { ...request, source: 'item-detail' })
      }
    }).cancel
  }, [isShown, params, isSeller, navigation])
}

function useSurveyToast() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const { chatId } = useChatContext()
  const isSeller = useCurrentUserIsSeller()
  const status = useChat((chat) => chat.meetupSurveyStatus)

  useEffect(() => {
    if (!status) return
    showToast(t(`chat:meetup.completion-prompt-bottom-sheet.toast.${surveyToastOf(status, isSeller)}`))
    dispatch(chatSlice.actions.resetMeetupSurveyState({ chatId }))
  }, [status, isSeller, chatId, dispatch, showToast, t])
}

function surveyToastOf(status: api.MeetupSurveyStatus, isSeller: boolean) {
  if (status === api.MeetupSurveyStatus.SURVEY_STATUS_PLAN_TO_MEET) return 'check-again-later'
  const isSale = isSeller && status === api.MeetupSurveyStatus.SURVEY_STATUS_TRANSACTION_COMPLETE
  return isSale ? 'completed-sale-seller' : 'response-saved'
}
