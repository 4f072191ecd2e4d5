import { useTranslation } from 'react-i18next'
import { mfa_sms_consent_screen_view, mfa_sms_consent_tap_send_code } from '@/core/account/events/mfaEvents'
import { SmsMFAConsentView } from '@/core/account/SmsMFAConsentView'
import { useTrackOnSettledFocus } from '@/core/analytics/useViewEvent'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { LoadingStateOverlay } from '@/design'
import { AT_LOGIN, useSecondFactorLogin } from '../hooks/useSecondFactorLogin'

export function SignInSmsMFAConsentScreen() {
  const { t } = useTranslation()
  const params = useAppRouteParams('SmsMFAConsent')
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, attempt } = useSecondFactorLogin(params)
  useTrackOnSettledFocus(() => dispatch(mfa_sms_consent_screen_view.trackThunk(AT_LOGIN)))

  const askForCode = (channel: 'text' | 'call') =>
    attempt({
      factor: { mfaSMSConsent: channel === 'text', mfaVoiceConsent: channel === 'call' },
      onStart: () => dispatch(mfa_sms_consent_tap_send_code.trackThunk(AT_LOGIN)),
      onCodeSent: () => navigation.navigate('SmsMFAVerify', params),
      onError: showDialogOnError(),
    })

  return (
    <>
      <SmsMFAConsentView
        title={t('sign-in:sms-consent-title')}
        description={t('sign-in:sms-consent-description')}
        message={params.message}
        onSendPress={() => askForCode('text')}
        onCallPress={() => askForCode('call')}
      />
      {isBusy && <LoadingStateOverlay />}
    </>
  )
}
