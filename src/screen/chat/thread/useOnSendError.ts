import { useTranslation } from 'react-i18next'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'

/** Without a word from the backend the message may have arrived all the same, and `reload` would show it. */
export function useOnSendError(reload: () => void): ErrorHandler {
  const { t } = useTranslation()
  const showDialogOnError = useShowDialogOnError()
  return (failure) => {
    if (failure.apiError?.error) return showDialogOnError()(failure)
    showDialogOnError({ bodyText: t('chat:send-unconfirmed') })(failure)
    reload()
  }
}
