/** The sign-up has screens of these names too; only its "PhoneVerification" gets an id. */
export type PhoneVerificationParams = { id: number } | undefined

declare module '@/core/navigation/routes' {
  interface Routes {
    PhoneVerification: PhoneVerificationParams
    SmsVerification: { id: number; phoneNumber: string }
  }
}
