import { useTranslation } from 'react-i18next'
import { mfa_sms_consent_screen_view, mfa_sms_consent_tap_send_code } from '@/core/account/events/mfaEvents'
import { SmsMFAConsentView } from '@/core/account/SmsMFAConsentView'
import { useTrackOnSettledFocus } from '@/core/analytics/useViewEvent'
import { mfaSend } from '@/core/api/endpoints/mfa'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { LoadingStateOverlay } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useMFAVerificationContext } from './mfaVerificationContext'
import { useOfferPhoneOnError } from './useOfferPhoneOnError'

export function KeyActionsSmsMFAConsentScreen() {
  const { t } = useTranslation()
  const { action, message, mfaActionType } = useMFAVerificationContext().args
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { isBusy, run } = useBusyAction()
  const onError = useOfferPhoneOnError({
    title: t('mfa:register-phone-number-title'),
    accept: t('mfa:register-phone-number-button'),
    decline: t('mfa:cancel'),
  })
  useTrackOnSettledFocus(() => dispatch(mfa_sms_consent_screen_view.trackThunk({ mfaAction: mfaActionType })))

  const sendCode = (type: api.MFAType) =>
    run(async () => {
      dispatch(mfa_sms_consent_tap_send_code.trackThunk({ mfaAction: mfaActionType }))
      const result = await dispatch(mfaSend(new api.MFASendRequest({ action, type })), onError)
      if (mfaSend.fulfilled.match(result) && navigation.isFocused()) {
        navigation.navigate('KeyActionsMFAVerificationScreen', { mfaActionType })
      }
    })

  return (
    <>
      <SmsMFAConsentView
        title={t('mfa:sms-consent-title')}
        description={t('mfa:sms-consent-description')}
        message={message}
        onSendPress={() => sendCode(api.MFAType.MFA_TYPE_SMS)}
        onCallPress={() => sendCode(api.MFAType.MFA_TYPE_VOICE)}
      />
      {isBusy && <LoadingStateOverlay />}
    </>
  )
}
