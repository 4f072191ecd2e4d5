import { useCallback, useRef, useState } from 'react'

/** `run` ignores an action while an earlier one runs, and `isBusy` ends whatever the outcome. */
export function useBusyAction() {
  const [isBusy, setIsBusy] = useState(false)
  // Two presses can fall between two renders, so the state alone would let both through.
  const isRunning = useRef(false)

  const run = useCallback(async <T>(action: () => T | PromiseLike<T>): Promise<T | undefined> => {
    if (isRunning.current) return undefined
    isRunning.current = true
    setIsBusy(true)
    try {
      return await action()
    } finally {
      isRunning.current = false
      setIsBusy(false)
    }
  }, [])

  return { isBusy, run }
}
