import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Frame, Illustration, PlatformPressable, spacings, Text, useIsAccessibilityFontScale } from '@/design'
import invitation from '@/design/art/invitation.svg'
import { INVITER_COUPON_VALUE } from './referralConstants'

interface Props {
  withDetail?: boolean
  style?: StyleProp<ViewStyle>
  onPress: () => void
}

export function InviteReferralBanner({ withDetail = false, style, onPress }: Props) {
  const { t } = useTranslation()
  const needsWholeWidth = useIsAccessibilityFontScale()

  return (
    <Frame style={style}>
      <PlatformPressable useForeground style={styles.row} onPress={onPress}>
        <View style={styles.texts}>
          <Text typography="h2" color="primaryDark" style={styles.title}>
            {t('invite:banner-title', { inviterCouponValue: INVITER_COUPON_VALUE })}
          </Text>
          {withDetail && (
            <Text typography="p4" color="mediumGray" style={styles.detail}>
              {t('invite:banner-message')}
            </Text>
          )}
          <Text typography="h5" color="primary">
            {t('invite:share-your-invite')}
          </Text>
        </View>
        {!needsWholeWidth && <Illustration source={invitation} size={96} />}
      </PlatformPressable>
    </Frame>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.small, padding: spacings.small },
  texts: { flex: 1 },
  title: { marginBottom: spacings.xSmall },
  detail: { marginBottom: spacings.tiny },
})
