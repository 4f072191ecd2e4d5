/*
 * Sends the unfollow, then shows a toast whose button sends the matching follow.
 */
import { isFulfilled } from '@reduxjs/toolkit'
import { useTranslation } from 'react-i18next'
import { useLogin } from '@/core/account/useLogin'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import type { api } from '@/schema/api'
import { followUserWithTracking, unfollowUserWithTracking } from '@/screen/public-profile/followOperations'

/** Unfollows and offers an undo. */
export function useUnfollow({ id: userId, name }: api.User) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { currentUserID } = useLogin()
  const { showToast } = useToast()
  const showToastOnError = useShowToastOnError()

  async function unfollow() {
    const currentUserId = currentUserID()
    if (currentUserId === undefined) return
    // Undo sends the same pair, by which followSlice finds the row it remembered and puts it back
    // in place.
    const follow = { userId, currentUserId }
    // A refused unfollow ends here, leaving only the error handler's toast and no undo.
    if (!isFulfilled(await dispatch(unfollowUserWithTracking(follow), showToastOnError()))) return

    function undo() {
      // The toast may outlast the session; after a sign-out or a change of account, its button
      // does nothing.
      if (currentUserID() === currentUserId) dispatch(followUserWithTracking(follow), showToastOnError())
    }
    const cta = { label: t('common:undo'), onPress: undo }
    showToast(t('public-profile:follows.unfollowed', { name }), 'dark', { data: { close: true, cta } })
  }

  return { unfollow }
}
