/*
 * Makes accounts with a password, in stages. The first route checks the details and parks them as
 * the applicant of a phone verification, the shared phone routes follow, and the finish route
 * creates the user once the code is right. Until then there is no row in users. A new account
 * starts with a demand for consent to the user agreement, which the last two routes show and
 * clear.
 */
import { api } from '../../src/schema/api.ts'
import { consentModal } from '../frame/appWideRefusals.ts'
import type { Database } from '../frame/database.ts'
import { badInput, Refusal } from '../frame/refusal.ts'
import { routeWithBody } from '../frame/routing.ts'
import { startSession } from '../session/sessions.ts'
import { hashPassword } from '../users/passwords.ts'
import { setDemand } from '../users/standing.ts'
import { toUser } from '../users/userMessages.ts'
import { createUser, findUserByEmail, getUser } from '../users/users.ts'
import { nameFaultOf } from './nameRules.ts'
import { refuseWrongCode } from './oneTimeCodes.ts'
import { lengthFaultOf } from './passwordRules.ts'
import {
  getVerification,
  openVerification,
  phoneNumberRoutes,
  purposeOf,
  requireFreeNumber,
} from './phoneVerifications.ts'

const EMAIL = /^[\w.%+-]{1,256}@[a-z\d][a-z\d-]*(\.[a-z\d][a-z\d-]*)+$/i

export const emailFaultOf = (email: string) =>
  EMAIL.test(email) ? undefined : 'Enter a full email address, like name@example.com.'

/**
 * The advice is joined on directly after the full stop, so it must begin with a space.
 */
export function requireFreeAddress(db: Database, email: string, advice = '') {
  if (findUserByEmail(db, email))
    throw new Refusal(409, 'DUPLICATED_EMAIL', `This email address already has an account.${advice}`)
}

export const signUpRoutes = [
  routeWithBody('POST /v1/sms/verification', api.CreateSmsRequest, api.SmsVerificationResponse, (call, request) => {
    const { password } = request
    const [name, email] = [request.name.trim(), request.email.trim()]
    const fault = emailFaultOf(email) ?? nameFaultOf(name) ?? lengthFaultOf(password)
    if (fault) throw badInput(fault)
    requireFreeAddress(call.db, email)
    // Only the hash is kept while the verification is open, never the password as typed.
    return openVerification(call, { applicant: { name, email, passwordHash: hashPassword(password) } })
  }),

  ...phoneNumberRoutes('/v1/sms/verification'),

  // The code stays valid for its ten minutes: if the answer gets lost, the repeat signs in the same account.
  routeWithBody(
    'POST /v1/sms/verification/{id}/finish',
    api.CreateSmsUserRequest,
    api.CreateSmsUserResponse,
    (call, { captcha }) => {
      const { db } = call
      const verification = getVerification(call)
      // No user exists yet in a sign-up, so the phone number goes where the other callers pass a
      // user's id.
      const refusal = refuseWrongCode(db, purposeOf(verification), captcha, verification.phoneNumber)
      if (refusal) return refusal

      const { id, applicant, isDone } = verification
      // A finished sign-up has its userId in the row, which lets a repeat in. An unfinished
      // verification that a signed-in user opened has no applicant, stays null here and is refused
      // below.
      let userId = isDone ? verification.userId : null
      if (applicant) {
        // Both address and number were free when they were entered, but somebody else may have
        // registered with them since.
        requireFreeAddress(db, applicant.email)
        const phoneNumber = requireFreeNumber(db, verification)
        userId = createUser(db, { ...applicant, phoneNumber, demands: ['USER_AGREEMENT_CONSENT_REQUIRED'] })
        // Clearing the applicant makes a repeat skip the creation, and the password hash doesn't
        // linger in this table.
        db.update('phone_verifications', id, { userId, applicant: null, isDone: true })
      }
      if (userId === null) throw badInput('This verification isn’t part of a sign-up.')
      return { token: startSession(db, userId), user: toUser({ ...call, userId }, getUser(db, userId)) }
    },
  ),

  routeWithBody(
    'POST /v1/user_agreement/get_consent_modal',
    api.GetUserAgreementConsentModalRequest,
    api.GetUserAgreementConsentModalResponse,
    (call) => {
      const isDue = getUser(call.db, call.requireUser()).demands.includes('USER_AGREEMENT_CONSENT_REQUIRED')
      return isDue ? { userAgreementConsentModal: consentModal(call) } : {}
    },
  ),

  routeWithBody(
    'POST /v1/user_agreement/consent',
    api.ConsentUserAgreementRequest,
    api.ConsentUserAgreementResponse,
    (call, { kinds }) => {
      const userId = call.requireUser()
      // Every kind that the modal lists must be accepted. Additional kinds in the request make no
      // difference.
      const isComplete = consentModal(call).kinds.every((kind) => kinds.includes(kind))
      if (!isComplete) throw badInput('Please accept the Terms of service and the Privacy policy.')
      setDemand(call.db, userId, 'USER_AGREEMENT_CONSENT_REQUIRED', false)
      return {}
    },
  ),
]
