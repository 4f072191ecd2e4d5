/*
 * Compares the identity form with the saved email and derives which parts change and which MFA
 * action type describes that.
 */
import { api } from '@/schema/api'

export type IdentityForm = { email: string; currentPassword: string; password: string; confirmation: string }

/** What a form would change, by the name that the analytics give it. */
export function changeOf({ email, currentPassword, password }: IdentityForm, presentEmail: string) {
  // An empty new password, or one equal to the current password, is no change. With the email
  // untouched, 'old1' as current and 'new1' as new password give MFA_ACTION_TYPE_KEY_PASSWORD.
  const isPasswordChanged = password !== '' && password !== currentPassword
  const isEmailChanged = email !== presentEmail
  const Type = api.TrackRequest.MfaActionType
  const withPassword = isEmailChanged ? Type.MFA_ACTION_TYPE_KEY_EMAIL_PASSWORD : Type.MFA_ACTION_TYPE_KEY_PASSWORD
  const withoutPassword = isEmailChanged ? Type.MFA_ACTION_TYPE_KEY_EMAIL : Type.MFA_ACTION_TYPE_NONE
  return { isPasswordChanged, isEmailChanged, mfaActionType: isPasswordChanged ? withPassword : withoutPassword }
}
