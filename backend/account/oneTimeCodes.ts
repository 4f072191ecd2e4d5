import { randomInt } from 'node:crypto'
import { sendToOutbox } from '../control/outbox.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { MINUTE, now } from '../frame/time.ts'

const MAX_WRONG_TRIES = 5
const LIFETIME = 10 * MINUTE

export const ONE_TIME_CODE_TABLE = `
  CREATE TABLE one_time_codes (
    id TEXT PRIMARY KEY, code TEXT NOT NULL, wrongTries INTEGER NOT NULL DEFAULT 0, expires TIME NOT NULL
  );`

/** What a code proves. Each purpose has one code at a time. */
export type Purpose = `sign-in:${number}` | `phone:${number}` | `key-action:${string}`

type CodeRow = { id: Purpose; code: string; wrongTries: number; expires: number }

const findLiveCode = (db: Database, purpose: Purpose) =>
  db.get<CodeRow>('SELECT * FROM one_time_codes WHERE id = ? AND expires > ?', purpose, now())

export function dropCode(db: Database, purpose: Purpose) {
  db.run('DELETE FROM one_time_codes WHERE id = ?', purpose)
}

export function newCode(db: Database, purpose: Purpose) {
  const code = String(randomInt(1_000_000)).padStart(6, '0')
  dropCode(db, purpose)
  db.insert('one_time_codes', { id: purpose, code, expires: now() + LIFETIME })
  return code
}

/** The code that was sent last if it still works, else a new one. */
export function currentCode(db: Database, purpose: Purpose) {
  const live = findLiveCode(db, purpose)
  return live && live.wrongTries < MAX_WRONG_TRIES ? live.code : newCode(db, purpose)
}

export const maskNumber = (phoneNumber: string) => `(***) ***-${phoneNumber.slice(-4)}`
export const maskEmail = (email: string) => email.replace(/^(.).*@/, '$1***@')

export function deliverCode(db: Database, channel: 'sms' | 'call' | 'email', recipient: string, code: string) {
  sendToOutbox(db, { channel, recipient, code, text: `Your Vendaro code is ${code}. It works for ten minutes.` })
}

/** Nothing for the right code. Return the refusal instead of throwing it, or the wrong try isn't counted. */
export function refuseWrongCode(db: Database, purpose: Purpose, typed: string) {
  const live = findLiveCode(db, purpose)
  if (!live) return badInput('This code has expired. Ask for a new one.', { exception: 'SmsTermOfValidityException' })
  if (live.wrongTries >= MAX_WRONG_TRIES) return badInput('That was too many tries. Ask for a new code.')
  if (live.code === typed) return undefined
  db.update('one_time_codes', purpose, { wrongTries: live.wrongTries + 1 })
  return badInput('That code isn’t right. Check it and try again.')
}
