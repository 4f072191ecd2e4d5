import { randomInt } from 'node:crypto'
import { sendToOutbox } from '../control/outbox.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { MINUTE, now } from '../frame/time.ts'
import { refuseWrongGuess, spendFromLimit } from './limits.ts'

const LIFETIME = 10 * MINUTE

export const ONE_TIME_CODE_TABLE = `
  CREATE TABLE one_time_codes (id TEXT PRIMARY KEY, code TEXT NOT NULL, expires TIME NOT NULL);`

/** What a code proves. Each purpose has one code at a time. */
export type Purpose = `sign-in:${number}` | `phone:${number}` | `key-action:${string}`

const findLiveCode = (db: Database, purpose: Purpose) =>
  db.column<string>('SELECT code FROM one_time_codes WHERE id = ? AND expires > ?', purpose, now())[0]

export function dropCode(db: Database, purpose: Purpose) {
  db.run('DELETE FROM one_time_codes WHERE id = ?', purpose)
}

export function newCode(db: Database, purpose: Purpose, code = String(randomInt(1_000_000)).padStart(6, '0')) {
  dropCode(db, purpose)
  db.insert('one_time_codes', { id: purpose, code, expires: now() + LIFETIME })
  return code
}

/** The code that was sent last if it still works, for another ten minutes, else a new one. */
export const currentCode = (db: Database, purpose: Purpose) => newCode(db, purpose, findLiveCode(db, purpose))

export const maskNumber = (phoneNumber: string) => `(***) ***-${phoneNumber.slice(-4)}`
export const maskEmail = (email: string) => email.replace(/^(.).*@/, '$1***@')

export function deliverCode(db: Database, channel: 'sms' | 'call' | 'email', recipient: string, code: string) {
  if (channel !== 'email') spendFromLimit(db, 'codeSent', recipient)
  sendToOutbox(db, { channel, recipient, code, text: `Your Vendaro code is ${code}. It works for ten minutes.` })
}

/**
 * Nothing for the right code. Return the refusal instead of throwing it, or the wrong try isn't counted. `person` is a
 * user's id, or in a sign-up the phone number: neither a new code nor a new session gives more tries.
 */
export function refuseWrongCode(db: Database, purpose: Purpose, typed: string, person: number | string | null) {
  const code = findLiveCode(db, purpose)
  if (!code) return badInput('This code has expired. Ask for a new one.', { exception: 'SmsTermOfValidityException' })
  const refusal = badInput('That code isn’t right. Check it and try again.')
  return refuseWrongGuess(db, 'wrongCode', String(person), code === typed, refusal)
}
