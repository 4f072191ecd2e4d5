import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import * as events from '@/core/account/events/mfaEvents'
import { SmsCodeInputForm } from '@/core/account/SmsCodeInputForm'
import { isMaskedPhoneNumber } from '@/core/account/validation'
import { useTrackOnSettledFocus } from '@/core/analytics/useViewEvent'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { LoadingStateOverlay, TextButton } from '@/design'
import { AT_LOGIN, useSecondFactorLogin } from '../hooks/useSecondFactorLogin'
import type { SecondFactor } from '../operations/loginOperations'

export function SignInMFAVerificationScreen() {
  const { t } = useTranslation()
  const params = useAppRouteParams('SmsMFAVerify')
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const { openPath } = useHelpCenter()
  const { isBusy, attempt } = useSecondFactorLogin(params)
  const [mfaCode, setMfaCode] = useState('')
  const isPhone = isMaskedPhoneNumber(params.message)

  const track = (event: typeof events.mfa_code_entry_view) => () => dispatch(event.trackThunk(AT_LOGIN))
  const onError: ErrorHandler = ({ friendlyErrorMessage }) => showToast(friendlyErrorMessage)
  useTrackOnSettledFocus(track(events.mfa_code_entry_view))

  const submit = () =>
    attempt({
      factor: { mfaCode },
      onStart: track(events.mfa_code_entry_next_tap),
      onSignedIn: track(events.mfa_code_entry_submission_success),
      onError,
    })

  const askAgain = (factor: SecondFactor) => () =>
    attempt({
      factor,
      onStart: track(events.mfa_code_entry_resend_tap),
      onCodeSent: () => showToast(t('mfa:verification-code-resent')),
      onError,
    })

  function learnMore() {
    dispatch(events.mfa_code_entry_learn_more_tap.trackThunk(AT_LOGIN))
    openPath(HelpCenterUrlPaths.ARTICLE.ACCOUNT_SECURITY)
  }

  return (
    <>
      <SmsCodeInputForm
        phoneNumber={params.message}
        smsCode={mfaCode}
        setSmsCode={setMfaCode}
        resendCode={askAgain(isPhone ? { mfaSMSConsent: true } : {})}
        callMe={isPhone ? askAgain({ mfaVoiceConsent: true }) : undefined}
        nextButtonOnPress={submit}
      >
        <TextButton kind="text" omitPadding title={t('common:learn-more')} onPress={learnMore} />
      </SmsCodeInputForm>
      {isBusy && <LoadingStateOverlay />}
    </>
  )
}
