import type { UnknownAction } from '@reduxjs/toolkit'
import type { EffectCallback } from 'react'
import type { ErrorHandler } from '@/core/api/errorResult'
import type { AppThunk, DispatchWithErrorHandler } from './hooks'
import { isPendingOperation } from './types'

export type Effect = (tools: { dispatchWAC: DispatchWithErrorHandler }) => ReturnType<EffectCallback>

/** Runs the effect and gives its clean-up, which aborts what the effect has dispatched or still dispatches. */
export function runWithAutoCleanup(dispatch: DispatchWithErrorHandler, effect: Effect) {
  const operations: { abort: () => void }[] = []
  let isOver = false

  function dispatchWAC<Result>(action: Result & UnknownAction, onError?: ErrorHandler): Result
  function dispatchWAC<Result>(action: AppThunk<Result>, onError?: ErrorHandler): Result
  function dispatchWAC(action: AppThunk<unknown> | UnknownAction, onError?: ErrorHandler) {
    const result = typeof action === 'function' ? dispatch(action, onError) : dispatch(action)
    if (!isPendingOperation(result)) return result
    if (isOver) result.abort()
    else operations.push(result)
    return result
  }

  const cleanUp = effect({ dispatchWAC })
  return () => {
    isOver = true
    for (const operation of operations.splice(0)) operation.abort()
    cleanUp?.()
  }
}
