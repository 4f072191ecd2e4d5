/*
 * Drives the vertical offset of a floating element with springs. A shared value carries the offset
 * to the UI thread, and a ref remembers whether the element is meant to be shown; `toggleView`
 * changes both. One hook also moves a shown element out of the way of toasts, the other leaves
 * them out and doesn't subscribe to the store for them.
 */
import { useCallback, useLayoutEffect, useRef } from 'react'
import { useSharedValue, withSpring } from 'react-native-reanimated'
import { useAppSelector } from '@/core/store/hooks'
import { spacings } from '@/design'

/**
 * How far down the element moves when hidden, unless `toPlacement` says otherwise.
 */
export const DEFAULT_HIDDEN_OFFSET = 75

const SPRING = { mass: 1, stiffness: 93, damping: 25, velocity: 3 }
/**
 * So little damping would swing for long; the clamping stops it at the target.
 */
const SPRING_AROUND_TOASTS = { mass: 1, stiffness: 93, damping: 1, velocity: 3, overshootClamping: true }

type Visibility = 'show' | 'hide'
type Options = { animatingState?: Visibility; toPlacement?: number }

/** The vertical offset of something that floats at the bottom: 0 while shown, raised above toasts. */
export function useFloatingAnimation(options?: Options) {
  const { bounceValue, toggleView, visibility } = useShowAndHide(options)
  const toastsHeight = useAppSelector((state) => state.toast.totalAvoidanceOffset)

  useLayoutEffect(() => {
    // Toasts don't pull a hidden element back into view. With toasts 40 high, a shown one goes to
    // -40 less the small gap, and back to 0 once they are gone.
    if (visibility.current === 'hide') return
    bounceValue.set(withSpring(toastsHeight === 0 ? 0 : -toastsHeight - spacings.xxSmall, SPRING_AROUND_TOASTS))
  }, [toastsHeight, bounceValue, visibility])

  return { bounceValue, toggleView }
}

export function useFloatingAnimationIgnoreToasts(options?: Options) {
  const { bounceValue, toggleView } = useShowAndHide(options)
  return { bounceValue, toggleView }
}

function useShowAndHide({ animatingState = 'hide', toPlacement = DEFAULT_HIDDEN_OFFSET }: Options = {}) {
  const bounceValue = useSharedValue(0)
  // A ref, so that toggling during a scroll causes no render.
  const visibility = useRef(animatingState)

  const toggleView = useCallback(
    (wanted: Visibility) => {
      // Scroll handlers ask for the same state over and over; without this, each call would start
      // the spring anew.
      if (wanted === visibility.current) return
      visibility.current = wanted
      bounceValue.set(withSpring(wanted === 'show' ? 0 : toPlacement, SPRING))
    },
    [bounceValue, toPlacement],
  )

  return { bounceValue, toggleView, visibility }
}
