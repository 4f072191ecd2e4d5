import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useLayoutEffect, useRef } from 'react'
import { doNothing } from '@/core/api/errorHandlers'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { home_view } from '../homeEvents'
import { enterHome } from '../homeStart'

const { FOR_YOU } = api.HomeTab

/** The backend's list of top tabs, loaded anew for each user and after a consent. None before its first answer. */
export function useTopTabs() {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(selectCurrentUserID)
  const consents = useAppSelector((state) => state.system.consents)
  const tabs = useAppSelector((state) => state.home.apiTabs.data)

  // biome-ignore lint/correctness/useExhaustiveDependencies: each user enters Home anew
  useLayoutEffect(() => {
    dispatch(enterHome())
  }, [dispatch, userId, consents])

  useTrackHomeView()
  return { tabs, userId }
}

function useTrackHomeView() {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const hasBeenFocused = useRef(false)
  useFocusEffect(
    useCallback(() => {
      // None has been visible yet when a link has opened another screen first.
      const tab = (hasBeenFocused.current && store.getState().home.homeTabState.currentVisibleHomeTab) || FOR_YOU
      dispatch(home_view.trackThunk({ tab }), doNothing)
      hasBeenFocused.current = true
    }, [dispatch, store]),
  )
}
