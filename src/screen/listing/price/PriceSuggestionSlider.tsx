import { type ComponentRef, memo, useEffect, useRef } from 'react'
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { colors, maxFontSizeMultipliers, Text, testIDs } from '@/design'
import { mapPositionToPrice, SECTION_WIDTH, SLIDER_WIDTH, type SliderIntervals } from './sliderScale'

type Props = {
  intervals: SliderIntervals
  /** Moves the strip there, which is reported as a change of position but not as sliding. */
  nextPosition?: number
  onSlidingStart: () => void
  onPositionChange: (position: number) => void
  onSlidingEnd: () => void
}

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>

const BROWSER_REST_MS = 150
const TICKS_PER_SECTION = 20
const LABEL_WIDTH = 80

const positionOf = ({ nativeEvent }: ScrollEvent) => Math.max(0, nativeEvent.contentOffset.x)

export function PriceSuggestionSlider({
  intervals,
  nextPosition,
  onSlidingStart,
  onPositionChange,
  onSlidingEnd,
}: Props) {
  const { width } = useWindowDimensions()
  const strip = useRef<ComponentRef<typeof ScrollView>>(null)
  const known = useRef(nextPosition ?? 0)
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined)

  useEffect(() => {
    if (nextPosition === undefined) return
    known.current = nextPosition
    strip.current?.scrollTo({ x: nextPosition, animated: false })
  }, [nextPosition])
  useEffect(() => () => clearTimeout(rest.current), [])

  function onScroll(event: ScrollEvent) {
    const position = positionOf(event)
    // A browser reports neither drags nor coasting: any move that wasn't ours is the user's, until the strip rests.
    if (Platform.OS === 'web') {
      if (Math.abs(position - known.current) < 1) return
      onSlidingStart()
      clearTimeout(rest.current)
      rest.current = setTimeout(onSlidingEnd, BROWSER_REST_MS)
    }
    known.current = position
    onPositionChange(position)
  }

  function onEnd(event: ScrollEvent) {
    onPositionChange(positionOf(event))
    onSlidingEnd()
  }

  return (
    <ScrollView
      ref={strip}
      aria-hidden
      horizontal
      bounces={false}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={30}
      testID={testIDs.listingPriceEditScreen.slider.ID}
      contentContainerStyle={{ paddingHorizontal: width / 2 }}
      onContentSizeChange={() => strip.current?.scrollTo({ x: known.current, animated: false })}
      onScrollBeginDrag={onSlidingStart}
      onMomentumScrollBegin={onSlidingStart}
      onScroll={onScroll}
      onScrollEndDrag={onEnd}
      onMomentumScrollEnd={onEnd}
    >
      <Scale intervals={intervals} />
    </ScrollView>
  )
}

const Scale = memo(function Scale({ intervals }: { intervals: SliderIntervals }) {
  const formatCurrency = useFormatCurrency()

  const ticks = Array.from({ length: 3 * TICKS_PER_SECTION + 1 }, (_, tick) => {
    const position = (tick * SECTION_WIDTH) / TICKS_PER_SECTION
    const isSuggested = tick >= TICKS_PER_SECTION && tick <= 2 * TICKS_PER_SECTION
    const size = tick % 10 === 0 ? 'long' : tick % 5 === 0 ? 'medium' : 'short'
    const price = mapPositionToPrice({ intervals, sliderWidth: SLIDER_WIDTH, position })
    return (
      <View key={position} style={[styles.tick, { left: position - LABEL_WIDTH / 2 }]}>
        <View style={[styles[size], { backgroundColor: isSuggested ? colors.primary : colors.lightGray }]} />
        {size === 'long' && (
          <Text
            typography="h7"
            color={isSuggested ? 'primary' : 'mediumGray'}
            maxFontSizeMultiplier={maxFontSizeMultipliers.small}
          >
            {formatCurrency(price, { displayFractionDigits: 'never' })}
          </Text>
        )}
      </View>
    )
  })

  return (
    <View style={styles.scale}>
      <View style={styles.suggested} />
      {ticks}
    </View>
  )
})

const styles = StyleSheet.create({
  scale: { width: SLIDER_WIDTH, height: 64 },
  suggested: { flex: 1, marginHorizontal: SECTION_WIDTH, backgroundColor: colors.primaryHighlight },
  tick: { position: 'absolute', width: LABEL_WIDTH, alignItems: 'center', gap: 8 },
  long: { width: 2, height: 28 },
  medium: { width: 1, height: 20 },
  short: { width: 1, height: 12 },
})
