import { isFulfilled } from '@reduxjs/toolkit'
import { useTranslation } from 'react-i18next'
import { useLogin } from '@/core/account/useLogin'
import { doNothing } from '@/core/api/errorHandlers'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { makeSelectIsFollowable, makeSelectIsFollowing } from '@/core/user/userSelectors'
import { useBusyAction } from '@/util/useBusyAction'
import { followUserWithTracking, unfollowUserWithTracking } from './followOperations'
import { fetchUserProfile } from './profileOperations'

/** With `onTurnOnNotificationPressed` a new follow may open the sheet that offers notifications. */
type Options = { userId: string; onTurnOnNotificationPressed?: () => void }

export function useToggleFollowUser({ userId, onTurnOnNotificationPressed: onTurnOnClicked }: Options) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { currentUserID } = useLogin()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const isFollowing = useMemoizedAppSelector(makeSelectIsFollowing, (state, select) => select(state, { userId }))
  const isFollowable = useMemoizedAppSelector(makeSelectIsFollowable, (state, select) => select(state, { userId }))
  const isDisabled = isBusy || !(isFollowing || isFollowable)

  async function follow(currentUserId: string) {
    const onError = showDialogOnError({ title: t('public-profile:errors.follow-title') })
    const outcome = await dispatch(followUserWithTracking({ userId, currentUserId }), onError)
    const contents = isFulfilled(outcome) ? outcome.payload.encourageNotificationConfigModal : null
    if (contents?.show && onTurnOnClicked && navigation.isFocused()) {
      navigation.navigate('PublicProfileEncourageUpdateNotificationBottomSheet', { userId, contents, onTurnOnClicked })
    }
    return outcome
  }

  function unfollow(currentUserId: string) {
    const onError = showDialogOnError({ title: t('public-profile:errors.unfollow-title') })
    return dispatch(unfollowUserWithTracking({ userId, currentUserId }), onError)
  }

  // A visitor's press runs after the sign-in. It still means what they saw, "Follow", but for whoever they are now.
  async function toggle() {
    const currentUserId = currentUserID()
    if (isDisabled || currentUserId === undefined || currentUserId === userId) return
    const outcome = await (isFollowing ? unfollow(currentUserId) : follow(currentUserId))
    if (!isFulfilled(outcome)) return
    // A toast about this reload would read as if the follow had failed.
    await dispatch(fetchUserProfile({ userId, includeCancelStats: false }), doNothing)
  }

  return { isFollowing, isFollowable, isLoading: isBusy, isDisabled, toggleFollowUser: () => run(toggle) }
}
