/*
 * Turns a password into a `salt:key` string in hex, and later checks a password by deriving the
 * key again with the stored salt.
 */
import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

const derive = (password: string, salt: string) => scryptSync(password.normalize(), salt, 32)

export function hashPassword(password: string) {
  const salt = randomBytes(16).toString('hex')
  return `${salt}:${derive(password, salt).toString('hex')}`
}

export function matchesPassword(password: string, passwordHash: string | null) {
  const [salt, key] = passwordHash?.split(':') ?? []
  // An account without a hash matches nothing, not even an empty password.
  if (!salt || !key) return false
  return timingSafeEqual(derive(password, salt), Buffer.from(key, 'hex'))
}
