import type { api } from '@/schema/api'

/** Who wants the check: the user, or the marketplace by refusing something. */
export type KycTrigger = 'user' | 'admin'

declare module '@/core/navigation/routes' {
  interface Routes {
    TrustAndVerification: undefined
    EmailVerification: undefined
    GovernmentIdVerification: { kycTrigger: KycTrigger }
    CipVerification: undefined
    CipAddressSelect: undefined
    CipForm: { address?: api.KycCipAddress }
  }
}
