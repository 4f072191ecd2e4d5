import { getTabs } from '@/core/api/endpoints/home'
import { type AppThunk, withErrorHandler } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { loadHomePage } from './homeOperations'
import { setIsLoadedAhead, startHomeAnew } from './homeSlice'

const loadHome = (): AppThunk => (dispatch) => {
  dispatch(startHomeAnew())
  dispatch(getTabs())
  // Asked for beside the tabs and not after them, the first page shows a round trip earlier.
  withErrorHandler(dispatch)(loadHomePage(api.HomeTab.FOR_YOU))
}

/** Lets the first requests travel while the app draws its frame. */
export const loadHomeAhead = (): AppThunk => (dispatch) => {
  dispatch(loadHome())
  dispatch(setIsLoadedAhead(true))
}

export const enterHome = (): AppThunk => (dispatch, getState) => {
  if (getState().home.homeTabState.isLoadedAhead) dispatch(setIsLoadedAhead(false))
  else dispatch(loadHome())
}
