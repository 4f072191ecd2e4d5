import { randomBytes } from 'node:crypto'
import type { Database } from '../frame/database.ts'
import { notFound } from '../frame/refusal.ts'
import { now } from '../frame/time.ts'

export const USER_TABLES = `
  CREATE TABLE users (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    name TEXT NOT NULL,
    email TEXT NOT NULL UNIQUE COLLATE NOCASE,
    passwordHash TEXT,
    phoneNumber TEXT UNIQUE,
    photo TEXT NOT NULL DEFAULT '',
    introduction TEXT NOT NULL DEFAULT '',
    invitationCode TEXT NOT NULL,
    isEmailVerified BOOLEAN NOT NULL DEFAULT 0,
    isIdentityVerified BOOLEAN NOT NULL DEFAULT 0,
    needsSignInCode BOOLEAN NOT NULL DEFAULT 0,
    hasAgreedToCodes BOOLEAN NOT NULL DEFAULT 0,
    needsNewPassword BOOLEAN NOT NULL DEFAULT 0,
    hasMadeOffer BOOLEAN NOT NULL DEFAULT 0,
    demands JSON NOT NULL DEFAULT '[]',
    created TIME NOT NULL
  );
  CREATE TABLE follows (
    followerId INTEGER NOT NULL, userId INTEGER NOT NULL, created TIME NOT NULL, PRIMARY KEY (followerId, userId)
  );
  CREATE TABLE reviews (
    id INTEGER PRIMARY KEY, userId INTEGER NOT NULL, authorId INTEGER NOT NULL,
    stars INTEGER NOT NULL, text TEXT NOT NULL, created TIME NOT NULL
  );
  CREATE INDEX reviews_by_user ON reviews (userId);`

/** What stands between a user and trading, named by the code that it is refused with. */
export type Demand =
  'USER_SUSPENDED' | 'USER_AGREEMENT_CONSENT_REQUIRED' | 'CIP_REQUIRED' | 'CARD_VERIFICATION_REQUIRED'

export type UserRow = {
  id: number
  name: string
  email: string
  passwordHash: string | null
  /** Only a verified number is kept. */
  phoneNumber: string | null
  photo: string
  introduction: string
  invitationCode: string
  isEmailVerified: boolean
  isIdentityVerified: boolean
  needsSignInCode: boolean
  /** To get codes by text message or call. */
  hasAgreedToCodes: boolean
  needsNewPassword: boolean
  hasMadeOffer: boolean
  demands: Demand[]
  created: number
}

export type ReviewRow = { id: number; userId: number; authorId: number; stars: number; text: string; created: number }

export function createUser(db: Database, user: Pick<UserRow, 'name' | 'email'> & Partial<UserRow>) {
  const invitationCode = randomBytes(3).toString('hex').toUpperCase()
  return db.insert('users', { invitationCode, created: now(), ...user })
}

export function changeUser(db: Database, id: number, changes: Partial<UserRow>) {
  db.update('users', id, changes)
}

export function getUser(db: Database, id: number | string) {
  const user = db.get<UserRow>('SELECT * FROM users WHERE id = ?', id)
  if (!user) throw notFound('This account doesn’t exist.')
  return user
}

export const findUserByEmail = (db: Database, email: string) =>
  db.get<UserRow>('SELECT * FROM users WHERE email = ?', email)

export function getUserByEmail(db: Database, email: string) {
  const user = findUserByEmail(db, email)
  if (!user) throw notFound(`Nobody has the address ${email}.`)
  return user
}

export const followedUserIds = (db: Database, followerId: number | undefined) =>
  db.column<number>('SELECT userId FROM follows WHERE followerId = ? ORDER BY created DESC', followerId)

export const reviewsOf = (db: Database, userId: number) =>
  db.all<ReviewRow>('SELECT * FROM reviews WHERE userId = ? ORDER BY created DESC', userId)
