import { useCallback, useLayoutEffect, useRef } from 'react'

const DOUBLE_TAP_MS = 400

/** When a row leaves, its neighbour slides under the finger, and must not take the second half of a double tap. */
export function useHasRowJustLeft(count: number) {
  const drawn = useRef({ count, rowLeftAt: 0 }).current

  useLayoutEffect(() => {
    drawn.rowLeftAt = count < drawn.count ? Date.now() : 0
    drawn.count = count
  }, [count, drawn])

  return useCallback(() => Date.now() - drawn.rowLeftAt < DOUBLE_TAP_MS, [drawn])
}
