import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { Refusal } from '../frame/refusal.ts'
import { routeWithBody } from '../frame/routing.ts'
import { startSession } from '../session/sessions.ts'
import { matchesPassword } from '../users/passwords.ts'
import { toUser, toUserProfile } from '../users/userMessages.ts'
import { changeUser, findUserByEmail, type UserRow } from '../users/users.ts'
import { deliverCode, dropCode, newCode, refuseWrongCode } from './oneTimeCodes.ts'
import { issueResetToken } from './passwordResets.ts'

/** Nothing once the right code came with the request. The messages are the masked number, which the app shows. */
function askForCode(db: Database, user: UserRow, request: api.LoginRequest) {
  if (!user.needsSignInCode || !user.phoneNumber) return undefined
  const purpose = `sign-in:${user.id}` as const
  if (request.mfaCode) {
    const refusal = refuseWrongCode(db, purpose, request.mfaCode)
    if (!refusal) dropCode(db, purpose)
    return refusal
  }

  const destination = `(***) ***-${user.phoneNumber.slice(-4)}`
  const hasAgreed = user.hasAgreedToCodes || request.mfaSMSConsent || request.mfaVoiceConsent
  if (!hasAgreed) return new Refusal(403, 'MFA_SMS_CONSENT_REQUIRED', destination)
  changeUser(db, user.id, { hasAgreedToCodes: true })
  deliverCode(db, request.mfaVoiceConsent ? 'call' : 'sms', user.phoneNumber, newCode(db, purpose))
  return new Refusal(403, 'MFA_REQUIRED', destination)
}

function askForNewPassword(db: Database, user: UserRow) {
  if (!user.needsNewPassword) return undefined
  const loginFailure = new api.LoginFailure({
    reason: api.LoginFailure.LoginFailureReason.PASSWORD_UPDATE_REQUIRED,
    passwordResetToken: issueResetToken(db, user.id),
  })
  return new Refusal(403, 'PASSWORD_UPDATE_REQUIRED', 'Choose a stronger password to sign in.', { loginFailure })
}

export const signInRoute = routeWithBody('POST /v1/login', api.LoginRequest, api.LoginResponse, (call, request) => {
  const { db } = call
  const user = findUserByEmail(db, request.email.trim())
  if (!user || !matchesPassword(request.password, user.passwordHash)) {
    throw new Refusal(401, 'EMAIL_LOGIN_FAILED', 'This email address and password don’t match. Please try again.', {
      exception: 'PasswordNotMatchException',
    })
  }
  // In this order: a reset token must not be a way around the code.
  const refusal = askForCode(db, user, request) ?? askForNewPassword(db, user)
  if (refusal) return refusal

  const viewer = { ...call, userId: user.id }
  return { token: startSession(db, user.id), user: toUser(viewer, user), profile: toUserProfile(viewer, user) }
})
