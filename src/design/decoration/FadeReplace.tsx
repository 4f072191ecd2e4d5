/*
 * Crossfades two nodes in the same place, driven by an animated value. The opacities follow that
 * value without rendering again. React state changes when the value crosses one half, and it
 * switches touch handling, stacking and screen reader visibility.
 */
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { type DerivedValue, useAnimatedReaction, useAnimatedStyle } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

interface Props {
  start: ReactNode
  end: ReactNode
  /** 0 shows `start`, 1 shows `end`. */
  fadeInterpolation: DerivedValue<number>
}

/** Both stay mounted; the fainter one takes no touches and is not read aloud. */
export function FadeReplace({ start, end, fadeInterpolation }: Props) {
  // Starts at false even when the value starts at 1; the first run of the reaction, which has no
  // previous result, corrects it.
  const [showsEnd, setShowsEnd] = useState(false)
  const leaving = useAnimatedStyle(() => ({ opacity: 1 - fadeInterpolation.get() }))
  const coming = useAnimatedStyle(() => ({ opacity: fadeInterpolation.get() }))

  useAnimatedReaction(
    () => fadeInterpolation.get() > 0.5,
    (isPastHalf, wasPastHalf) => {
      // Reactions run on the UI thread, but React state has to be set on the RN thread.
      if (isPastHalf !== wasPastHalf) scheduleOnRN(setShowsEnd, isPastHalf)
    },
  )

  return (
    <View style={styles.container}>
      <Animated.View aria-hidden={showsEnd} style={[showsEnd && styles.faded, leaving]}>
        {start}
      </Animated.View>
      <Animated.View aria-hidden={!showsEnd} style={[styles.end, !showsEnd && styles.faded, coming]}>
        {end}
      </Animated.View>
    </View>
  )
}

/**
 * The container takes its size from start, as end is absolute and lies over it.
 */
const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center' },
  end: { position: 'absolute' },
  faded: { pointerEvents: 'none', zIndex: -1 },
})
