import { isFulfilled } from '@reduxjs/toolkit'
import { useTranslation } from 'react-i18next'
import { type ErrorHandler, errorResultOf } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { type AppThunk, useAppDispatch } from '@/core/store/hooks'

/**
 * Sends a message and answers whether it went out. Without a word from the backend it may have arrived all the same:
 * `hasArrived` loads the thread and looks, so that nobody sends it twice.
 */
export function useSendMessage() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()

  const onError: ErrorHandler = (failure) =>
    showDialogOnError(failure.apiError?.error ? {} : { bodyText: t('chat:send-unconfirmed') })(failure)

  return async (
    operation: AppThunk<Promise<{ type: string; payload: unknown }>>,
    hasArrived: () => Promise<boolean>,
  ) => {
    const outcome = await dispatch(operation, onError)
    if (isFulfilled(outcome)) return true
    const failure = errorResultOf(outcome)
    return !!failure && !failure.apiError?.error && hasArrived()
  }
}
