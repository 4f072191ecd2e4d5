import { useEffect, useReducer } from 'react'
import { backendNow } from '@/core/api/backendClock'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'

const TICK_MS = 1000

/** A value that depends on the time. While active it is worked out every second, and redraws only when it differs. */
export function useInterval<Value>({ active, callback }: { active: boolean; callback: (now: number) => Value }) {
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const value = callback(backendNow())
  const latest = useAutoUpdatedRef({ value, callback })

  useEffect(() => {
    if (!active) return
    const timer = setInterval(() => {
      if (!Object.is(latest.current.callback(backendNow()), latest.current.value)) redraw()
    }, TICK_MS)
    return () => clearInterval(timer)
  }, [active, latest])

  return value
}
