import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import {
  INVITEE_FIRST_PURCHASE_COUPON_VALUE,
  INVITEE_FIRST_SALE_MIN_VALUE,
  INVITEE_FIRST_SALES_COUPON_VALUE,
  INVITER_COUPON_VALUE,
  INVITER_FIRST_PURCHASE_COUPON_VALUE,
  INVITER_FIRST_SALES_COUPON_VALUE,
} from '@/core/account/referralConstants'
import { Frame, Illustration, spacings, Text } from '@/design'
import invitation from '@/design/art/invitation.svg'

/** What an invitation earns. */
export function InviteFriendBody() {
  const { t } = useTranslation()
  return (
    <>
      <View style={styles.header}>
        <Illustration source={invitation} size={74} />
        <Text typography="h0" accessibilityRole="header" style={styles.centered}>
          {t('invite:title', { inviterCouponValue: INVITER_COUPON_VALUE })}
        </Text>
      </View>
      <WhenTheyCTA
        label={t('invite:when-they-buy')}
        title={t('invite:when-they-buy-title', {
          firstPurchaseInviterCouponValue: INVITER_FIRST_PURCHASE_COUPON_VALUE,
          firstPurchaseInviteeCouponValue: INVITEE_FIRST_PURCHASE_COUPON_VALUE,
        })}
        description={t('invite:when-they-buy-description')}
      />
      <WhenTheyCTA
        label={t('invite:when-they-sell')}
        title={t('invite:when-they-sell-title', {
          firstSaleInviterCouponValue: INVITER_FIRST_SALES_COUPON_VALUE,
          firstSaleInviteeCouponValue: INVITEE_FIRST_SALES_COUPON_VALUE,
        })}
        description={t('invite:when-they-sell-description', { firstSaleMinValue: INVITEE_FIRST_SALE_MIN_VALUE })}
      />
    </>
  )
}

function WhenTheyCTA({ label, title, description }: Record<'label' | 'title' | 'description', string>) {
  return (
    <Frame
      accessible
      accessibilityRole="text"
      accessibilityLabel={`${label}; ${title}; ${description}`}
      style={styles.panel}
    >
      <Text typography="h5">{label}</Text>
      <Text typography="h2" color="primaryDark">
        {title}
      </Text>
      <Text typography="p3" color="mediumGray">
        {description}
      </Text>
    </Frame>
  )
}

const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: spacings.tiny, marginBottom: spacings.xxSmall },
  centered: { textAlign: 'center' },
  panel: { gap: spacings.nano, paddingVertical: spacings.xxSmall, paddingHorizontal: spacings.xSmall },
})
