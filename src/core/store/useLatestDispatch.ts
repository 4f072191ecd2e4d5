import { useCallback, useEffect, useRef } from 'react'
import type { ErrorHandler } from '@/core/api/errorResult'
import { type AppThunk, useAppDispatch } from './hooks'
import type { PendingOperation } from './types'

/** A dispatch that aborts the operation it started before, and the last one when its component unmounts. */
export function useLatestDispatch() {
  const dispatch = useAppDispatch()
  const latest = useRef<PendingOperation>(undefined)

  useEffect(() => () => latest.current?.abort(), [])

  return useCallback(
    <Result extends PendingOperation>(operation: AppThunk<Result>, onError?: ErrorHandler) => {
      latest.current?.abort()
      const result = dispatch(operation, onError)
      latest.current = result
      return result
    },
    [dispatch],
  )
}
