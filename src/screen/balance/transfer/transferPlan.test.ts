/*
 * Runs planTransfer over a table of kinds, amounts and terms with a balance of 5000 cents, and
 * compares each plan with the expected one. The rows sit on both sides of the limits, such as 999
 * and 1000 for the deposit fee. Since toMatchObject ignores keys that a row does not name, some
 * rows leave the fee unchecked.
 */
import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { planTransfer } from './transferPlan'

const [INSTANT, DEPOSIT] = ['instant-pay', 'direct-deposit'] as const
const refused = (name: string, limit: number) => ({ canRequest: false, problem: { name, limit } })

test.each([
  [undefined, 5000, {}, { canRequest: false, problem: undefined }],
  [DEPOSIT, undefined, {}, { canRequest: false, problem: undefined }],
  [DEPOSIT, 200, {}, refused('too-small', 201)],
  [DEPOSIT, 999, {}, { canRequest: true, fee: 200 }],
  [DEPOSIT, 1000, {}, { canRequest: true, fee: 0 }],
  [DEPOSIT, 5000, { consumed: 100_000 }, { canRequest: true }],
  [DEPOSIT, 5001, {}, refused('above-balance', 5000)],
  [INSTANT, 499, {}, refused('too-small', 500)],
  [INSTANT, 500, {}, { canRequest: true, fee: 300 }],
  [INSTANT, 300, { minPayout: 0 }, refused('too-small', 301)],
  [INSTANT, 1000, { consumed: 99_000 }, { canRequest: true }],
  [INSTANT, 1001, { consumed: 99_000 }, refused('above-limit', 1000)],
  [INSTANT, 0, { consumed: 100_500 }, refused('above-limit', 0)],
  [INSTANT, 0, { isEnabled: false }, { canRequest: true, isBarred: true }],
] as const)(
  '%s of %s cents with %j',
  (type, amount, given: { consumed?: number; isEnabled?: boolean; minPayout?: number }, expected) => {
    const init = api.PostTransferInitResponse.fromObject({
      isInstantPayEnabled: given.isEnabled ?? true,
      isDirectDepositEnabled: true,
      instantPayEligibility: { maxPayoutAmount: 100_000, consumedPayoutAmount: given.consumed },
    })
    // With the fee of 300, a `minPayout` of 0 falls back to 201, and max(201, 301) makes 301 the
    // smallest payout.
    const instantPay = new api.InstantPayFeeResponse({ fee: 300, minPayout: given.minPayout ?? 500 })
    expect(planTransfer({ balance: 5000, init, instantPay }, type, amount)).toMatchObject(expected)
  },
)
