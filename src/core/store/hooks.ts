import type { Action, ThunkAction, UnknownAction } from '@reduxjs/toolkit'
import { useMemo } from 'react'
import { useSelector, useStore } from 'react-redux'
import { type ErrorHandler, waitForError } from '@/core/api/errorResult'
import { logOnError } from '@/core/api/logOnError'
import { type AppDispatch, type AppState, type AppStore, type ExtraArgument, isPendingOperation } from './types'

export type AppThunk<Result = void> = ThunkAction<Result, AppState, ExtraArgument, UnknownAction>

export interface DispatchWithErrorHandler {
  <Result>(operation: AppThunk<Result>, onError?: ErrorHandler): Result
  <PlainAction extends Action>(action: PlainAction, onError?: ErrorHandler): PlainAction
}

export const withErrorHandler =
  (dispatch: AppDispatch): DispatchWithErrorHandler =>
  <Result>(action: AppThunk<Result> | UnknownAction, onError: ErrorHandler = logOnError) => {
    const result = dispatch(action)
    if (isPendingOperation(result)) waitForError(result).then(onError)
    return result
  }

export const useAppStore = (): AppStore => useStore<AppState>()

export const useAppSelector = useSelector.withTypes<AppState>()

/** A dispatch that hands an operation's failure to the given error handler, or else logs it. */
export function useAppDispatch() {
  const store = useAppStore()
  return useMemo(() => withErrorHandler(store.dispatch), [store])
}

type IsEqual<Value> = (a: Value, b: Value) => boolean

/** Selects with a selector instance of this component's own, so that its memoisation is not shared. */
export function useMemoizedAppSelector<Value>(
  makeSelector: () => (state: AppState) => Value,
  select?: undefined,
  isEqual?: IsEqual<Value>,
): Value
export function useMemoizedAppSelector<Selector, Value>(
  makeSelector: () => Selector,
  select: (state: AppState, selector: Selector) => Value,
  isEqual?: IsEqual<Value>,
): Value
export function useMemoizedAppSelector<Selector extends (state: AppState) => unknown>(
  makeSelector: () => Selector,
  select?: (state: AppState, selector: Selector) => unknown,
  isEqual?: IsEqual<unknown>,
) {
  const selector = useMemo(() => makeSelector(), [makeSelector])
  return useAppSelector((state) => (select ? select(state, selector) : selector(state)), isEqual)
}
