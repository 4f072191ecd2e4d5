import { useTranslation } from 'react-i18next'
import {
  createTimeInSeconds,
  getItemAttachment,
  getMeetupAttachment,
  getOfferAttachment,
  getOtherParticipantUser,
  getStickerAttachment,
  isMessageFrom,
} from '@/core/chat/conversationUtil'
import { useHandleConversationNavigation } from '@/core/chat/useHandleConversationNavigation'
import { isItemStatusSold } from '@/core/item/itemStatus'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppSelector } from '@/core/store/hooks'
import { testIDs } from '@/design'
import { api } from '@/schema/api'
import type { RowActions } from '../InboxListView'
import { OfferTitle, offerLabelOf, offerSubTextOf } from './OfferTexts'
import { InboxRow, StickerTitle, Thumbnail } from './RowParts'

const { ACCEPTED, DECLINED } = api.MeetupChatAttachment.MessageType
const { KIND_ITEM, KIND_BUNDLE, KIND_USER } = api.Thumbnail.Kind

export function ConversationItem({ conversation, ...actions }: RowActions & { conversation: api.Conversation }) {
  const { t } = useTranslation()
  const userId = useAppSelector(selectCurrentUserID)
  const open = useOpenConversation(conversation)
  if (userId === undefined) return null

  const last = conversation.lastMessage
  const offer = getOfferAttachment(last)
  const expiry = Date.parse(offer?.expireAt ?? '') || 0
  const sticker = getStickerAttachment(last)
  const meetup = getMeetupAttachment(last)
  const isFromSelf = isMessageFrom(last, userId)
  const name = getOtherParticipantUser({ conversation, userId })?.name
  const readUntil = conversation.participantLastReadTime[userId]
  const fromSelf = (text: string) => t('conversations:from-self', { text })

  function title() {
    const listPrice = getItemAttachment(last)?.price
    if (offer)
      return (
        <OfferTitle offer={offer} expiry={expiry} isFromSelf={isFromSelf} respondent={name} listPrice={listPrice} />
      )
    if (sticker)
      return <StickerTitle uri={sticker.imageURL} name={sticker.name} prefix={isFromSelf ? fromSelf('') : undefined} />
    return isFromSelf && !meetup ? fromSelf(last?.text ?? '') : last?.text
  }

  function subtext() {
    if (last?.sender?.system) return t('messages:team-vendaro')
    if (offer) return offerSubTextOf(t, offer, expiry)
    if (meetup?.type === ACCEPTED) return t('messages:meetup-accepted')
    return meetup?.type === DECLINED ? t('messages:meetup-declined') : name
  }

  return (
    <InboxRow
      {...actions}
      testID={testIDs.conversationsScreen.conversationItem.ID}
      thumbnail={<ConversationThumbnail conversation={conversation} />}
      label={offer ? offerLabelOf(t, offer) : meetup && t('messages:meetup-label')}
      title={title()}
      subtext={subtext()}
      time={last ? createTimeInSeconds(last) : undefined}
      isUnread={!!last && typeof readUntil === 'number' && readUntil < last.createTime}
      onPress={open}
    />
  )
}

function ConversationThumbnail({
  conversation: { conversationThumbnails, lastMessage },
}: {
  conversation: api.Conversation
}) {
  const { uri, kind } = conversationThumbnails?.thumbnails[0] ?? {}
  const item = getItemAttachment(lastMessage)
  const lacksItem = !item && (kind === KIND_ITEM || kind === KIND_BUNDLE)
  const itemKind = kind === KIND_BUNDLE ? 'bundle' : 'item'
  return (
    <Thumbnail
      uri={lacksItem ? undefined : uri}
      offerStatus={getOfferAttachment(lastMessage)?.status}
      kind={kind === KIND_USER ? 'user' : itemKind}
      isSold={isItemStatusSold(item?.status)}
    />
  )
}

function useOpenConversation(conversation: api.Conversation) {
  const navigation = useAppNavigation()
  const handleConversationNavigation = useHandleConversationNavigation()
  const chatSource = api.TrackRequest.ChatSource.CHAT_SOURCE_INBOX

  return () => {
    const { TYPE_DM, TYPE_CHAT_TOPIC } = api.Conversation.Type
    if (conversation.type === TYPE_DM) handleConversationNavigation({ type: 'conversation', conversation, chatSource })
    if (conversation.type !== TYPE_CHAT_TOPIC) return
    const item = getItemAttachment(conversation.lastMessage)
    const guest = getOtherParticipantUser({ conversation, userId: item?.sellerId })
    if (item && guest) navigation.push('Chat', { itemId: item.id, guestId: String(guest.id), chatSource })
  }
}
