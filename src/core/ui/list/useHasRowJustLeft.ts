import { useCallback, useLayoutEffect, useRef } from 'react'

const DOUBLE_TAP_MS = 400

/** When a row leaves, its neighbour slides under the finger, and must not take the second half of a double tap. */
export function useHasRowJustLeft(count: number) {
  const drawn = useRef({ count, rowLeftAt: 0 }).current

  useLayoutEffect(() => {
    if (count < drawn.count) drawn.rowLeftAt = Date.now()
    drawn.count = count
  }, [count, drawn])

  return useCallback(() => Date.now() - drawn.rowLeftAt < DOUBLE_TAP_MS, [drawn])
}
