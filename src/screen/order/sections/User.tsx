import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { UserTableCell } from '@/core/user/UserTableCell'
import { AttributedString, SectionTitle, Spacer, spacings, Text, TextButton, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'
import { os_user_chat_tap, os_user_info_tap } from '../orderEvents'
import { useOrder } from '../useOrder'

type Props = { content: api.OrderStatusUserContent }

export function User({ content }: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { itemId, order, track } = useOrder()
  const { title, userId } = content

  function openProfile() {
    track(os_user_info_tap)
    navigation.push('PublicProfile', { userId })
  }

  return (
    <>
      <SectionTitle
        title={title}
        option={
          <TextButton
            kind="text"
            size="small"
            omitPadding
            title={t('item-detail:view-profile')}
            onPress={openProfile}
          />
        }
      />
      <UserTableCell
        canSendMessage
        userId={userId}
        itemId={itemId}
        buyerId={order?.buyerId}
        chatSource={api.TrackRequest.ChatSource.CHAT_SOURCE_ORDER_STATUS_OTHER_USER_INFORMATION}
        onMessagePress={() => track(os_user_chat_tap)}
        onProfilePress={() => track(os_user_info_tap)}
      />
      <HighVolumeSellerDetails content={content} />
      <Spacer spacing="tiny" />
    </>
  )
}

function HighVolumeSellerDetails({ content: { sellerDisclosedInfo } }: Props) {
  const { t } = useTranslation()
  const margin = useHorizontalMargin()
  if (!sellerDisclosedInfo) return null
  const { name, address, phoneNumber, email } = sellerDisclosedInfo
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
