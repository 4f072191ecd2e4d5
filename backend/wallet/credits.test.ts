/*
 * Follows three grants of one user through time, to check which are named together and for which
 * moment.
 */
import { expect, test } from 'vitest'
import { features } from '../features.ts'
import { createBackend } from '../frame/backend.ts'
import { DAY, HOUR, letTimePass, now } from '../frame/time.ts'
import { CORA } from '../users/sampleUsers.ts'
import { creditOf, grantCredit, nextExpiryOf } from './credits.ts'

test('the day that is named for credit is over before it expires, unless that is today', () => {
  const { db } = createBackend(features, ':memory:')
  const grant = (amount: number, lifetime: number) =>
    grantCredit(db, { userId: CORA, amount, lifetime, message: 'Reward', reference: String(amount) })
  grant(500, 3 * DAY)
  grant(300, 4 * DAY - HOUR)
  grant(200, 4 * DAY)
  const next = () => {
    const { amount, expire = 0 } = nextExpiryOf(db, CORA) ?? {}
    return [amount, Math.round((expire - now()) / HOUR)]
  }
  // 500 ends at hour 72 and 300 at hour 95, less than a day later; 200 at hour 96 is just outside.
  // A day before hour 72 is hour 48.
  expect(next()).toEqual([800, 48])
  letTimePass(db, 3 * DAY - HOUR)
  expect([next(), creditOf(db, CORA)]).toEqual([[800, 0], 1000])
  // At hour 73 the 500 is gone, and 300 and 200 end within an hour of each other.
  letTimePass(db, 2 * HOUR)
  expect(next()).toEqual([500, 0])
})
