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
import { liftLimit, refuseWrongGuess, trySpending } from './limits.ts'
import { isWeak, lengthFaultOf, strengthOf } from './passwordRules.ts'

const MISMATCH = 'The two passwords aren’t the same.'

export const PASSWORD_RESET_TABLE = `
  CREATE TABLE password_resets (
    tokenHash TEXT PRIMARY KEY, userId INTEGER NOT NULL, isMailed BOOLEAN NOT NULL,
    endsTextCodes BOOLEAN NOT NULL, isUsed BOOLEAN NOT NULL DEFAULT 0, expires TIME NOT NULL
  );`

type ResetRow = { tokenHash: string; userId: number; isMailed: boolean; endsTextCodes: boolean; isUsed: boolean }

/** `isMailed` is false when the sign-in itself hands out the token, because the password just typed must be renewed. */
export function issueResetToken(db: Database, userId: number, isMailed: boolean, endsTextCodes = false) {
  const token = randomBytes(32).toString('base64url')
  db.insert('password_resets', {
    tokenHash: hash('sha256', token),
    userId,
    isMailed,
    endsTextCodes,
    expires: now() + HOUR,
  })
  return token
}

/** Beyond the limit nothing is sent: the last of the ten links still works. */
export function sendResetLink(db: Database, { id, email }: UserRow, endsTextCodes = false) {
  if (trySpending(db, 'resetSent', email)) return
  const text = 'Follow this link within an hour to choose a new Vendaro password.'
  sendToOutbox(db, {
    channel: 'email',
    recipient: email,
    text: endsTextCodes ? `${text} This also turns off sign-in codes by text message.` : text,
    // Browsers don't send what follows the "#", so the token stays out of every log.
    link: `${RESET_PAGE_PATH}#${issueResetToken(db, id, true, endsTextCodes)}`,
  })
}

const expired = () => badInput('This password reset has expired or was already used. Please start again.')

function getReset(db: Database, token: string) {
  const sql = 'SELECT * FROM password_resets WHERE tokenHash = ? AND expires > ?'
  const reset = db.get<ResetRow>(sql, hash('sha256', token), now())
  if (!reset) throw expired()
  return reset
}

/**
 * The mailed link proves whose address this is. Whoever opened the account with somebody else's address must neither
 * get back in with their own Facebook or Google account nor have the owner's money sent to their bank.
 */
function dropStrangersWays(db: Database, { id, email }: UserRow) {
  db.run('DELETE FROM provider_accounts WHERE userId = ? AND opensAccount AND subject != ?', id, email)
  for (const table of ['bank_accounts', 'payout_cards']) db.run(`DELETE FROM ${table} WHERE userId = ?`, id)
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
    if (user) sendResetLink(call.db, user)
    return { message: 'If this address has an account, a link to reset the password is on its way.' }
  }),

  routeWithBody('POST /v1/password/reset/update', api.PasswordResetUpdateRequest, api.Empty, (call, request) => {
    const { db } = call
    const { token, password, passwordConfirmation } = request
    const { userId, tokenHash, isMailed, endsTextCodes, isUsed } = getReset(db, token)
    const user = getUser(db, userId)
    // A repeat after a lost answer brings the password that is there already.
    if (isUsed) {
      const isRepeat = matchesPassword(password, user.passwordHash)
      return refuseWrongGuess(db, 'wrongPassword', user.email, isRepeat, expired()) ?? {}
    }
    // First, because this asks for a longer password than the check below.
    if (user.needsNewPassword) requireStrongerPassword(user, password)
    const fault = lengthFaultOf(password) ?? (password === passwordConfirmation ? undefined : MISMATCH)
    if (fault) throw badInput(fault)

    const isEmailVerified = isMailed || user.isEmailVerified
    changeUser(db, user.id, {
      ...{ passwordHash: hashPassword(password), needsNewPassword: false, isEmailVerified },
      ...(endsTextCodes && { needsSignInCode: false }),
    })
    db.run('DELETE FROM password_resets WHERE userId = ? AND tokenHash != ?', user.id, tokenHash)
    db.run('UPDATE password_resets SET isUsed = 1 WHERE tokenHash = ?', tokenHash)
    liftLimit(db, 'wrongPassword', user.email)
    if (isMailed) dropStrangersWays(db, user)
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
