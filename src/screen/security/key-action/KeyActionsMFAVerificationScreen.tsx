import { useTranslation } from 'react-i18next'
import * as events from '@/core/account/events/mfaEvents'
import { MFAVerificationForm, resendOptionsFor } from '@/core/account/MFAVerificationForm'
import { useTrackOnSettledFocus } from '@/core/analytics/useViewEvent'
import { mfaVerify } from '@/core/api/endpoints/mfa'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { LoadingStateOverlay } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { resendMFA } from '../mfaOperations'
import { useMFAVerificationContext } from './mfaVerificationContext'

export function KeyActionsMFAVerificationScreen() {
  const { t } = useTranslation()
  const { args, onComplete } = useMFAVerificationContext()
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const showToastOnError = useShowToastOnError()
  const { isBusy, run } = useBusyAction()

  const track = (event: typeof events.mfa_code_entry_view) =>
    dispatch(event.trackThunk({ mfaAction: args.mfaActionType }))
  useTrackOnSettledFocus(() => track(events.mfa_code_entry_view))

  const submit = (mfaCode: string, onError: ErrorHandler) =>
    run(async () => {
      track(events.mfa_code_entry_next_tap)
      const result = await dispatch(mfaVerify(new api.MFAVerifyRequest({ mfaCode })), onError)
      // Whoever closed the modal meanwhile has given the change up.
      if (!mfaVerify.fulfilled.match(result) || !navigation.isFocused()) return
      track(events.mfa_code_entry_submission_success)
      onComplete()
    })

  const askAgain = (type: api.MfaResendRequest.Type) =>
    run(async () => {
      track(events.mfa_code_entry_resend_tap)
      const result = await dispatch(resendMFA({ type }), showToastOnError())
      if (resendMFA.fulfilled.match(result)) showToast(t('mfa:verification-code-resent'))
    })

  return (
    <>
      <MFAVerificationForm
        message={args.message}
        mfaActionType={args.mfaActionType}
        {...resendOptionsFor(args.message)}
        submit={submit}
        onResendPress={askAgain}
      />
      {isBusy && <LoadingStateOverlay />}
    </>
  )
}
