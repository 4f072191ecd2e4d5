import { useTranslation } from 'react-i18next'
import { isItemStatusSold } from '@/core/item/itemStatus'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { testIDs } from '@/design'
import { api } from '@/schema/api'
import type { RowActions } from '../InboxListView'
import { OfferTitle, offerLabelOf, offerSubTextOf } from './OfferTexts'
import { InboxRow, StickerTitle, Thumbnail } from './RowParts'

const { OFFER, STICKER, ADMIN } = api.ChatMessage.MessageType

export function MessageItem({ chatTopic, ...actions }: RowActions & { chatTopic: api.ChatTopic }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { item, person, latestMessage: latest } = chatTopic
  const isOffer = latest?.type === OFFER
  const offer = (isOffer && latest.attributes?.offer) || undefined
  const expiry = (offer?.expire ?? 0) * 1000

  function title() {
    if (latest?.type === STICKER) return <StickerTitle uri={latest.message} name={latest.attributes?.sticker?.name} />
    if (!isOffer) return latest?.message
    const { name } = person ?? {}
    return (
      offer && (
        <OfferTitle offer={offer} expiry={expiry} isFromSelf={latest.self} respondent={name} listPrice={item?.price} />
      )
    )
  }

  function subtext() {
    if (latest?.type === ADMIN) return t('messages:team-vendaro')
    return isOffer ? offer && offerSubTextOf(t, offer, expiry) : person?.name
  }

  function open() {
    const chatSource = api.TrackRequest.ChatSource.CHAT_SOURCE_INBOX
    if (item) navigation.push('Chat', { itemId: item.id, guestId: item.guestId, chatSource })
  }

  return (
    <InboxRow
      {...actions}
      testID={testIDs.messagesScreen.messageItem.ID}
      thumbnail={
        <Thumbnail
          uri={item?.photoUrl}
          offerStatus={offer?.status}
          kind={item?.itemType === api.ItemType.ITEM_TYPE_BUNDLE ? 'bundle' : 'item'}
          isSold={isItemStatusSold(item?.status)}
        />
      }
      label={isOffer ? offerLabelOf(t, offer) : undefined}
      title={title()}
      subtext={subtext()}
      time={chatTopic.updated}
      isUnread={chatTopic.numUnread > 0}
      onPress={open}
    />
  )
}
