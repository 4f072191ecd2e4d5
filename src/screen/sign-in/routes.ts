import type { NestedScreen } from '@/core/navigation/routes'
import type { FacebookConfirmationRequiredError } from './social/facebookOperations'

/** `message` is the masked destination of the code. */
export type SecondFactorParams = { email: string; password: string; message: string }
type RenewalParams = { email: string; passwordResetToken: string }

declare module '@/core/navigation/routes' {
  interface Routes {
    SignIn: NestedScreen | undefined
    SignInTop: undefined
    Login: { email?: string }
    EmailRegisterCombined: undefined
    PasswordRegister: RenewalParams
    SignUpConfirm: { type: 'apple' | 'facebook'; error?: FacebookConfirmationRequiredError }
    GenderSelect: { inviteLinkEnabled: boolean }
    SignUpTermsConsent: undefined
    ForgotPassword: { email?: string }
    InvitationCode: undefined
    InvitationCodeVerification: undefined
    SmsMFAConsent: SecondFactorParams
    SmsMFAVerify: SecondFactorParams
    WeakPasswordWarning: RenewalParams
    PasswordUpdated: { email: string }
  }
}
