import { useTranslation } from 'react-i18next'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { useBusyAction } from '@/util/useBusyAction'
import { resendEmailConfirmation } from './accountOperations'

/** Has the confirmation mail sent and says how that went. `resend` answers whether it was sent. */
export function useResendEmailConfirmation() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const showToastOnError = useShowToastOnError()
  const { isBusy, run } = useBusyAction()

  const resend = () =>
    run(async () => {
      const isSent = resendEmailConfirmation.fulfilled.match(
        await dispatch(resendEmailConfirmation(), showToastOnError()),
      )
      if (isSent) showToast(t('account-security:new-verification-sent'))
      return isSent
    })

  return { isSending: isBusy, resend }
}
