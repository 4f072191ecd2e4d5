import { isPending, type UnknownAction } from '@reduxjs/toolkit'
import type { AppThunk } from './hooks'

/**
 * `dispatch(keepingPlace(loadFirstPage()))`: the `PagedList` keeps its later pages behind the fresh first one.
 * The wish travels in the pending action, so neither endpoint nor slice has to hand it on.
 */
export const keepingPlace =
  <Result>(operation: AppThunk<Result>): AppThunk<Result> =>
  (dispatch, getState, extra) => {
    function dispatchMarked(action: AppThunk<unknown> | UnknownAction) {
      if (typeof action === 'function') return dispatch(keepingPlace(action))
      return dispatch(isPending(action) ? { ...action, meta: { ...action.meta, keepsPlace: true } } : action)
    }
    return operation(dispatchMarked, getState, extra)
  }
