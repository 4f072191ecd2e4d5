import { hash, randomBytes } from 'node:crypto'
import { api } from '../../src/schema/api.ts'
import { sendToOutbox } from '../control/outbox.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { routeWithBody } from '../frame/routing.ts'
import { HOUR, now } from '../frame/time.ts'
import { endSessions } from '../session/sessions.ts'
import { hashPassword, matchesPassword } from '../users/passwords.ts'
import { changeUser, findUserByEmail, getUser, type UserRow } from '../users/users.ts'
import { RESET_PAGE_PATH } from '../web/resetPasswordForm.ts'
import { isWeak, lengthFaultOf, strengthOf } from './passwordRules.ts'

const MISMATCH = 'The two passwords aren’t the same.'

export const PASSWORD_RESET_TABLE = `
  CREATE TABLE password_resets (tokenHash TEXT PRIMARY KEY, userId INTEGER NOT NULL, expires TIME NOT NULL);`

export function issueResetToken(db: Database, userId: number) {
  const token = randomBytes(32).toString('base64url')
  db.insert('password_resets', { tokenHash: hash('sha256', token), userId, expires: now() + HOUR })
  return token
}

function ownerOf(db: Database, token: string) {
  const sql = 'SELECT userId FROM password_resets WHERE tokenHash = ? AND expires > ?'
  const [userId] = db.column<number>(sql, hash('sha256', token), now())
  if (userId === undefined) throw badInput('This password reset has expired or was already used. Please start again.')
  return getUser(db, userId)
}

function requireStrongerPassword({ name, email, passwordHash }: UserRow, password: string) {
  const strength = strengthOf(password, [name, email])
  const fields = { exception: 'WeakPasswordException' }
  if (isWeak(strength)) throw badInput(`This password is easy to guess. ${strength.suggestion}`, fields)
  if (matchesPassword(password, passwordHash)) throw badInput('Choose a password other than your last one.', fields)
}

export const passwordRoutes = [
  routeWithBody('POST /v1/password/reset', api.PasswordResetRequest, api.PasswordResetResponse, (call, { email }) => {
    const user = findUserByEmail(call.db, email.trim())
    if (user) {
      sendToOutbox(call.db, {
        channel: 'email',
        recipient: user.email,
        text: 'Follow this link within an hour to choose a new Vendaro password.',
        // Browsers don't send what follows the "#", so the token stays out of every log.
        link: call.url(`${RESET_PAGE_PATH}#${issueResetToken(call.db, user.id)}`),
      })
    }
    return { message: 'If this address has an account, a link to reset the password is on its way.' }
  }),

  routeWithBody('POST /v1/password/reset/update', api.PasswordResetUpdateRequest, api.Empty, (call, request) => {
    const { db } = call
    const { token, password, passwordConfirmation } = request
    const user = ownerOf(db, token)
    const fault = lengthFaultOf(password) ?? (password === passwordConfirmation ? undefined : MISMATCH)
    if (fault) throw badInput(fault)
    if (user.needsNewPassword) requireStrongerPassword(user, password)

    changeUser(db, user.id, { passwordHash: hashPassword(password), needsNewPassword: false })
    db.run('DELETE FROM password_resets WHERE userId = ?', user.id)
    endSessions(db, user.id, call.sessionId)
    return {}
  }),

  routeWithBody(
    'POST /v1/users/password_strength',
    api.PostUserPasswordStrengthRequest,
    api.PostUserPasswordStrengthResponse,
    (_, { password, passwordConfirmation, email, username }) => {
      const strength = strengthOf(password, [username, email])
      const passwordPrompt = lengthFaultOf(password)
      const passwordConfirmationPrompt = password === passwordConfirmation ? undefined : MISMATCH
      const acceptable = !passwordPrompt && !passwordConfirmationPrompt && !isWeak(strength)
      return { strength, passwordPrompt, passwordConfirmationPrompt, acceptable }
    },
  ),
]
