import type { api } from '@/schema/api'

/** The sign-up has screens of these names too; only its "PhoneVerification" gets an id. */
export type PhoneVerificationParams = { id: number } | undefined

export type MFAVerificationParams = {
  /** Without one the stack starts at the code. */
  screen?: 'KeyActionsSmsMFAConsentScreen'
  action: api.MFAAction
  /** The masked destination of the code. */
  message: string
  mfaActionType: api.TrackRequest.MfaActionType
  onComplete: () => void
}

declare module '@/core/navigation/routes' {
  interface Routes {
    AccountSecurity: undefined
    MFAVerification: MFAVerificationParams
    KeyActionsSmsMFAConsentScreen: undefined
    KeyActionsMFAVerificationScreen: Pick<MFAVerificationParams, 'mfaActionType'> | undefined
    PhoneVerification: PhoneVerificationParams
    SmsVerification: { id: number; phoneNumber: string }
  }
}
