import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { makeSelectBottomBar, useItemSelector } from '@/core/item/itemSelectors'
import { AttributedString, colors, Divider, spacings, testIDs, useGrids, withOpacity } from '@/design'
import { ItemDetailBottomBarActions } from './ItemDetailBottomBarActions'

type Props = { itemId: string; isPriceCTAVisible: boolean }

const SLIDE = { duration: 200, easing: Easing.out(Easing.cubic) }

export function ItemDetailBottomBar({ itemId, isPriceCTAVisible }: Props) {
  const bar = useItemSelector(makeSelectBottomBar, itemId)
  const { margin } = useGrids()
  const { bottom } = useSafeAreaInsets()
  const [height, setHeight] = useState(0)
  const visibility = useSharedValue(0)

  const { title, amount } = bar?.availableSalesBalance ?? {}
  const hasBalance = !!title && !!amount
  const isShown = !!bar?.actions.length && !(bar.shouldShowOnScroll && isPriceCTAVisible)
  // The balance line stays above the inset when the buttons have gone.
  const hiddenMargin = hasBalance ? -height : -(height + bottom)

  useEffect(() => visibility.set(withTiming(isShown ? 1 : 0, SLIDE)), [visibility, isShown])
  const slide = useAnimatedStyle(() => ({
    opacity: height === 0 ? 0 : visibility.get(),
    marginBottom: hiddenMargin * (1 - visibility.get()),
  }))

  return (
    <View testID={testIDs.itemDetailScreen.bottomBar.ID} style={hasBalance && styles.raised}>
      {hasBalance && (
        <View accessible style={[styles.balance, { marginHorizontal: margin }]}>
          <AttributedString value={title} typography="h5" />
          <AttributedString value={amount} typography="h5" />
        </View>
      )}
      <Animated.View
        aria-hidden={!isShown}
        style={[{ paddingBottom: bottom }, height === 0 && styles.unmeasured, !isShown && styles.untouchable, slide]}
      >
        <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
          <Divider />
          <ItemDetailBottomBarActions
            position="bottom-bar"
            itemId={itemId}
            style={{ paddingTop: spacings.tiny, marginHorizontal: margin }}
          />
        </View>
      </Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  raised: { backgroundColor: colors.white, boxShadow: `0 0 8px ${withOpacity(colors.black, 0.2)}` },
  balance: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    marginVertical: spacings.xxSmall,
  },
  unmeasured: { position: 'absolute', start: 0, end: 0 },
  untouchable: { pointerEvents: 'none' },
})
