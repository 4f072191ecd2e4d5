import { isFulfilled } from '@reduxjs/toolkit'
import { useTranslation } from 'react-i18next'
import { useLogin } from '@/core/account/useLogin'
import { getUserProfile } from '@/core/api/endpoints/user'
import { useShowGenericToastOnError } from '@/core/api/toastOnError'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useBusyAction } from '@/util/useBusyAction'
import { followUserWithTracking, unfollowUserWithTracking } from './followOperations'

export function useToggleFollowUser({ userId }: { userId: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { currentUserID } = useLogin()
  const showDialogOnError = useShowDialogOnError()
  const showGenericToastOnError = useShowGenericToastOnError()
  const { isBusy, run } = useBusyAction()
  const isFollowing = useAppSelector((state) => state.entity.userProfiles[userId]?.isFollowing ?? false)

  async function toggle() {
    const follow = { userId, currentUserId: currentUserID() ?? '' }
    const title = t(isFollowing ? 'public-profile:errors.unfollow-title' : 'public-profile:errors.follow-title')
    const outcome = await (isFollowing
      ? dispatch(unfollowUserWithTracking(follow), showDialogOnError({ title }))
      : dispatch(followUserWithTracking(follow), showDialogOnError({ title })))
    if (isFulfilled(outcome)) await dispatch(getUserProfile({ userId }), showGenericToastOnError())
  }

  return { isFollowing, isLoading: isBusy, toggleFollowUser: () => run(toggle) }
}
