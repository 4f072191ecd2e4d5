/*
 * Describes a fixed set of sample people and writes them, with their follows, into a database.
 * `CAST` holds those with a special role and `CROWD` fills up the rest; both are joined into
 * `SAMPLE_USERS`, where the place in the list decides the id. `seedUsers` then inserts the users
 * first and the follows between their ids after that.
 */
import type { Database } from '../frame/database.ts'
import { createDice, cycle } from '../frame/dice.ts'
import { DAY, now } from '../frame/time.ts'
import { face } from '../pictures/addresses.ts'
import { hashPassword } from './passwords.ts'
import { createUser, IDENTITY_VERIFIED, type UserColumns } from './users.ts'

export const SAMPLE_PASSWORD = 'sample-pass'

/**
 * These must agree with the first four entries of `CAST`, because `SAMPLE_USERS` gives out ids by
 * position. Somebody new in the cast belongs after them.
 */
export const ANA = 1001
export const BEN = 1002
export const CORA = 1003
export const NEWCOMER = 1004

type SampleUser = Partial<UserColumns> & { name: string; purpose?: string }

const CAST: SampleUser[] = [
  { name: 'Ana Rivera', purpose: 'Buyer with likes, a cart, coupons, a balance, and orders in every state' },
  {
    name: 'Ben Okafor',
    purpose: 'Seller with many listings, orders, and 25 reviews',
    identityStatus: IDENTITY_VERIFIED,
  },
  { name: 'Cora Lindqvist', purpose: 'Sells furniture locally, follows Ana', identityStatus: IDENTITY_VERIFIED },
  {
    name: 'Noor Haddad',
    email: 'new@example.com',
    purpose: 'Nothing yet',
    photo: '',
    introduction: '',
    hasMadeOffer: false,
  },
  { name: 'Cody Marsh', email: 'code@example.com', purpose: 'Needs a code to sign in', needsSignInCode: true },
  { name: 'Wendy Park', email: 'weak@example.com', purpose: 'Must renew the password', needsNewPassword: true },
  { name: 'Barney Cole', email: 'banned@example.com', purpose: 'Suspended', demands: ['USER_SUSPENDED'] },
  { name: 'Chen Wu', email: 'check@example.com', purpose: 'Needs an identity check', demands: ['CIP_REQUIRED'] },
]

const CROWD = `Dana Whitfield, Eli Navarro, Farah Malik, Gus Lindgren, Hana Sato, Ivan Petrov, Jade Thompson,
  Kofi Mensah, Lena Fischer, Mateo Cruz, Nina Rossi, Omar Aziz, Priya Nair, Quinn Harper, Rosa Delgado, Sam Becker,
  Tess Calloway, Umar Siddiq, Vera Novak, Will Sutton, Ximena Flores, Yuki Mori, Zoe Adler, Arlo Finch, Bea Santos,
  Caleb Stone, Dev Patel, Esme Laurent, Finn Doyle, Gia Moretti, Hugo Brandt, Iris Young`.split(/,\s+/)

/**
 * In the crowd, indexes 0, 3, 6 and so on are verified, so both kinds of seller occur.
 */
const EVERYBODY: SampleUser[] = [
  ...CAST,
  ...CROWD.map((name, index) => ({ name, identityStatus: index % 3 === 0 ? IDENTITY_VERIFIED : undefined })),
]

export const SAMPLE_USERS = EVERYBODY.map((user, index) => ({
  id: ANA + index,
  email: `${user.name.split(' ')[0]?.toLowerCase()}@example.com`,
  ...user,
}))

export const CROWD_IDS = SAMPLE_USERS.slice(CAST.length).map(({ id }) => id)
/**
 * The last five of the crowd's 32 are left out, so they follow others but are followed by nobody
 * here.
 */
export const CROWD_SELLER_IDS = CROWD_IDS.slice(0, 27)

const FACES = ['1f98a', '1f43c', '1f981', '1f428', '1f427', '1f989', '1f438', '1f419']

const INTRODUCTIONS = [
  'Always looking for well-made things with a story. I pay fast and leave honest reviews.',
  'Clearing out a lifetime of hobbies. Everything is tested, packed with care, and shipped within a day.',
  'I restore furniture on weekends and pass on what no longer fits the apartment.',
  'Smoke-free home. Happy to bundle, just ask!',
  'Moving soon, so new things go up every week. Fair offers are welcome.',
]

// Hashing is slow on purpose, so all sample users of a process share one hash.
let sampleHash: string | undefined

export function seedUsers(db: Database) {
  const dice = createDice(1)
  const daysAgo = (low: number, high: number) => now() - dice.between(low * DAY, high * DAY)
  sampleHash ??= hashPassword(SAMPLE_PASSWORD)

  // `purpose` is taken out because the users table has no such column.
  for (const [index, { purpose: _, ...user }] of SAMPLE_USERS.entries()) {
    // `...user` stands last, so an entry's own values win over these defaults; that is how the
    // newcomer keeps an empty photo and introduction. The second number for `face` skips one after
    // each round of eight faces: index 7 passes 7, index 8 passes 9.
    createUser(db, {
      passwordHash: sampleHash,
      phoneNumber: `41555501${String(index).padStart(2, '0')}`,
      photo: face(cycle(FACES, index), index + Math.floor(index / FACES.length)),
      introduction: cycle(INTRODUCTIONS, index),
      invitationCode: `FRIEND${user.id}`,
      isEmailVerified: true,
      hasMadeOffer: true,
      created: user.id === NEWCOMER ? now() : daysAgo(400, 2000),
      ...user,
    })
  }

  // Follows are at most 300 days old and the accounts at least 400, so nobody is followed before
  // joining. The newcomer, who is created just now, takes no part.
  const follow = (followerId: number, userId: number) =>
    db.insert('follows', { followerId, userId, created: daysAgo(1, 300) })
  for (const userId of [BEN, ...CROWD_SELLER_IDS.slice(0, 4)]) follow(ANA, userId)
  follow(CORA, ANA)
  follow(BEN, CORA)
  for (const followerId of CROWD_IDS) {
    // Leaves out the follower, so that nobody follows themselves. Ben isn't in this list, since he
    // is added separately below; otherwise the same pair could be inserted twice and break the
    // primary key.
    const others = dice.shuffle([CORA, ...CROWD_SELLER_IDS].filter((id) => id !== followerId))
    for (const userId of [...others.slice(0, dice.between(1, 8)), ...(dice.chance(0.7) ? [BEN] : [])]) {
      follow(followerId, userId)
    }
  }
}
