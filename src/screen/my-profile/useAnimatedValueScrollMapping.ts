import { useState } from 'react'
import { Animated } from 'react-native'
import { hasNativeDriver } from '@/design'

/** The vertical offset of the `Animated.ScrollView` that gets `onScroll`. */
export function useAnimatedValueScrollMapping() {
  const [mapping] = useState(() => {
    const scrollOffset = new Animated.Value(0)
    const onScroll = Animated.event([{ nativeEvent: { contentOffset: { y: scrollOffset } } }], {
      useNativeDriver: hasNativeDriver,
    })
    return { scrollOffset, onScroll }
  })
  return mapping
}
