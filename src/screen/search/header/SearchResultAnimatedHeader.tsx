import { type ReactNode, useRef, useState } from 'react'
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated'
import { colors } from '@/design'
import { slide } from './slide'

type Props = { header: ReturnType<typeof useSlidingHeader>; children: ReactNode }

/** Lies over the top of a list, slides away while the list scrolls down and comes back when it scrolls up. */
export function SearchResultAnimatedHeader({ header: { position, setHeight }, children }: Props) {
  const motion = useAnimatedStyle(() => ({ transform: [{ translateY: position.get() }] }))
  return (
    <Animated.View style={[styles.header, motion]} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      {children}
    </Animated.View>
  )
}

/** The list takes `onScroll` and leaves `height` free. */
export function useSlidingHeader() {
  const [height, setHeight] = useState(0)
  const position = useSharedValue(0)
  const last = useRef({ offset: 0, position: 0 })

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const offset = nativeEvent.contentOffset.y
    last.current = { offset, position: slide(last.current.position, last.current.offset, offset, height) }
    position.set(last.current.position)
  }

  return {
    height,
    position,
    onScroll,
    // In a browser a covered screen measures 0, and its list would lose its place.
    setHeight: (measured: number) => setHeight((held) => measured || held),
  }
}

const styles = StyleSheet.create({
  header: { position: 'absolute', top: 0, start: 0, end: 0, backgroundColor: colors.white },
})
