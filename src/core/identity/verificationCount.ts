import { api } from '@/schema/api'

/** Email address, phone number and government ID. */
export const NEEDED_VERIFICATIONS = 3

/** An ID that is in review counts half. */
export function getCount(profile: api.UserProfile | undefined) {
  if (!profile) return 0
  const { IN_PROGRESS, VERIFIED } = api.KycVerificationStatus
  const { emailVerified, phoneVerified, kycVerificationStatus: status } = profile
  return (
    Number(emailVerified) + Number(phoneVerified) + Number(status === VERIFIED) + Number(status === IN_PROGRESS) / 2
  )
}
