/*
 * Signs a user in with email and password. The route checks the password first, then asks for a
 * code and then for a stronger password, as far as the account needs them. askForCode and
 * askForNewPassword return a Refusal when something is still due and undefined otherwise, so "??"
 * stops at the first open step. The app sends the whole request again with the code or the consent
 * added. A session starts only in signedInAs, which the provider sign-ins share.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { Refusal } from '../frame/refusal.ts'
import { routeWithBody, type Viewer } from '../frame/routing.ts'
import { startSession } from '../session/sessions.ts'
import { matchesPassword } from '../users/passwords.ts'
import { toUser, toUserProfile } from '../users/userMessages.ts'
import { changeUser, findUserByEmail, type UserRow } from '../users/users.ts'
import { refuseWrongGuess } from './limits.ts'
import { deliverCode, dropCode, maskEmail, maskNumber, newCode, refuseWrongCode } from './oneTimeCodes.ts'
import { issueResetToken } from './passwordResets.ts'

const codeNumberOf = (user: UserRow) => user.needsSignInCode && user.phoneNumber

export const signsInWithCode = (user: UserRow) => Boolean(codeNumberOf(user) || user.needsEmailCode)

/** Nothing once the right code came with the request. The messages are the masked destination, which the app shows. */
function askForCode(db: Database, user: UserRow, request: api.LoginRequest) {
  if (!signsInWithCode(user)) return undefined
  const phoneNumber = codeNumberOf(user)
  const purpose = `sign-in:${user.id}` as const
  if (request.mfaCode) {
    const refusal = refuseWrongCode(db, purpose, request.mfaCode, user.id)
    // The code is dropped as soon as it is accepted, so the next sign-in needs a new one.
    if (!refusal) dropCode(db, purpose)
    return refusal
  }

  // Without a number to send to, signsInWithCode can only have held because of needsEmailCode.
  if (!phoneNumber) {
    deliverCode(db, 'email', user.email, newCode(db, purpose))
    return new Refusal(403, 'MFA_REQUIRED', maskEmail(user.email))
  }

  const destination = maskNumber(phoneNumber)
  // No text or call goes out before the user has agreed, now or earlier. The consent is stored
  // below, so later sign-ins don't ask again.
  const hasAgreed = user.hasAgreedToCodes || request.mfaSMSConsent || request.mfaVoiceConsent
  if (!hasAgreed) return new Refusal(403, 'MFA_SMS_CONSENT_REQUIRED', destination)
  changeUser(db, user.id, { hasAgreedToCodes: true })
  deliverCode(db, request.mfaVoiceConsent ? 'call' : 'sms', phoneNumber, newCode(db, purpose))
  return new Refusal(403, 'MFA_REQUIRED', destination)
}

/**
 * The token is issued as not mailed: a reset with it neither marks the address as verified nor
 * removes provider links and payout details.
 */
function askForNewPassword(db: Database, user: UserRow) {
  if (!user.needsNewPassword) return undefined
  const loginFailure = new api.LoginFailure({
    reason: api.LoginFailure.LoginFailureReason.PASSWORD_UPDATE_REQUIRED,
    passwordResetToken: issueResetToken(db, user.id, false),
  })
  return new Refusal(403, 'PASSWORD_UPDATE_REQUIRED', 'Choose a stronger password to sign in.', { loginFailure })
}

/** The answer to a sign-in that has passed all checks. */
export function signedInAs(caller: Viewer, user: UserRow) {
  // The caller isn't signed in yet, so the messages must be built as seen by the user who is just
  // entering.
  const viewer = { ...caller, userId: user.id }
  return { token: startSession(viewer.db, user.id), user: toUser(viewer, user), profile: toUserProfile(viewer, user) }
}

export const signInRoute = routeWithBody('POST /v1/login', api.LoginRequest, api.LoginResponse, (call, request) => {
  const { db } = call
  const email = request.email.trim()
  const user = findUserByEmail(db, email)
  // An unknown address counts as a wrong password and gets the same message, so the answer doesn't
  // tell whether an account exists.
  const isRight = user !== undefined && matchesPassword(request.password, user.passwordHash)
  const mismatch = new Refusal(
    401,
    'EMAIL_LOGIN_FAILED',
    'This email address and password don’t match. Please try again.',
    { exception: 'PasswordNotMatchException' },
  )
  const wrongPassword = refuseWrongGuess(db, 'wrongPassword', email, isRight, mismatch)
  if (wrongPassword || !user) return wrongPassword ?? mismatch
  // In this order: a reset token must not be a way around the code.
  const refusal = askForCode(db, user, request) ?? askForNewPassword(db, user)
  return refusal ?? signedInAs(call, user)
})
