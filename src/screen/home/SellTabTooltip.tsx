import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs'
import { useCallback, useContext } from 'react'
import { useTranslation } from 'react-i18next'
import { useSafeAreaFrame } from 'react-native-safe-area-context'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { spacings, Tooltip } from '@/design'
import { updateHomeTooltipHasBeenViewed } from './homePreferences'
import { selectShowsSellTooltip } from './homeSlice'

const TIMEOUT_MS = 30_000

export function SellTabTooltip() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const frame = useSafeAreaFrame()
  const tabBarHeight = useContext(BottomTabBarHeightContext) ?? 0
  const isVisible = useAppSelector(selectShowsSellTooltip)
  const close = useCallback(() => dispatch(updateHomeTooltipHasBeenViewed()), [dispatch])

  function openSellTab() {
    navigation.navigate('SellTab')
    close()
  }

  return (
    <Tooltip
      isVisible={isVisible}
      from={{ x: frame.width / 2, y: frame.height - tabBarHeight - spacings.micro, width: 0, height: 0 }}
      body={t('home:tooltip')}
      timeout={TIMEOUT_MS}
      onPress={openSellTab}
      onRequestClose={close}
    />
  )
}
