import { useEffect, useReducer } from 'react'
import { backendNow } from '@/core/api/backendClock'
import { toMS } from '@/util/toMS'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'

type Options<Value> = { active: boolean; callback: (now: number) => Value; every?: number }

/** A value that depends on the time. While active it is worked out every second, and redraws only when it differs. */
export function useInterval<Value>({ active, callback, every = toMS({ s: 1 }) }: Options<Value>) {
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const value = callback(backendNow())
  const latest = useAutoUpdatedRef({ value, callback })

  useEffect(() => {
    if (!active) return
    const timer = setInterval(() => {
      if (!Object.is(latest.current.callback(backendNow()), latest.current.value)) redraw()
    }, every)
    return () => clearInterval(timer)
  }, [active, every, latest])

  return value
}

/** Redraws with each minute, for what names a day or an age: on an open page "Tomorrow" becomes "Today". */
export const useRedrawWithClock = () =>
  void useInterval({ active: true, every: toMS({ s: 10 }), callback: (now) => Math.floor(now / toMS({ min: 1 })) })
