/*
 * Likes and unlikes items with feedback: a failed request shows an error toast, a successful one a
 * confirmation with a button. After a like the button leads to the list of likes, after an unlike
 * it takes the unlike back.
 */
import { useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { addLikeItem, deleteLikeItem } from '@/core/api/endpoints/item'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { openRoute } from '@/core/navigation/openRoute'
import { useAppDispatch } from '@/core/store/hooks'
import type { ToastData } from '@/core/ui/toast/toastContext'
import { useToast } from '@/core/ui/toast/useToast'
import { haptics } from '@/platform/haptics'

const openLikes = () => openRoute('LikesTab', { screen: 'Likes', params: { screen: 'MyLikes' } })

export function useLikeUnlike() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const showToastOnError = useShowToastOnError()

  // Memoised so that both functions keep their identity between renders and can stand in
  // dependency lists.
  return useMemo(() => {
    const like = (id: string) => dispatch(addLikeItem({ id }), showToastOnError())
    // Both messages for an item share its id as their toast key.
    const confirm = (id: string, message: string, cta: ToastData['cta']) =>
      showToast(message, 'dark', { key: id, data: { close: true, cta } })

    return {
      async likeItem(id: string) {
        haptics.lightImpact()
        // On failure the error toast has already been asked for, so the confirmation must not
        // follow.
        if (!addLikeItem.fulfilled.match(await like(id))) return
        confirm(id, t('item-detail:like-toast'), { label: t('item-detail:toast-cta'), onPress: openLikes })
      },
      async unlikeItem(id: string) {
        if (!deleteLikeItem.fulfilled.match(await dispatch(deleteLikeItem({ id }), showToastOnError()))) return
        // Undo calls the bare `like`, so it brings no haptic tap and no second confirmation,
        // though an error is still shown.
        confirm(id, t('item-detail:unlike-toast'), { label: t('common:undo'), onPress: () => like(id) })
      },
    }
  }, [t, dispatch, showToast, showToastOnError])
}
