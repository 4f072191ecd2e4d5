import type { ReactNode } from 'react'
import { StyleSheet, useWindowDimensions } from 'react-native'
import { GestureDetector, type PanGestureActiveEvent, usePanGesture } from 'react-native-gesture-handler'
import Animated, { clamp, useAnimatedStyle, useSharedValue } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { scheduleOnRN } from 'react-native-worklets'
import { HEADER_HEIGHT } from '@/core/navigation/createStackNavigator'
import { ignoreClickAfterDrag } from '@/platform/dragClick'

type Props = { width: number; height: number; disabled: boolean; children: ReactNode }

/** Starts at the top end, below the header, and follows the finger inside the window. */
export function FloatingContainer({ width, height, disabled, children }: Props) {
  const screen = useWindowDimensions()
  const { top } = useSafeAreaInsets()
  const maxX = Math.max(0, screen.width - width)
  const maxY = Math.max(top, screen.height - height)
  const x = useSharedValue(maxX)
  const y = useSharedValue(top + HEADER_HEIGHT)

  const pan = usePanGesture({
    enabled: !disabled,
    onActivate: () => {
      'worklet'
      scheduleOnRN(ignoreClickAfterDrag)
    },
    onUpdate: ({ changeX, changeY }: PanGestureActiveEvent) => {
      'worklet'
      x.set(clamp(x.get() + changeX, 0, maxX))
      y.set(clamp(y.get() + changeY, top, maxY))
    },
  })
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: Math.min(x.get(), maxX) }, { translateY: Math.min(y.get(), maxY) }],
  }))

  return (
    <GestureDetector gesture={pan}>
      <Animated.View testID="event-logger" style={[styles.floating, { width }, place]}>
        {children}
      </Animated.View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  floating: { position: 'absolute', top: 0, left: 0, pointerEvents: 'box-none' },
})
