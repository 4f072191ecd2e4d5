/*
 * Shows that something is loading, as the platform's spinner or as dots that hop one after
 * another. The dots share one animated value that runs from 0 to 1 in each round, and each reads
 * its own window of it, so a single loop drives them all.
 */
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ActivityIndicator, Animated, Easing, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { hasNativeDriver } from '../motion'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'

type Props = { kind?: 'standard' | 'logo'; size?: 'small' | 'large'; style?: StyleProp<ViewStyle>; testID?: string }

export function LoadingState({ kind = 'standard', size = 'large', style, testID }: Props) {
  const { t } = useTranslation()
  const shared = { accessibilityLabel: t('accessibility:loading'), testID }
  // The size counts only for the spinner; the dots have a fixed one.
  if (kind === 'standard') return <ActivityIndicator {...shared} color={colors.primary} size={size} style={style} />
  return (
    <View {...shared} accessibilityRole="progressbar" style={[styles.logo, style]}>
      <HoppingDots />
    </View>
  )
}

const DOT_COLORS = [colors.primaryLight, colors.primary, colors.primaryDark]
const HOP_STEPS = [0, 0.1, 0.2, 0.3, 0.4]
const HOP_HEIGHTS = [0, -9, -12, -9, 0]
/**
 * Each dot starts this share of the round after the one before. The third hops from 0.36 to 0.76,
 * and the rest of the round is a pause. The last window must end by 1, or its hop would be cut
 * off.
 */
const HOP_DELAY = 0.18

function HoppingDots() {
  // Made once in lazy state, so that a render doesn't start the value afresh.
  const [round] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const loop = Animated.loop(
      Animated.timing(round, { toValue: 1, duration: 1100, easing: Easing.linear, useNativeDriver: hasNativeDriver }),
    )
    loop.start()
    return () => loop.stop()
  }, [round])

  return DOT_COLORS.map((backgroundColor, index) => {
    const inputRange = HOP_STEPS.map((step) => step + index * HOP_DELAY)
    // The second dot's window runs from 0.18 to 0.58. Clamping keeps it at height 0 outside;
    // otherwise the slope at either end would carry on and move it away.
    const translateY = round.interpolate({ inputRange, outputRange: HOP_HEIGHTS, extrapolate: 'clamp' })
    return (
      <Animated.View key={backgroundColor} style={[styles.dot, { backgroundColor, transform: [{ translateY }] }]} />
    )
  })
}

const styles = StyleSheet.create({
  logo: { height: 64, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacings.tiny },
  dot: { width: 14, height: 14, borderRadius: 7 },
})
