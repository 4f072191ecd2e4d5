import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { Avatar } from '@/core/user/Avatar'
import { colors, Icon, PlatformPressable, spacings, Text, useHorizontalPadding } from '@/design'

type Props = { sellerId: string; onlyShowSellerName?: boolean }

export function SellerProfileHeader({ sellerId, onlyShowSellerName = false }: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const inset = useHorizontalPadding()
  const name = useAppSelector((state) => state.entity.users[sellerId]?.name)
  if (name === undefined) return null

  return (
    <PlatformPressable
      style={[styles.row, inset]}
      onPress={() => navigation.navigate('PublicProfile', { userId: sellerId })}
    >
      <Avatar userId={sellerId} />
      <Text typography="h5" numberOfLines={1} style={styles.name}>
        {onlyShowSellerName ? name : t('cart:sold-by-seller', { seller: name })}
      </Text>
      <Icon kind="right_24" color={colors.mediumGray} style={styles.arrow} />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny, paddingVertical: spacings.xxSmall },
  name: { flex: 1 },
  arrow: { marginEnd: -spacings.tiny },
})
