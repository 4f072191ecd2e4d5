import type { ComponentType } from 'react'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppSelector } from '@/core/store/hooks'

/** The screen shows nothing between a sign-out and the reset of the navigation, and starts anew for another user. */
export const forSignedInUser = (Screen: ComponentType) =>
  function SignedInScreen() {
    const userId = useAppSelector(selectCurrentUserID)
    return userId === undefined ? null : <Screen key={userId} />
  }
