import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs'
import { useIsFocused } from '@react-navigation/native'
import { useCallback, useContext } from 'react'
import { useTranslation } from 'react-i18next'
import { useSafeAreaFrame } from 'react-native-safe-area-context'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { spacings, Tooltip } from '@/design'
import { api } from '@/schema/api'
import { updateHomeTooltipHasBeenViewed } from './homePreferences'
import { selectShowsSellTooltip } from './homeSlice'

const TIMEOUT_MS = 30_000
// Their floating button stands where the tooltip would.
const TABS_WITH_BUTTON: api.HomeTab[] = [api.HomeTab.MY_LIKES, api.HomeTab.SAVED_SEARCH, api.HomeTab.HASHTAGS]

export function SellTabTooltip() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const frame = useSafeAreaFrame()
  const tabBarHeight = useContext(BottomTabBarHeightContext) ?? 0
  // Below another page Home stands beside its place, and the time to read this would run out there.
  const isFocused = useIsFocused()
  const isDue = useAppSelector(selectShowsSellTooltip)
  const isInTheWay = useAppSelector((state) => TABS_WITH_BUTTON.includes(state.home.homeTabState.currentVisibleHomeTab))
  const close = useCallback(() => dispatch(updateHomeTooltipHasBeenViewed()), [dispatch])

  function openSellTab() {
    navigation.navigate('SellTab')
    close()
  }

  return (
    <Tooltip
      isVisible={isFocused && isDue && !isInTheWay}
      from={{ x: frame.width / 2, y: frame.height - tabBarHeight - spacings.micro, width: 0, height: 0 }}
      body={t('home:tooltip')}
      timeout={TIMEOUT_MS}
      onPress={openSellTab}
      onRequestClose={close}
    />
  )
}
