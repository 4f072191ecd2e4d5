import { UserAgreementConsentPrompt } from '@/core/account/UserAgreementConsentPrompt'
import { returnFromNotice } from '@/core/navigation/openRoute'
import { useIgnoreHardwareBack } from '@/core/navigation/useHardwareBack'
import { useUserAgreementConsentContext } from './noticeContexts'

export function UserAgreementConsentScreen() {
  const { consentPromptContent } = useUserAgreementConsentContext().args
  useIgnoreHardwareBack()

  if (!consentPromptContent) return null
  return (
    <UserAgreementConsentPrompt
      consentPromptContent={consentPromptContent}
      onSuccess={() => returnFromNotice('UserAgreementConsent')}
    />
  )
}
