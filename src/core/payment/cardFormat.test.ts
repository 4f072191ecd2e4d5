/*
 * Checks how card numbers, expiry dates and security codes are typed, parsed and shown, mostly
 * through tables of input and expected result.
 */
import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { creditCardFormat as card, paymentMethodIconWithCardNumber } from './cardFormat'

const VISA = '4111 1111 1111 1111'
const AMEX = '3782 822463 10005'

// A length is the brand's digits plus the spaces shown: 16 + 1 for eight Visa digits, 15 + 2 for a
// full American Express number. The last row has a brand that is known well enough to be grouped
// but isn't accepted, so it gets neither length nor icon.
test.each([
  ['40', undefined, undefined, undefined],
  ['41111111', '4111 1111', 17, 'visa'],
  ['5555-5555-5555-4444', '5555 5555 5555 4444', 19, 'master-card'],
  ['378282246310005', AMEX, 17, 'american-express'],
  ['35301113333', '3530 1113 333', undefined, undefined],
])('the typed number %s', (typed, shown, maxLength, kind) => {
  expect(card.formatNumber(typed)).toBe(shown)
  expect(card.parseCardNumberMaxLength(shown ?? typed)).toBe(maxLength)
  expect(paymentMethodIconWithCardNumber(typed)).toBe(kind)
})

test('only a number with the right check digit is held', () => {
  expect(card.parseNumber(VISA)).toBe('4111111111111111')
  // Only the last digit differs from VISA, which breaks the check digit.
  expect(card.parseNumber('4111 1111 1111 1112')).toBeUndefined()
})

test('an expiry is typed as MMYY and stored as YYMM', () => {
  const typed = ['1', '12', '122', '12/25', '1/', '1/25']
  expect(typed.map(card.formatUserInputExpiration)).toEqual(['1', '12', '12/2', '12/25', '01', '01/25'])
  // Counted from today, so the date stays in the future whenever the test runs.
  const year = String(new Date().getFullYear() + 2)
  expect(card.parseExpiration(`03/${year.slice(2)}`)).toEqual({ month: '03', year })
  // A month past 12, a date gone by and a missing year.
  expect(['13/40', '01/20', '03/'].map(card.parseExpiration)).toEqual([undefined, undefined, undefined])
  expect(card.format(new api.PaymentMethod({ cardNo: '************1111', cardExpire: '2903' }))).toBe('****1111 03/29')
})

// The code must have exactly the brand's length, and without a brand none is held.
test.each([
  [VISA, '123', '123'],
  [VISA, '1234', undefined],
  [AMEX, '123', undefined],
  [AMEX, '1234', '1234'],
  ['', '1234', undefined],
])('the security code of "%s": %s', (number, code, held) => expect(card.parseCVV(number, code)).toBe(held))
