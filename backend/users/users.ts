import { randomBytes } from 'node:crypto'
import { api } from '../../src/schema/api.ts'
import { toFirstName } from '../../src/util/text.ts'
import type { Database } from '../frame/database.ts'
import { notFound } from '../frame/refusal.ts'
import { now } from '../frame/time.ts'

export const IDENTITY_VERIFIED =
  api.KycRequestVerificationStatus.KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_SUCCESS

export const USER_TABLES = `
  CREATE TABLE users (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    name TEXT NOT NULL,
    email TEXT NOT NULL UNIQUE COLLATE NOCASE,
    passwordHash TEXT,
    phoneNumber TEXT UNIQUE,
    photo TEXT NOT NULL DEFAULT '',
    introduction TEXT NOT NULL DEFAULT '',
    gender INTEGER,
    invitationCode TEXT NOT NULL,
    isEmailVerified BOOLEAN NOT NULL DEFAULT 0,
    identityStatus INTEGER NOT NULL DEFAULT 0,
    isIdentityVerified BOOLEAN AS (identityStatus = ${IDENTITY_VERIFIED}),
    isDeleted BOOLEAN NOT NULL DEFAULT 0,
    needsSignInCode BOOLEAN NOT NULL DEFAULT 0,
    needsEmailCode BOOLEAN NOT NULL DEFAULT 0,
    hasAgreedToCodes BOOLEAN NOT NULL DEFAULT 0,
    needsNewPassword BOOLEAN NOT NULL DEFAULT 0,
    hasMadeOffer BOOLEAN NOT NULL DEFAULT 0,
    knowsOfBell BOOLEAN NOT NULL DEFAULT 0,
    demands JSON NOT NULL DEFAULT '[]',
    created TIME NOT NULL
  );
  CREATE TABLE follows (
    followerId INTEGER NOT NULL, userId INTEGER NOT NULL, created TIME NOT NULL, PRIMARY KEY (followerId, userId)
  );
  CREATE TABLE reviews (
    id INTEGER PRIMARY KEY, userId INTEGER NOT NULL, authorId INTEGER NOT NULL,
    orderId INTEGER, side TEXT NOT NULL DEFAULT 'seller', stars INTEGER NOT NULL, text TEXT NOT NULL,
    phraseIds JSON NOT NULL DEFAULT '[]', created TIME NOT NULL, UNIQUE (orderId, side)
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
  gender: api.Gender | null
  invitationCode: string
  isEmailVerified: boolean
  identityStatus: api.KycRequestVerificationStatus
  /** Follows from `identityStatus`. */
  isIdentityVerified: boolean
  /** The row stays, since orders, chats and reviews name it. */
  isDeleted: boolean
  /** By text message. */
  needsSignInCode: boolean
  needsEmailCode: boolean
  /** To get codes by text message or call. */
  hasAgreedToCodes: boolean
  needsNewPassword: boolean
  hasMadeOffer: boolean
  /** Has been shown the bell on a profile. */
  knowsOfBell: boolean
  demands: Demand[]
  created: number
}

export type UserColumns = Omit<UserRow, 'isIdentityVerified'>

export type ReviewRow = {
  id: number
  userId: number
  authorId: number
  orderId: number
  /** What the reviewed user was in that order. */
  side: 'seller' | 'buyer'
  stars: number
  text: string
  phraseIds: number[]
  created: number
}

export function createUser(db: Database, user: Pick<UserRow, 'name' | 'email'> & Partial<UserColumns>) {
  const invitationCode = randomBytes(3).toString('hex').toUpperCase()
  return db.insert('users', { invitationCode, created: now(), ...user })
}

export function changeUser(db: Database, id: number, changes: Partial<UserColumns>) {
  db.update('users', id, changes)
}

export function getUser(db: Database, id: number | string) {
  const user = db.get<UserRow>('SELECT * FROM users WHERE id = ?', id)
  if (!user) throw notFound('This account doesn’t exist.')
  return user
}

/** The name of a deleted account. Its space doesn't break, so that nobody reads "Former" where a first name stands. */
export const FORMER_MEMBER = 'Former\u00a0member'

export const firstNameOf = (db: Database, id: number) => toFirstName(getUser(db, id).name)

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

/** With a `side`, only what the user got as a seller or as a buyer. */
export function ratingsOf(db: Database, userId: number | string, side: ReviewRow['side'] | null = null) {
  const rated = 'FROM reviews WHERE userId = ?1 AND (?2 IS NULL OR side = ?2)'
  return new api.UserRatings({
    score: db.number(`SELECT avg(stars) ${rated}`, userId, side),
    total: db.number(`SELECT count(*) ${rated}`, userId, side),
  })
}

/** Only buyers' ratings count. */
export function isTopRated(db: Database, sellerId: number | string) {
  const { score, total } = ratingsOf(db, sellerId, 'seller')
  return total >= 5 && score >= 4.5
}
