import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { GestureDetector, usePanGesture, usePinchGesture, useSimultaneousGestures } from 'react-native-gesture-handler'
import Animated, { clamp, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { ProgressiveLoadingImage } from '@/design'

const MAX_SCALE = 4
const DISMISS_DISTANCE = 50
const SLOP = 10

type Props = {
  uri: string
  label?: string
  /** Of its place, where that isn't the whole window. */
  size?: { width: number; height: number }
  isZoomed: boolean
  onZoomChange: (isZoomed: boolean) => void
  onSwipeDown?: () => void
}

/** A finger moves it while it is zoomed, and otherwise pulls it down to close. */
export function ZoomablePhoto({ uri, label, size, isZoomed, onZoomChange, onSwipeDown }: Props) {
  const whole = useWindowDimensions()
  const { width, height } = size ?? whole
  const scale = useSharedValue(1)
  const x = useSharedValue(0)
  const y = useSharedValue(0)
  const touchedAt = useSharedValue(0)

  const keepInView = () => {
    'worklet'
    const side = Math.min(width, height) * scale.get()
    const playX = Math.max(0, side - width) / 2
    const playY = Math.max(0, side - height) / 2
    x.set(withTiming(clamp(x.get(), -playX, playX)))
    y.set(withTiming(clamp(y.get(), -playY, playY)))
  }

  const pinch = usePinchGesture({
    onUpdate: ({ scaleChange, focalX, focalY }) => {
      'worklet'
      const growth = clamp(scale.get() * scaleChange, 1, MAX_SCALE) / scale.get()
      scale.set(scale.get() * growth)
      // What lies between the fingers stays there.
      x.set(x.get() * growth + (focalX - width / 2) * (1 - growth))
      y.set(y.get() * growth + (focalY - height / 2) * (1 - growth))
    },
    onDeactivate: () => {
      'worklet'
      keepInView()
      scheduleOnRN(onZoomChange, scale.get() > 1)
    },
  })

  // Unless the photo is zoomed, a sideways drag is left to the pager.
  const move = usePanGesture({
    enabled: isZoomed || onSwipeDown !== undefined,
    maxPointers: 1,
    activeOffsetX: isZoomed ? [-SLOP, SLOP] : undefined,
    activeOffsetY: [-SLOP, SLOP],
    failOffsetX: isZoomed ? undefined : [-SLOP, SLOP],
    onBegin: ({ absoluteY }) => {
      'worklet'
      touchedAt.set(absoluteY)
    },
    onUpdate: ({ changeX, changeY }) => {
      'worklet'
      if (isZoomed) x.set(x.get() + changeX)
      y.set(y.get() + changeY)
    },
    onDeactivate: ({ absoluteY, canceled }) => {
      'worklet'
      // The gesture's own translation leaves out its first move: in a busy app, that is all of a quick swipe.
      const isPulledDown = absoluteY - touchedAt.get() > DISMISS_DISTANCE
      if (onSwipeDown && !isZoomed && !canceled && isPulledDown) scheduleOnRN(onSwipeDown)
      else keepInView()
    },
  })

  const gesture = useSimultaneousGestures(pinch, move)
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }))

  return (
    <GestureDetector gesture={gesture}>
      <View collapsable={false} style={styles.fill}>
        <Animated.View style={[styles.fill, place]}>
          <ProgressiveLoadingImage uri={uri} contentFit="contain" accessibilityLabel={label} style={styles.fill} />
        </Animated.View>
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
})
