import { isFulfilled } from '@reduxjs/toolkit'
import { useTranslation } from 'react-i18next'
import { blockUser, getIsUserBlocked, unblockUser } from '@/core/api/endpoints/user'
import { doNothing } from '@/core/api/errorHandlers'
import { useShowGenericToastOnError, useShowToastOnError } from '@/core/api/toastOnError'
import { fetchCartEntries } from '@/core/cart/cartOperations'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { useToast } from '@/core/ui/toast/useToast'
import { useDialog } from '@/design'
import { useBusyAction } from '@/util/useBusyAction'
import { followsEnded } from './followOperations'
import { fetchUserProfile } from './profileOperations'

/** Asks the backend whether the signed-in user blocks this one. */
export function useBlockUserBindings({ userId }: { userId: string }) {
  const currentUserId = useAppSelector(selectCurrentUserID)
  const showGenericToastOnError = useShowGenericToastOnError()
  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      if (currentUserId) dispatchWAC(getIsUserBlocked({ userId }), showGenericToastOnError())
    },
    [userId, currentUserId, showGenericToastOnError],
  )
}

/** With `onConfirmClicked` the caller makes the change itself. */
export function useBlockUserFlow({ userId, onConfirmClicked }: { userId?: string; onConfirmClicked?: () => void }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showDialog } = useDialog()
  const { showToast } = useToast()
  const showToastOnError = useShowToastOnError()
  const { run } = useBusyAction()
  const currentUserId = useAppSelector(selectCurrentUserID)
  const isBlocked = useAppSelector((state) => (userId ? state.block.blockedUsers[userId] : undefined))
  const username = useAppSelector((state) => (userId ? state.entity.users[userId]?.name : undefined))
  const change = isBlocked ? 'unblock' : 'block'

  async function send(userId: string) {
    const onError = showToastOnError({ title: t(`block-user:messages.error-${change}ing-user`) })
    const outcome = await (isBlocked
      ? dispatch(unblockUser({ userId }), onError)
      : dispatch(blockUser({ userId }), onError))
    if (!isFulfilled(outcome)) return
    const text = `block-user:messages.user-${outcome.payload.isBlocked ? 'blocked' : 'unblocked'}` as const
    showToast(username === undefined ? t(`${text}-fallback`) : t(text, { username }), 'dark', { key: userId })
    if (outcome.payload.isBlocked && currentUserId) dispatch(followsEnded({ userId, currentUserId }))
    dispatch(fetchUserProfile({ userId, includeCancelStats: false }), doNothing)
    dispatch(fetchCartEntries(), doNothing)
  }

  const toggleBlock = () => void (userId && run(() => send(userId)))

  function showConfirmationDialog() {
    if (!userId) return
    showDialog({
      title: t(`block-user:dialogs.${change}.title`),
      bodyText: t(`block-user:dialogs.${change}.message`),
      primaryButtonProps: { title: t('common:confirm'), onPress: () => (onConfirmClicked ?? toggleBlock)() },
      secondaryButtonProps: { title: t('common:cancel') },
    })
  }

  return { isBlocked, showConfirmationDialog, toggleBlock }
}
