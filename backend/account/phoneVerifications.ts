/*
 * Proves by a code that a phone number is the user's, both in a sign-up and for somebody signed
 * in. A row in phone_verifications carries the state from request to request: openVerification
 * ties it to the session, the PUT route stores the number, a send route delivers a code, and a
 * finish route checks it. phoneNumberRoutes builds the steps in between for both uses. The number
 * reaches a signed-in user's account only in the finish route here.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, notFound, notSignedIn } from '../frame/refusal.ts'
import { type Call, route, routeWithBody } from '../frame/routing.ts'
import { changeUser } from '../users/users.ts'
import { currentCode, deliverCode, dropCode, newCode, refuseWrongCode } from './oneTimeCodes.ts'

export const PHONE_VERIFICATION_TABLE = `
  CREATE TABLE phone_verifications (
    id INTEGER PRIMARY KEY AUTOINCREMENT, sessionId TEXT NOT NULL, userId INTEGER, applicant JSON, phoneNumber TEXT,
    isDone BOOLEAN NOT NULL DEFAULT 0
  );`

export type Applicant = { name: string; email: string; passwordHash: string }

type Verification = {
  id: number
  /** In a sign-up, known once the account is made. */
  userId: number | null
  /** Only in a sign-up, until the account is made. */
  applicant: Applicant | null
  phoneNumber: string | null
  isDone: boolean
}

/**
 * Issuing, dropping and checking a code must all use this same key. Verification 7 has "phone:7".
 */
export const purposeOf = ({ id }: Verification) => `phone:${id}` as const

/**
 * The owner is either a user or an applicant, and the column of the other one stays NULL.
 */
export function openVerification({ db, sessionId }: Call, owner: { userId: number } | { applicant: Applicant }) {
  if (!sessionId) throw notSignedIn()
  const id = db.insert('phone_verifications', { sessionId, ...owner })
  return { smsVerification: new api.SmsVerification({ id, isDone: false }) }
}

/** Ids can be guessed, so a verification answers only the session that opened it. */
export function getVerification({ db, params, sessionId }: Call<'id'>) {
  const sql = 'SELECT * FROM phone_verifications WHERE id = ? AND sessionId = ?'
  const verification = db.get<Verification>(sql, params.id, sessionId)
  if (!verification) throw notFound('This verification has ended. Please go back and start again.')
  return verification
}

/**
 * Guards the steps that change the number or send a code. The finish routes call getVerification
 * directly, because they still answer a repeat once the verification is done.
 */
function getOpenVerification(call: Call<'id'>) {
  const verification = getVerification(call)
  if (verification.isDone) throw badInput('This number is already verified.')
  return verification
}

export function requireFreeNumber(db: Database, { phoneNumber, userId }: Verification) {
  if (!phoneNumber) throw badInput('Enter your phone number first.')
  // In a sign-up userId is null, and "id IS NOT NULL" holds for every user, so any holder of the
  // number counts. With "!=" the comparison would yield NULL and find nobody. A signed-in user's
  // own row is left out, so they may verify the number they already have.
  if (db.get('SELECT id FROM users WHERE phoneNumber = ? AND id IS NOT ?', phoneNumber, userId)) {
    throw badInput('This number belongs to another account. Please use a different one.')
  }
  return phoneNumber
}

/** The steps between opening and finishing, which are the same for a sign-up and for a signed-in user. */
export function phoneNumberRoutes(base: '/v1/sms/verification' | '/v1/users/self/sms/verification') {
  const send = (channel: 'sms' | 'call', codeFor: typeof newCode) => (call: Call<'id'>) => {
    const verification = getOpenVerification(call)
    // Checked again at every sending, since another account may have taken the number after it was
    // entered.
    const phoneNumber = requireFreeNumber(call.db, verification)
    deliverCode(call.db, channel, phoneNumber, codeFor(call.db, purposeOf(verification)))
    return {}
  }

  return [
    routeWithBody(`PUT ${base}/{id}`, api.UpdateSmsVerificationRequest, api.Empty, (call, request) => {
      const verification = getOpenVerification(call)
      // "+1 (415) 555-0123" becomes "4155550123". Dropping a leading 1 can't spoil a valid number,
      // because the area code must start with 2 to 9.
      const phoneNumber = request.phoneNumber.replace(/\D/g, '').replace(/^1/, '')
      if (!/^[2-9]\d{9}$/.test(phoneNumber)) throw badInput('Enter a US phone number with its area code.')
      requireFreeNumber(call.db, { ...verification, phoneNumber })
      call.db.update('phone_verifications', verification.id, { phoneNumber })
      // A code proves the number that it went to, and no other.
      dropCode(call.db, purposeOf(verification))
      return {}
    }),
    route(`POST ${base}/{id}/send`, api.Empty, send('sms', newCode)),
    route(`POST ${base}/{id}/send/phone`, api.Empty, send('call', currentCode)),
  ]
}

export const ownPhoneRoutes = [
  route('POST /v1/users/self/sms/verification', api.SmsVerificationResponse, (call) =>
    openVerification(call, { userId: call.requireUser() }),
  ),

  ...phoneNumberRoutes('/v1/users/self/sms/verification'),

  routeWithBody(
    'POST /v1/users/self/sms/verification/{id}/finish',
    api.CreateSmsUserRequest,
    api.Empty,
    (call, body) => {
      const { db } = call
      const userId = call.requireUser()
      const verification = getVerification(call)
      const refusal = refuseWrongCode(db, purposeOf(verification), body.captcha, userId)
      // A repeat after the number was saved gets the same empty answer, and nothing is written
      // twice.
      if (refusal || verification.isDone) return refusal ?? {}
      // If the number has been taken meanwhile, this throws before either write, and the
      // verification stays open.
      changeUser(db, userId, { phoneNumber: requireFreeNumber(db, verification) })
      db.update('phone_verifications', verification.id, { isDone: true })
      return {}
    },
  ),
]
