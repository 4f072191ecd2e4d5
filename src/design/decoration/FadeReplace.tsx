import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { type DerivedValue, useAnimatedStyle } from 'react-native-reanimated'

interface Props {
  start: ReactNode
  end: ReactNode
  /** 0 shows `start`, 1 shows `end`. */
  fadeInterpolation: DerivedValue<number>
}

export function FadeReplace({ start, end, fadeInterpolation }: Props) {
  const leaving = useAnimatedStyle(() => ({ opacity: 1 - fadeInterpolation.get() }))
  const coming = useAnimatedStyle(() => ({
    opacity: fadeInterpolation.get(),
    zIndex: fadeInterpolation.get() > 0.5 ? 1 : -1,
  }))

  return (
    <View style={styles.container}>
      <Animated.View style={leaving}>{start}</Animated.View>
      <Animated.View style={[styles.end, coming]}>{end}</Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center' },
  end: { position: 'absolute' },
})
