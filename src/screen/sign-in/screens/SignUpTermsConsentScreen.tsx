import { useTranslation } from 'react-i18next'
import { UserAgreementConsentPrompt } from '@/core/account/UserAgreementConsentPrompt'
import { ErrorScreenOverlay, LoadingStateOverlay } from '@/design'
import { useNoWayBack } from '../hooks/useNoWayBack'
import { useSignUpConsent } from '../hooks/useSignUpConsent'

export function SignUpTermsConsentScreen() {
  const { t } = useTranslation()
  const { prompt, retry, finish } = useSignUpConsent()
  useNoWayBack()

  switch (prompt.status) {
    case 'loading':
      return <LoadingStateOverlay />
    case 'failed':
      return <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: retry }} />
    case 'loaded':
      return <UserAgreementConsentPrompt consentPromptContent={prompt.content} isSignup onSuccess={finish} />
  }
}
