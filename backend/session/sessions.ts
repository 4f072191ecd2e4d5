import { randomUUID } from 'node:crypto'
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { Refusal } from '../frame/refusal.ts'
import { readSetting, writeSetting } from '../frame/settings.ts'
import { seal, unseal } from '../frame/signing.ts'
import { DAY, MINUTE, now } from '../frame/time.ts'

/** Without a user the session is an installation's and has no record. */
export type Caller = { sessionId?: string; userId?: number }

/** `pair` counts the refreshes of the session. */
type Claims = { sessionId: string; userId?: number; pair: number }

function issueToken(db: Database, claims: Claims) {
  const isShort = readSetting(db, 'isNextTokenShort')
  if (isShort) writeSetting(db, 'isNextTokenShort', false)
  const expires = now() + (isShort ? 59 * MINUTE : 30 * DAY)
  return new api.Token({
    accessToken: seal(db, 'access', { ...claims, expires }),
    refreshToken: seal(db, 'refresh', claims),
    expirationDate: expires,
  })
}

export const anonymousToken = (db: Database, uuid: string) => issueToken(db, { sessionId: uuid, pair: 0 })

export function startSession(db: Database, userId: number) {
  const sessionId = randomUUID()
  db.insert('sessions', { id: sessionId, userId })
  return issueToken(db, { sessionId, userId, pair: 0 })
}

/**
 * Also ends the pushes to those phones, and the finished sign-up's code, which could open a session for ten minutes.
 */
export function endSessions(db: Database, userId: number, keptSessionId = '') {
  db.run('DELETE FROM sessions WHERE userId = ? AND id != ?', userId, keptSessionId)
  db.run('DELETE FROM push_tokens WHERE userId = ? AND sessionId != ?', userId, keptSessionId)
  db.run('DELETE FROM phone_verifications WHERE userId = ? AND isDone', userId)
}

/** Nothing for a token that is forged or expired, or whose session has ended. */
export function identify(db: Database, accessToken: string): Caller | undefined {
  if (!accessToken) return {}
  const claims = unseal<Claims & { expires: number }>(db, 'access', accessToken)
  if (!claims || claims.expires <= now()) return undefined
  if (claims.userId === undefined) return claims
  const isOpen = db.run('UPDATE sessions SET usedPair = max(usedPair, ?) WHERE id = ?', claims.pair, claims.sessionId)
  return isOpen ? claims : undefined
}

/** Known only for a deleted account, whose phone may have missed the answer to the deletion. */
export function whySessionEnded(db: Database, token: string, kind: 'access' | 'refresh' = 'access') {
  const userId = unseal<Claims>(db, kind, token)?.userId
  const isDeleted = db.number('SELECT isDeleted FROM users WHERE id = ?', userId) > 0
  return isDeleted ? 'Your account has been deleted.' : undefined
}

/** The old refresh token works until the new pair is used, because the answer can get lost. */
export function refreshSession(db: Database, refreshToken: string) {
  if (!refreshToken) return anonymousToken(db, randomUUID())
  const claims = unseal<Claims>(db, 'refresh', refreshToken)
  if (!claims || (claims.userId !== undefined && !claimPair(db, claims))) {
    const reason = whySessionEnded(db, refreshToken, 'refresh')
    throw new Refusal(401, 'UNKNOWN', reason ?? 'Your session has ended. Please sign in again.')
  }
  return issueToken(db, { ...claims, pair: claims.pair + 1 })
}

function claimPair(db: Database, { sessionId, pair }: Claims) {
  return db.run('UPDATE sessions SET usedPair = ?1 WHERE id = ?2 AND usedPair <= ?1', pair, sessionId) > 0
}
