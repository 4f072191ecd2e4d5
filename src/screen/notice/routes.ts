import type { api } from '@/schema/api'

declare module '@/core/navigation/routes' {
  interface Routes {
    /** The one screen in each of the three modals below. */
    Notice: undefined
    Maintenance: { message: string }
    UserSuspended: { suspendedReason: api.UserSuspendedReason; errorMessage?: string }
    UserAgreementConsent: { consentPromptContent?: api.UserAgreementConsentModal }
  }
}
