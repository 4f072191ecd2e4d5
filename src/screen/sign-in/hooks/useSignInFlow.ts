import { StackActions } from '@react-navigation/native'
import { useEffect, useMemo } from 'react'
import { useAuthContext } from '@/core/account/AuthContextProvider'
import { isRouteOpen } from '@/core/navigation/openRoute'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { restoreCurrentUser } from '@/core/store/authOperations'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'

/**
 * The two ways out of the route "SignIn". When it closes without a sign-in, the action that waited for one is dropped.
 */
export function useSignInFlow() {
  const navigation = useAppNavigation()
  const { key } = useAppRoute()
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { authEvents } = useAuthContext()

  useEffect(
    () => () => {
      const userId = store.getState().auth.currentUserID
      if (userId) authEvents.emit('loginSuccess', { userId })
      // A sign-in that was opened again while this one slid away keeps the action that waits for it.
      else if (!isRouteOpen('SignIn')) authEvents.off('loginSuccess')
    },
    [store, authEvents],
  )

  return useMemo(() => {
    // Aimed at this route, so that a page above it stays and a second call does nothing.
    const close = () => navigation.dispatch({ ...StackActions.pop(), source: key, target: navigation.getState().key })

    function complete() {
      close()
      dispatch(restoreCurrentUser())
    }
    return { close, complete }
  }, [navigation, key, dispatch])
}
