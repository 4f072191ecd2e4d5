import { useTranslation } from 'react-i18next'
import type { callPhone, sendSms } from '@/core/api/endpoints/sms'
import type { ErrorHandler } from '@/core/api/errorResult'
import { logOnError } from '@/core/api/logOnError'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { useAlert } from '@/core/ui/useAlert'
import type { TextKey } from '@/locales/i18n'

type Service = { sendSms: typeof sendSms; callPhone: typeof callPhone }

/** Asks for a verification's code once more and says how that went. */
export function useCodeDelivery(service: Service, id: number) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const { showAlert } = useAlert()

  const onError: ErrorHandler = (errorResult) => {
    logOnError(errorResult)
    showAlert({ message: errorResult.friendlyErrorMessage })
  }

  const askBy = (operation: typeof sendSms, confirmation: TextKey) => async () => {
    const result = await dispatch(operation({ id }), onError)
    if (operation.fulfilled.match(result)) showToast(t(confirmation))
  }

  return {
    resendCode: askBy(service.sendSms, 'phone-verification:verification-code-resent'),
    callMe: askBy(service.callPhone, 'phone-verification:verification-call-sent'),
  }
}
