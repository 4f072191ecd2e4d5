import { useCallback, useRef } from 'react'
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native'
import { DEFAULT_HIDDEN_OFFSET, type useFloatingAnimation } from './useFloatingAnimation'

export type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>

/**
 * The list's `scrollEventThrottle`. The browser reports the end as one more event, which shows the element only if the
 * one before had the same offset: none may be left out.
 */
export const EVERY_SCROLL_EVENT = 1

type Options = {
  useFloatingAnimation: typeof useFloatingAnimation
  /** `hide` takes the element away at the end of the content; the offset is how far down it is out of sight. */
  bottom?: { hide?: boolean; withPaddingBottomOffset?: number }
  onScrollStart?: (hasStarted: boolean) => void
}

/** Hides a floating element while its list scrolls down, and brings it back when it scrolls up. */
export function useHandleScroll({ useFloatingAnimation, bottom, onScrollStart }: Options) {
  const { hide: hidesAtEnd = false, withPaddingBottomOffset: hiddenOffset = DEFAULT_HIDDEN_OFFSET } = bottom ?? {}
  const { bounceValue, toggleView } = useFloatingAnimation({ animatingState: 'show', toPlacement: hiddenOffset })
  const lastOffset = useRef(0)

  const handleOnScroll = useCallback(
    ({ nativeEvent: { contentOffset, layoutMeasurement, contentSize } }: ScrollEvent) => {
      const isAtEnd = hidesAtEnd && contentOffset.y + layoutMeasurement.height >= contentSize.height - hiddenOffset
      if (isAtEnd) bounceValue.set(hiddenOffset)
      else toggleView(lastOffset.current >= contentOffset.y ? 'show' : 'hide')
      lastOffset.current = Math.max(contentOffset.y, 0)
    },
    [hidesAtEnd, hiddenOffset, bounceValue, toggleView],
  )

  const handleOnScrollStart = useCallback(
    (event: ScrollEvent) => {
      handleOnScroll(event)
      onScrollStart?.(true)
    },
    [handleOnScroll, onScrollStart],
  )

  return { bounceValue, handleOnScroll, handleOnScrollStart, handleOnScrollEnd: handleOnScroll }
}
