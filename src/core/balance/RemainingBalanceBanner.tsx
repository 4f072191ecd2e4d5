import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import Animated, { SlideInDown, SlideOutDown } from 'react-native-reanimated'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { updateRemainingBalanceBannerLastDismissed } from '@/core/preferences/viewedPreferences'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { CloseButton, colors, spacings, Text } from '@/design'
import { selectBalanceToRemindOf } from './remainingBalance'

const DELAY_MS = 3000
const SLIDE_MS = 1500

/** Lies over the bottom of its parent, whose screen loads the balance with `getUserSales`. */
export function RemainingBalanceBanner() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const formatCurrency = useFormatCurrency()
  const balance = useAppSelector(selectBalanceToRemindOf)
  const [hasWaited, setHasWaited] = useState(false)

  useEffect(() => {
    const timer = setTimeout(() => setHasWaited(true), DELAY_MS)
    return () => clearTimeout(timer)
  }, [])

  if (!hasWaited || balance === undefined) return null
  const dismiss = () => dispatch(updateRemainingBalanceBannerLastDismissed())
  return (
    <Animated.View
      entering={SlideInDown.duration(SLIDE_MS)}
      exiting={SlideOutDown.duration(SLIDE_MS)}
      style={styles.bar}
    >
      <Text typography="p2" style={styles.body}>
        {t('balance:remaining-balance-banner.you-have')}
        <Text typography="h5">{` ${formatCurrency(balance)} `}</Text>
        {t('balance:remaining-balance-banner.in-balance-to-shop')}
      </Text>
      <CloseButton onPress={dismiss} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    start: 0,
    end: 0,
    bottom: 0,
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.xxSmall,
    paddingVertical: spacings.xxSmall,
    paddingHorizontal: spacings.xSmall,
    backgroundColor: colors.primaryHighlight,
  },
  body: { flex: 1 },
})
