import { isFulfilled } from '@reduxjs/toolkit'
import { useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { type AppThunk, useAppDispatch } from '@/core/store/hooks'
import type { PendingOperation } from '@/core/store/types'
import { useToast } from '@/core/ui/toast/useToast'
import { deleteItemComment, postItemComment, reportItemComment } from './commentOperations'

/** What the comment rows and the input of one item do. Each answers whether it succeeded. */
export function useCommentActions(itemId: string) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()
  const { showToast } = useToast()

  return useMemo(() => {
    async function perform(operation: AppThunk<PendingOperation>, confirmation?: string) {
      const hasSucceeded = isFulfilled(await dispatch(operation, showToastOnError()))
      if (hasSucceeded) showToast(confirmation)
      return hasSucceeded
    }

    return {
      post: (text: string) => perform(postItemComment({ itemId, text })),
      remove: (commentId: string) => perform(deleteItemComment({ itemId, commentId })),
      report: (commentId: string) =>
        perform(reportItemComment({ itemId, commentId }), t('public-comments:reported-toast')),
    }
  }, [itemId, t, dispatch, showToastOnError, showToast])
}
