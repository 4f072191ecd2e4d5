/*
 * Darkens the screen behind the sheet and reports presses on it. The shade follows the panel's
 * animated position, so it fades along with a drag as well.
 */
import { Pressable, StyleSheet } from 'react-native'
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { colors, testIDs } from '@/design'

interface Props {
  animatedIndex: SharedValue<number>
  /** Not while the sheet opens: the second tap of a double tap would close it unseen. */
  isPressable: boolean
  onPress: () => void
}

export function SheetBackdrop({ animatedIndex, isPressable, onPress }: Props) {
  // Index -1 is closed and 0 the lowest stop: halfway, at -0.5, the opacity is 0.25. The clamp
  // keeps it at 0.5 on higher stops.
  const fade = useAnimatedStyle(() => ({ opacity: interpolate(animatedIndex.get(), [-1, 0], [0, 0.5], 'clamp') }))

  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      testID={testIDs.components.bottomSheet.backdrop.ID}
      style={[StyleSheet.absoluteFill, !isPressable && styles.untouchable]}
      onPress={onPress}
    >
      <Animated.View style={[styles.shade, fade]} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  untouchable: { pointerEvents: 'none' },
  shade: { flex: 1, backgroundColor: colors.black },
})
