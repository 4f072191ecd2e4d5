/*
 * Checks both edges of the range that can be split, and that 3001 / 4 is rounded up to 751 cents.
 */
import { expect, test } from 'vitest'
import { getPayLaterPaymentAmount } from './payLater'

test.each([
  [2999, null],
  [3000, '7.50'],
  [3001, '7.51'],
  [150_000, '375.00'],
  [150_001, null],
])('an instalment of %i cents is %s', (amount, instalment) => {
  expect(getPayLaterPaymentAmount(amount)).toBe(instalment)
})
