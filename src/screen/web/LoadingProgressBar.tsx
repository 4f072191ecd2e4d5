/*
 * Draws a thin bar whose width follows `progress`, from 0 to 1, by a short animation to each new
 * value.
 */
import { useEffect, useState } from 'react'
import { Animated, StyleSheet, View } from 'react-native'
import { colors } from '@/design'

export function LoadingProgressBar({ progress }: { progress: number }) {
  const [shown] = useState(() => new Animated.Value(progress))

  useEffect(() => {
    // Width is a layout property, which the native driver can't animate.
    const animation = Animated.timing(shown, { toValue: progress, duration: 20, useNativeDriver: false })
    animation.start()
    return () => animation.stop()
  }, [shown, progress])

  // 0.4 gives 40%; clamping holds anything above 1 at 100%.
  const width = shown.interpolate({ inputRange: [0, 1], outputRange: ['0%', '100%'], extrapolate: 'clamp' })
  return (
    <View accessibilityRole="progressbar" style={styles.track}>
      <Animated.View style={[styles.bar, { width }]} />
    </View>
  )
}

const styles = StyleSheet.create({
  track: { height: '100%' },
  bar: { height: 4, backgroundColor: colors.primary },
})
