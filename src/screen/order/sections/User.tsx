/*
 * Draws the other party of an order, with ways to open the chat and the profile, and below it the
 * details a seller has disclosed, if there are some. The ids and the tracking come from the
 * route's order, the rest from the section's content. The disclosed details are a component of
 * their own, so that their view event belongs to them and not to the whole section.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { UserSection } from '@/core/user/UserSection'
import { AttributedString, Spacer, spacings, Text, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'
import { order_status_seller_detail_view, os_user_chat_tap, os_user_info_tap } from '../orderEvents'
import { useOrder } from '../useOrder'

type Props = { content: api.OrderStatusUserContent }

export function User({ content }: Props) {
  // The order may not have loaded yet, so buyerId can be undefined here.
  const { itemId, order, track } = useOrder()
  const { title, userId, sellerDisclosedInfo } = content

  return (
    <>
      <UserSection
        title={title}
        canSendMessage
        userId={userId}
        itemId={itemId}
        buyerId={order?.buyerId}
        chatSource={api.TrackRequest.ChatSource.CHAT_SOURCE_ORDER_STATUS_OTHER_USER_INFORMATION}
        onMessagePress={() => track(os_user_chat_tap)}
        onProfilePress={() => track(os_user_info_tap)}
      />
      {sellerDisclosedInfo && <HighVolumeSellerDetails info={sellerDisclosedInfo} />}
      <Spacer spacing="tiny" />
    </>
  )
}

/**
 * Mounted only when there is disclosed info. Hooks can't be called conditionally, so moving
 * useViewEvent up into User would count views of details that aren't on screen.
 */
function HighVolumeSellerDetails({ info }: { info: api.OrderStatusUserContent.SellerDisclosedInfo }) {
  const { t } = useTranslation()
  const margin = useHorizontalMargin()
  useViewEvent(order_status_seller_detail_view)
  const { name, address, phoneNumber, email } = info
  // Empty parts drop out before joining, so no stray space or comma is left. A first line "A", no
  // second line, city "B", state "C" and zip "1" give region "C 1" and place "A, B, C 1". With no
  // address at all, place is an empty string and its line isn't drawn.
  const region = [address?.state, address?.zipCode].filter(Boolean).join(' ')
  const place = [address?.address1, address?.address2, address?.city, region].filter(Boolean).join(', ')
  const look = { typography: 'p3', color: 'mediumGray' } as const

  return (
    <View style={[styles.details, margin]}>
      <Text typography="h6">{t('order-status:seller-details')}</Text>
      {name && <AttributedString value={name} {...look} />}
      {place ? <Text {...look}>{place}</Text> : null}
      {phoneNumber && <AttributedString value={phoneNumber} {...look} />}
      {email && <AttributedString value={email} {...look} />}
    </View>
  )
}

const styles = StyleSheet.create({
  details: { gap: spacings.nano, paddingBottom: spacings.xSmall },
})
