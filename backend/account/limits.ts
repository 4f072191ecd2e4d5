import type { Database } from '../frame/database.ts'
import { badInput, type Refusal } from '../frame/refusal.ts'
import { counted } from '../frame/texts.ts'
import { DAY, HOUR, MINUTE, now } from '../frame/time.ts'

/** `subject` is whom the limit protects or binds: a user's id, an address or a phone number. */
export const LIMITED_ACTION_TABLE = `
  CREATE TABLE limited_actions (kind TEXT NOT NULL, subject TEXT NOT NULL COLLATE NOCASE, created TIME NOT NULL);
  CREATE INDEX limited_actions_by_subject ON limited_actions (subject, kind);`

const LINKS_SENT = {
  most: 10,
  period: HOUR,
  advice: 'We’ve sent ten links to this address. Ask for another one in',
}

/** `advice` is followed by the time left, as in "Try again in 20 minutes". */
const LIMITS = {
  wrongCode: { most: 20, period: HOUR, advice: 'That was too many wrong codes. Try again in' },
  wrongPassword: {
    most: 20,
    period: HOUR,
    advice: 'That was too many wrong passwords. Reset your password, or try again in',
  },
  codeSent: { most: 10, period: HOUR, advice: 'We’ve sent ten codes to this number. Ask for another one in' },
  resetSent: LINKS_SENT,
  confirmationSent: LINKS_SENT,
  invitation: { most: 10, period: DAY, advice: 'You’ve invited ten people by email today. Invite more in' },
}
type Kind = keyof typeof LIMITS

const waitingTime = (seconds: number) =>
  seconds > HOUR ? counted(Math.ceil(seconds / HOUR), 'hour') : counted(Math.ceil(seconds / MINUTE), 'minute')

/** Nothing while `subject` is within the limit. */
function refuseBeyondLimit(db: Database, kind: Kind, subject: string) {
  const { most, period, advice } = LIMITS[kind]
  const sql = `SELECT created FROM limited_actions WHERE subject = ? AND kind = ? AND created > ?
    ORDER BY created DESC LIMIT 1 OFFSET ?`
  const [oldest] = db.column<number>(sql, subject, kind, now() - period, most - 1)
  if (oldest === undefined) return undefined
  return badInput(`${advice} ${waitingTime(oldest + period - now())}.`)
}

function count(db: Database, kind: Kind, subject: string) {
  db.run('DELETE FROM limited_actions WHERE created <= ?', now() - DAY)
  db.insert('limited_actions', { kind, subject, created: now() })
}

/** Counts the action, or answers the refusal once the limit is reached. */
export function trySpending(db: Database, kind: Kind, subject: string) {
  const refusal = refuseBeyondLimit(db, kind, subject)
  if (!refusal) count(db, kind, subject)
  return refusal
}

export function spendFromLimit(db: Database, kind: Kind, subject: string) {
  const refusal = trySpending(db, kind, subject)
  if (refusal) throw refusal
}

/** Nothing for a right guess within the limit. Return the refusal instead of throwing it, or the try isn't counted. */
export function refuseWrongGuess(db: Database, kind: Kind, subject: string, isRight: boolean, refusal: Refusal) {
  const beyond = refuseBeyondLimit(db, kind, subject)
  if (beyond || isRight) return beyond
  count(db, kind, subject)
  return refusal
}

export function liftLimit(db: Database, kind: Kind, subject: string) {
  db.run('DELETE FROM limited_actions WHERE kind = ? AND subject = ?', kind, subject)
}
