import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs'
import { useCallback, useContext } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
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
    <View style={styles.frame}>
      <Tooltip
        isVisible={isVisible}
        from={{ x: frame.width / 2, y: frame.height - tabBarHeight - spacings.micro, width: 0, height: 0 }}
        body={t('home:tooltip')}
        timeout={TIMEOUT_MS}
        onPress={openSellTab}
        onRequestClose={close}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  // The tooltip's layer is as large as the window. Uncut, it would let a browser scroll the whole screen.
  frame: { position: 'absolute', inset: 0, overflow: 'hidden', pointerEvents: 'box-none' },
})
