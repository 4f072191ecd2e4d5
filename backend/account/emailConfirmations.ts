/*
 * Proves that a user can read mail at their address. `sendConfirmationLink` stores the hash of a
 * random token and mails the token in a link; the link's page posts it back, which marks the
 * address as verified. Asking again and changing the address both go through that function, so
 * they share one limit.
 */
import { hash, randomBytes } from 'node:crypto'
import { api } from '../../src/schema/api.ts'
import { sendToOutbox } from '../control/outbox.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { route } from '../frame/routing.ts'
import { DAY, now } from '../frame/time.ts'
import { changeUser, getUser, type UserRow } from '../users/users.ts'
import { CONFIRM_EMAIL_PATH } from '../web/confirmEmailPage.ts'
import { spendFromLimit } from './limits.ts'

export const EMAIL_CONFIRMATION_TABLE = `
  CREATE TABLE email_confirmations (
    tokenHash TEXT PRIMARY KEY, userId INTEGER NOT NULL, email TEXT NOT NULL COLLATE NOCASE, expires TIME NOT NULL
  );`

/**
 * The limit is spent first: beyond it this throws, and neither a row nor a mail is made.
 */
export function sendConfirmationLink(db: Database, { id, email }: UserRow) {
  spendFromLimit(db, 'confirmationSent', email)
  const token = randomBytes(32).toString('base64url')
  db.insert('email_confirmations', { tokenHash: hash('sha256', token), userId: id, email, expires: now() + DAY })
  const text = 'Follow this link within a day to verify your address for Vendaro.'
  // Browsers don't send what follows the "#" to the server, so the page has to read the token and
  // post it.
  sendToOutbox(db, { channel: 'email', recipient: email, text, link: `${CONFIRM_EMAIL_PATH}#${token}` })
}

export const emailConfirmationRoutes = [
  route('PUT /v1/email_confirmation', api.Empty, (call) => {
    const user = getUser(call.db, call.requireUser())
    if (user.isEmailVerified) throw badInput('Your email address is already verified.')
    sendConfirmationLink(call.db, user)
    return {}
  }),

  // Called by the link's page. A link proves the address that it went to, and no later one.
  route('POST /v1/email_confirmation', api.Empty, ({ db, query }) => {
    // Joining on the address makes a link useless once the user has moved to another one. Case
    // doesn't matter, as the column is NOCASE.
    const sql = `SELECT userId FROM email_confirmations AS link JOIN users ON users.id = userId
      WHERE tokenHash = ? AND expires > ? AND link.email = users.email`
    const [userId] = db.column<number>(sql, hash('sha256', query.get('token') ?? ''), now())
    if (userId === undefined) throw badInput('This link has expired. Ask for a new one in the app.')
    // The row stays, so opening the link twice within the day works both times.
    changeUser(db, userId, { isEmailVerified: true })
    return {}
  }),
]
