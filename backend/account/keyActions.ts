import { api } from '../../src/schema/api.ts'
import { badInput, Refusal } from '../frame/refusal.ts'
import { type Call, routeWithBody } from '../frame/routing.ts'
import { MINUTE, now } from '../frame/time.ts'
import { endSessions } from '../session/sessions.ts'
import { hashPassword, matchesPassword } from '../users/passwords.ts'
import { changeUser, getUser, type UserRow } from '../users/users.ts'
import { sendConfirmationLink } from './emailConfirmations.ts'
import { refuseWrongGuess } from './limits.ts'
import { deliverCode, dropCode, maskNumber, newCode, refuseWrongCode } from './oneTimeCodes.ts'
import { sendResetLink } from './passwordResets.ts'
import { lengthFaultOf } from './passwordRules.ts'
import { emailFaultOf, requireFreeAddress } from './signUp.ts'

/** A right code allows one change, in the session that typed it. */
export const CODE_PROOF_TABLE = `
  CREATE TABLE code_proofs (id INTEGER PRIMARY KEY AUTOINCREMENT, sessionId TEXT NOT NULL, expires TIME NOT NULL);`

const PROOF_LIFETIME = 10 * MINUTE
const EMAIL_REPLACED = 'Your email address has changed. Please check the new one.'

/**
 * An account made with Google, Facebook or Apple has no password to prove who changes it. Its first one comes by a
 * mailed link only, or whoever holds the open phone could take the account. An address that nobody has verified may be
 * mistyped, so it can still be changed.
 */
const isWithoutProof = (user: UserRow) => !user.passwordHash && user.isEmailVerified

const needsCode = (user: UserRow) => !isWithoutProof(user) && (user.needsSignInCode || user.needsEmailCode)
const purposeOf = ({ sessionId }: Call) => `key-action:${sessionId}` as const

/** The code goes to the phone, never to the email address: that may be what is being changed. */
function numberOf({ phoneNumber }: UserRow) {
  if (phoneNumber) return phoneNumber
  throw new Refusal(400, 'PHONE_NUMBER_NOT_VERIFIED', 'For this change, we need to send a code to your phone.')
}

function sendCode(call: Call, isCall: boolean) {
  const phoneNumber = numberOf(getUser(call.db, call.requireUser()))
  deliverCode(call.db, isCall ? 'call' : 'sms', phoneNumber, newCode(call.db, purposeOf(call)))
  return maskNumber(phoneNumber)
}

function spendProof({ db, sessionId }: Call) {
  const isProven = db.run('DELETE FROM code_proofs WHERE sessionId = ? AND expires > ?', sessionId, now()) > 0
  if (!isProven) throw new Refusal(403, 'MFA_REQUIRED', 'This change needs a one-time code. Please try again.')
}

function changeIdentity(call: Call, user: UserRow, email: string, password: string) {
  const { db } = call
  const isNewAddress = email.toLowerCase() !== user.email.toLowerCase()
  const fault = emailFaultOf(email) ?? (password ? lengthFaultOf(password) : undefined)
  if (fault) throw badInput(fault)
  if (isNewAddress) requireFreeAddress(db, email)

  changeUser(db, user.id, { email })
  if (isNewAddress || password) db.run('DELETE FROM password_resets WHERE userId = ?', user.id)
  if (password) {
    changeUser(db, user.id, { passwordHash: hashPassword(password), needsNewPassword: false })
    endSessions(db, user.id, call.sessionId)
  }
  if (!isNewAddress) return 'Your changes are saved'
  changeUser(db, user.id, { isEmailVerified: false, needsEmailCode: false })
  sendConfirmationLink(db, getUser(db, user.id))
  return 'Saved. We sent a link to verify your new address.'
}

export const keyActionRoutes = [
  routeWithBody('POST /v1/mfa/assess', api.MFAAssessRequest, api.MFAAssessResponse, ({ db, requireUser }) => {
    const user = getUser(db, requireUser())
    if (!needsCode(user)) return { isMfaRequired: false }
    return { isMfaRequired: true, type: api.MFAType.MFA_TYPE_SMS, maskedMfaCodeDestination: maskNumber(numberOf(user)) }
  }),

  routeWithBody('POST /v1/mfa/send', api.MFASendRequest, api.MFASendResponse, (call, { type }) => ({
    maskedMfaCodeDestination: sendCode(call, type === api.MFAType.MFA_TYPE_VOICE),
  })),

  routeWithBody('POST /v1/mfa/resend', api.MfaResendRequest, api.Empty, (call, { type }) => {
    sendCode(call, type === api.MfaResendRequest.Type.VOICE)
    return {}
  }),

  routeWithBody('POST /v1/mfa/verify', api.MFAVerifyRequest, api.MFAVerifyResponse, (call, { mfaCode }) => {
    const { db, sessionId } = call
    const refusal = refuseWrongCode(db, purposeOf(call), mfaCode, call.requireUser())
    if (refusal) return refusal
    // The code stays until the change is made, so that it works again when this answer gets lost.
    return { mfaCodeId: db.insert('code_proofs', { sessionId, expires: now() + PROOF_LIFETIME }) }
  }),

  routeWithBody(
    'PUT /v1/users/self/identity',
    api.UpdateIdentityRequest,
    api.UpdateIdentityResponse,
    (call, request) => {
      const user = getUser(call.db, call.requireUser())
      const email = request.email.trim()
      if (isWithoutProof(user) && (email !== user.email || request.password)) {
        // With a password, each sign-in would ask for a code, perhaps on a phone that is lost. So the link also
        // switches codes off, which the open settings allow anyway.
        sendResetLink(call.db, user, user.needsSignInCode)
        return badInput(`To change this, choose a password first. We’ve sent a link to ${user.email}.`)
      }
      // The new password counts too: when the first answer got lost, it is the current one by the time the change is
      // sent again.
      const typed = [request.currentPassword, request.password]
      const isRight = !user.passwordHash || typed.some((password) => matchesPassword(password, user.passwordHash))
      const mismatch = badInput('Your current password isn’t right.', { exception: 'PasswordNotMatchException' })
      const refusal = refuseWrongGuess(call.db, 'wrongPassword', user.email, isRight, mismatch)
      if (refusal) return refusal
      if (needsCode(user)) spendProof(call)
      dropCode(call.db, purposeOf(call))
      // The phone may show an address that another phone has replaced.
      if (email !== user.email) call.requireShown({ email: user.email }, EMAIL_REPLACED)
      return { message: changeIdentity(call, user, email, request.password) }
    },
  ),
]
