/*
 * Checks that the "Top rated" badge depends on reviews received as a seller, using rows written
 * directly into the reviews table.
 */
import { expect, test } from 'vitest'
import { features } from '../features.ts'
import { createBackend } from '../frame/backend.ts'
import { ANA, BEN } from '../users/sampleUsers.ts'
import { toUserBadges, toUserProfile } from '../users/userMessages.ts'
import { createUser, getUser } from '../users/users.ts'

test('only what buyers think makes somebody a top-rated seller', () => {
  const { db } = createBackend(features, ':memory:')
  const userId = createUser(db, { name: 'Mia Holm', email: 'mia@example.com' })
  const viewer = { db, userId: ANA, url: (path: string) => path }
  const isTopRated = () =>
    toUserBadges(viewer, toUserProfile(viewer, getUser(db, userId))).find(({ badgeName }) => badgeName === 'Top rated')
      ?.attained
  // `side` is the role in which the user was rated. Five perfect ratings as a buyer must leave the
  // badge unattained, and the same five as a seller must bring it.
  const rateAs = (side: 'buyer' | 'seller') => {
    const review = { userId, authorId: BEN, side, stars: 5, text: '', phraseIds: [], created: 0 }
    for (let count = 0; count < 5; count++) db.insert('reviews', review)
  }
  rateAs('buyer')
  expect(isTopRated()).toBe(false)
  rateAs('seller')
  expect(isTopRated()).toBe(true)
})
