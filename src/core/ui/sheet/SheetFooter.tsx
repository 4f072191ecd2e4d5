/*
 * Keeps the footer at the visible end of the panel while the panel moves between its stops. It
 * also pads the bottom safe area, so content above a footer need not.
 */
import type { ReactNode } from 'react'
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native'
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { colors, Divider, spacings } from '@/design'

interface Props {
  heights: number[]
  animatedIndex: SharedValue<number>
  hasDivider: boolean
  children: ReactNode
  onLayout: (event: LayoutChangeEvent) => void
}

export function SheetFooter({ heights, animatedIndex, hasDivider, children, onLayout }: Props) {
  const { bottom } = useSafeAreaInsets()
  // Input and output of the interpolation must match in length and order. Stops of 160 and 680
  // give indexes 0 and 1 and lifts -520 and 0.
  const indexes = heights.map((_, index) => index)
  // The panel is laid out at its greatest height; at a lower one its end lies below the screen.
  const lifts = heights.map((height) => height - Math.max(...heights))
  // Halfway between those stops the footer is raised by 260. Below index 0 the clamp holds the
  // lift, so the footer leaves together with the panel. A single stop needs no lift, and an
  // interpolation needs two points.
  const stayInSight = useAnimatedStyle(() => ({
    transform: [{ translateY: lifts.length > 1 ? interpolate(animatedIndex.get(), indexes, lifts, 'clamp') : 0 }],
  }))

  return (
    <Animated.View style={[styles.footer, { paddingBottom: bottom }, stayInSight]} onLayout={onLayout}>
      {hasDivider && <Divider />}
      <View style={styles.content}>{children}</View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  footer: { marginTop: 'auto', backgroundColor: colors.white },
  content: { padding: spacings.xSmall },
})
