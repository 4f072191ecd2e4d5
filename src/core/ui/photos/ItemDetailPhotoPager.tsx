import { type ReactNode, useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { arrayOfSize } from '@/util/lists'
import { distanceOnRing, pageAt, restingPosition } from './ring'
import { useSidewaysPan } from './useSidewaysPan'

const SLOP = 10
const SETTLING = { duration: 250, easing: Easing.out(Easing.cubic) }

type Props = {
  numPages: number
  page: number
  itemSize: { width: number; height: number }
  loops?: boolean
  isLocked?: boolean
  renderPage: (page: number) => ReactNode
  onPageChange: (page: number) => void
}

/** Its pages stand on a ring, so it wraps round in both directions without copies or jumps. */
export function ItemDetailPhotoPager(props: Props) {
  const { numPages, page, itemSize, renderPage } = props
  const { gesture, position } = usePaging(props)
  const nearPages = arrayOfSize(numPages).filter((other) => Math.abs(distanceOnRing(other, page, numPages)) <= 1)

  return (
    <GestureDetector gesture={gesture} touchAction="pan-y">
      <View collapsable={false} style={[styles.window, itemSize]}>
        {nearPages.map((index) => (
          <Page key={index} {...{ index, numPages, position }} width={itemSize.width} isCurrent={index === page}>
            {renderPage(index)}
          </Page>
        ))}
      </View>
    </GestureDetector>
  )
}

function usePaging({ numPages, page, itemSize: { width }, loops = true, isLocked = false, onPageChange }: Props) {
  // Both count pages, and go on counting beyond the ends.
  const position = useSharedValue(page)
  const rest = useSharedValue(page)

  useEffect(() => {
    if (numPages === 0 || pageAt(rest.get(), numPages) === page) return
    rest.set(page)
    position.set(page)
  }, [page, numPages, rest, position])

  const reachable = (target: number) => {
    'worklet'
    return loops ? target : Math.min(numPages - 1, Math.max(0, target))
  }

  const gesture = useSidewaysPan({
    enabled: numPages > 1 && !isLocked,
    slop: SLOP,
    onMove: ({ changeX }) => {
      'worklet'
      position.set(reachable(position.get() - changeX / width))
    },
    onEnd: ({ translationX, velocityX, canceled, isSideways }) => {
      'worklet'
      // A busy app gets a quick swipe as a single move: that begins the drag, and `onMove` hears of none.
      const releasedAt = rest.get() - translationX / width
      if (!canceled && isSideways) rest.set(reachable(restingPosition(rest.get(), releasedAt, -velocityX / width)))
      position.set(withTiming(rest.get(), SETTLING))
      scheduleOnRN(onPageChange, pageAt(rest.get(), numPages))
    },
  })

  return { gesture, position }
}

type PageProps = {
  index: number
  numPages: number
  width: number
  position: SharedValue<number>
  isCurrent: boolean
  children: ReactNode
}

function Page({ index, numPages, width, position, isCurrent, children }: PageProps) {
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: distanceOnRing(index, position.get(), numPages) * width }],
  }))
  return (
    <Animated.View aria-hidden={!isCurrent} style={[styles.page, place]}>
      {children}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  window: { overflow: 'hidden' },
  page: { position: 'absolute', inset: 0, overflow: 'hidden' },
})
