import type { Database } from '../frame/database.ts'
import { badInput, notYours } from '../frame/refusal.ts'
import { now } from '../frame/time.ts'

export const BLOCK_TABLES = `
  CREATE TABLE blocks (
    blockerId INTEGER NOT NULL, userId INTEGER NOT NULL, created TIME NOT NULL, PRIMARY KEY (blockerId, userId)
  );`

export const hasBlocked = (db: Database, blockerId: number | undefined, userId: number | undefined) =>
  db.number('SELECT count(*) FROM blocks WHERE blockerId = ? AND userId = ?', blockerId, userId) > 0

export const isBlockedBetween = (db: Database, oneId: number | undefined, otherId: number | undefined) =>
  hasBlocked(db, oneId, otherId) || hasBlocked(db, otherId, oneId)

/**
 * Call it before anything that reaches the other person, but not before something is taken back, nor before a step of
 * an order under way. The refusal doesn't say who has blocked whom.
 */
export function requireNoBlock(
  db: Database,
  oneId: number | undefined,
  otherId: number,
  refusal = 'You can’t buy from, sell to, or message this person.',
) {
  if (isBlockedBetween(db, oneId, otherId)) throw notYours(refusal)
}

/** Also ends the follows and their notifications both ways. */
export function block(db: Database, blockerId: number, userId: number) {
  if (blockerId === userId) throw badInput('You can’t block yourself.')
  db.run('INSERT OR IGNORE INTO blocks (blockerId, userId, created) VALUES (?, ?, ?)', blockerId, userId, now())
  db.run('DELETE FROM follows WHERE followerId IN (?1, ?2) AND userId IN (?1, ?2)', blockerId, userId)
  db.run('DELETE FROM seller_updates WHERE userId IN (?1, ?2) AND sellerId IN (?1, ?2)', blockerId, userId)
}

export function unblock(db: Database, blockerId: number, userId: number) {
  db.run('DELETE FROM blocks WHERE blockerId = ? AND userId = ?', blockerId, userId)
}
