import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { updateLastCartInteraction } from '@/core/cart/cartPreferences'
import { selectCartItemCount } from '@/core/cart/cartSlice'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { colors, Icon, PlatformPressable, spacings, Text } from '@/design'
import { isAtLeastHoursOld } from '@/util/storedDate'
import { selectShowsSellTooltip } from './homeSlice'

const QUIET_HOURS = 24

export function HomeCartReminder() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const count = useAppSelector(selectCartItemCount)
  const lastInteraction = useAppSelector((state) => state.cart.lastCartInteraction)
  const isCovered = useAppSelector(selectShowsSellTooltip)
  const isDue = !lastInteraction || isAtLeastHoursOld(lastInteraction, QUIET_HOURS)
  if (count === 0 || !isDue || isCovered) return null

  function openCart() {
    dispatch(updateLastCartInteraction())
    navigation.navigate('Cart', {})
  }

  return (
    <PlatformPressable accessibilityRole="button" style={styles.bar} onPress={openCart}>
      <Icon kind="cart_16" color={colors.primary} />
      <Text typography="p3" style={styles.text}>
        {t('home:cart-reminder', { count })}
      </Text>
      <Icon kind="right_16" color={colors.primary} />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  bar: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.tiny,
    paddingVertical: spacings.micro,
    paddingStart: spacings.xSmall,
    paddingEnd: spacings.xxSmall,
    backgroundColor: colors.primaryHighlight,
  },
  text: { flex: 1 },
})
