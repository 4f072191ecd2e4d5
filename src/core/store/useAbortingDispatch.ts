import { useCallback, useEffect, useRef } from 'react'
import type { ErrorHandler } from '@/core/api/errorResult'
import { type AppThunk, useAppDispatch } from './hooks'
import type { PendingOperation } from './types'

/** A dispatch that aborts all of its running operations when its component unmounts. */
export function useAbortingDispatch() {
  const dispatch = useAppDispatch()
  const running = useRef(new Set<PendingOperation>()).current

  useEffect(
    () => () => {
      for (const operation of running) operation.abort()
    },
    [running],
  )

  return useCallback(
    <Result extends PendingOperation>(operation: AppThunk<Result>, onError?: ErrorHandler) => {
      const result = dispatch(operation, onError)
      running.add(result)
      result.then(() => running.delete(result))
      return result
    },
    [dispatch, running],
  )
}
