import { useTranslation } from 'react-i18next'
import * as events from '@/core/account/events/mfaEvents'
import { MFAVerificationForm, resendOptionsFor } from '@/core/account/MFAVerificationForm'
import { useTrackOnSettledFocus } from '@/core/analytics/useViewEvent'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { LoadingStateOverlay } from '@/design'
import { api } from '@/schema/api'
import { AT_LOGIN, useSecondFactorLogin } from '../hooks/useSecondFactorLogin'
import type { SecondFactor } from '../operations/loginOperations'

const CONSENTS: Partial<Record<api.MfaResendRequest.Type, SecondFactor>> = {
  [api.MfaResendRequest.Type.SMS]: { mfaSMSConsent: true },
  [api.MfaResendRequest.Type.VOICE]: { mfaVoiceConsent: true },
}

export function SignInMFAVerificationScreen() {
  const { t } = useTranslation()
  const params = useAppRouteParams('SmsMFAVerify')
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const { isBusy, attempt } = useSecondFactorLogin(params)

  const track = (event: typeof events.mfa_code_entry_view) => () => dispatch(event.trackThunk(AT_LOGIN))
  useTrackOnSettledFocus(track(events.mfa_code_entry_view))

  const submit = (mfaCode: string, onError: ErrorHandler) =>
    attempt({
      factor: { mfaCode },
      onStart: track(events.mfa_code_entry_next_tap),
      onSignedIn: track(events.mfa_code_entry_submission_success),
      onError,
    })

  const askAgain = (type: api.MfaResendRequest.Type) =>
    attempt({
      factor: CONSENTS[type] ?? {},
      onStart: track(events.mfa_code_entry_resend_tap),
      onCodeSent: () => showToast(t('mfa:verification-code-resent')),
      onError: ({ friendlyErrorMessage }) => showToast(friendlyErrorMessage),
    })

  return (
    <>
      <MFAVerificationForm
        message={params.message}
        mfaActionType={AT_LOGIN.mfaAction}
        {...resendOptionsFor(params.message)}
        submit={submit}
        onResendPress={askAgain}
      />
      {isBusy && <LoadingStateOverlay />}
    </>
  )
}
