import type { api } from '@/schema/api'

declare module '@/core/navigation/routes' {
  interface Routes {
    Maintenance: { message: string }
    UserSuspended: { suspendedReason: api.UserSuspendedReason; errorMessage?: string }
    UserAgreementConsent: { consentPromptContent?: api.UserAgreementConsentModal }
  }
}
