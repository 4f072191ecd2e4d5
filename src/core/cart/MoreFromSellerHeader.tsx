/*
 * Heads a list of further items from the cart's seller or sellers, naming the seller where the
 * store knows the name. It turns into a link to the profile only if there is both a single seller
 * and a handler.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppSelector } from '@/core/store/hooks'
import { colors, Icon, PlatformPressable, SectionTitle, spacings, Text } from '@/design'

type Props = {
  /** Absent for several sellers. */
  sellerId?: string
  /** Without it the header can't be pressed. */
  onProfilePress?: (userId: string) => void
}

export function MoreFromSellerHeader({ sellerId = '', onProfilePress }: Props) {
  const { t } = useTranslation()
  // The user may not be loaded yet. The title then uses the wording for several sellers, even with
  // a sellerId, and changes once the name arrives.
  const sellerName = useAppSelector((state) => state.entity.users[sellerId]?.name)
  const title = (
    <SectionTitle
      style={styles.title}
      title={
        sellerName ? t('cart:more-from-this-seller-title', { sellerName }) : t('cart:more-from-these-sellers-title')
      }
      info={
        <Text typography="p3" color="mediumGray">
          {t('cart:more-from-seller-subtitle')}
        </Text>
      }
    />
  )

  // Without a target the row is a plain view with no arrow, so nothing suggests that it can be
  // pressed.
  if (!sellerId || !onProfilePress) return <View style={styles.row}>{title}</View>
  return (
    <PlatformPressable useForeground style={styles.row} onPress={() => onProfilePress(sellerId)}>
      {title}
      <Icon kind="right_24" color={colors.mediumGray} style={styles.arrow} />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
  arrow: { marginTop: spacings.small, marginEnd: spacings.tiny },
})
