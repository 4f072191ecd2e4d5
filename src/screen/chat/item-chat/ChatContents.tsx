import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useShowToastAndLogOnError, useShowToastOnError } from '@/core/api/toastOnError'
import { makeIsBundle, useItemSelector } from '@/core/item/itemSelectors'
import { useAppDispatch } from '@/core/store/hooks'
import { useSynchronizedModalsContext } from '@/core/ui/SynchronizedModalsContext'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Divider, Illustration, PlatformPressable, spacings, Text } from '@/design'
import protection from '@/design/art/protection.svg'
import { chatGetChatMessages } from '../chatOperations'
import { ChatMeetupBanner } from '../meetup/ChatMeetupBanner'
import { ChatMessage } from '../messages/ChatMessage'
import { useChat, useChatContext, useChatRecipientId, useCurrentUserIsSeller, useUserName } from '../state/chatHooks'
import { MessageList } from '../thread/MessageList'
import { ThreadLayout } from '../thread/ThreadLayout'
import { EmptyThread } from '../thread/ThreadStates'
import { ChatBundledItems, ChatItemDetailBanner, ChatStatusMessageBanner } from './ChatBanners'
import { ChatMessageForm, QuickAnswers } from './ChatMessageForm'

export function ChatContents() {
  const { itemId } = useChatContext()
  const { isActive } = useSynchronizedModalsContext()
  const isBundleListing = useItemSelector(makeIsBundle, itemId)
  // An offer for a bundle stands in the chat of its first item.
  const isBundle = useChat((chat) => !!chat.items?.length) || isBundleListing
  const meetupBanner = useChat((chat) => chat.meetupBanner)
  const isPosting = useChat((chat) => chat.screenState === 'POSTING') ?? false

  return (
    <ThreadLayout
      top={
        <>
          <ChatStatusMessageBanner />
          {isBundle ? <ChatBundledItems /> : <ChatItemDetailBanner />}
          <Divider />
          {meetupBanner && <ChatMeetupBanner banner={meetupBanner} />}
        </>
      }
      messages={<Messages />}
      aboveComposer={<QuickAnswers />}
      isPosting={isPosting}
      isUnderModal={isActive}
      renderComposer={(slot) => <ChatMessageForm {...slot} />}
    />
  )
}

function Messages() {
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()
  const showToastAndLogOnError = useShowToastAndLogOnError()
  const { itemId, guestId } = useChatContext()
  const messages = useChat((chat) => chat.messages)
  // No older page fits a stale list: it is loaded anew instead.
  const oldestMessageId = useChat((chat) => (chat.messagesAreStale ? undefined : chat.messages?.at(-1)?.id))

  return (
    <MessageList
      messages={messages}
      screenState={useChat((chat) => chat.screenState)}
      hasOlder={useChat((chat) => chat.hasNext) ?? false}
      hasPagingFailed={useChat((chat) => chat.hasPagingFailed) ?? false}
      align="bottom"
      Row={ChatMessage}
      rowStyle={styles.message}
      empty={<EmptyChat />}
      onLoadOlder={() => dispatch(chatGetChatMessages({ itemId, guestId, oldestMessageId }), showToastAndLogOnError())}
      onRefresh={() => dispatch(chatGetChatMessages({ itemId, guestId, isManualRefresh: true }), showToastOnError())}
    />
  )
}

function EmptyChat() {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  const isSeller = useCurrentUserIsSeller()
  const name = useUserName(useChatRecipientId())

  return (
    <>
      {!isSeller && (
        <>
          <PlatformPressable
            style={styles.protection}
            onPress={() => openPath(HelpCenterUrlPaths.ARTICLE.BUYER_GUARANTEE)}
          >
            <Illustration source={protection} size={48} />
            <View style={styles.protectionTexts}>
              <Text typography="h5" color="primary">
                {t('chat:buyer-protection-banner.title')}
              </Text>
              <Text typography="p4" color="mediumGray">
                {t('chat:buyer-protection-banner.description')}
              </Text>
            </View>
          </PlatformPressable>
          <Divider />
        </>
      )}
      <EmptyThread
        headline={name ? t('chat:buyer-empty-state-headline', { name }) : t('chat:buyer-empty-state-headline-fallback')}
        body={t('chat:buyer-empty-state-body')}
      />
    </>
  )
}

const styles = StyleSheet.create({
  message: { marginVertical: spacings.tiny },
  protection: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.xSmall,
    minHeight: 72,
    paddingHorizontal: spacings.xSmall,
  },
  protectionTexts: { flex: 1 },
})
