import { useMemo } from 'react'
import { openRoute } from '@/core/navigation/openRoute'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppStore } from '@/core/store/hooks'
import { useAuthContext } from './AuthContextProvider'

export function useLogin() {
  const store = useAppStore()
  const { authEvents } = useAuthContext()

  return useMemo(() => {
    const currentUserID = () => store.getState().auth.currentUserID

    /** Runs the action as the signed-in user, after the sign-in if need be. Only the latest action waits. */
    function login(action: (userId: string) => void) {
      const signedInId = currentUserID()
      if (signedInId) return void action(signedInId)

      authEvents.off('loginSuccess')
      openRoute('SignIn')
      authEvents.on('loginSuccess', ({ userId }) => {
        authEvents.off('loginSuccess')
        runAfterNavigation(() => action(userId))
      })
    }

    return { currentUserID, isLoggedIn: () => !!currentUserID(), login }
  }, [store, authEvents])
}
