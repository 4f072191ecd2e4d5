/*
 * Pins down how typed or pasted money text becomes cents and how cents are printed again, in a
 * locale with a decimal point and one with a decimal comma.
 */
import { expect, test } from 'vitest'
import { createAmountText, parseCurrency } from './amountText'

const us = { locale: 'en-US', currencyCode: 'USD' } as const
const german = { ...us, locale: 'de-DE' }

// Every text in a row must give the same amount. "45.000" is 45 dollars in en-US, where the point
// begins the cents, while "4.500" is 4500 in de-DE, where it groups thousands. Surplus decimals
// are cut, not rounded, and 22 ones end at the highest amount.
test.each([
  [us, ['45', '45.', '$ 45.00', '45.000', '٤٥', '۴۵٫۰'], 4500],
  [us, ['4500', '4,500', '4500.00', '4,500.00', '4.500,00', '4 500,00'], 450_000],
  [us, ['1,250.00', '1.250,00', '1,250', '1250,0'], 125_000],
  [us, ['12.99', '12,99', '12.999'], 1299],
  [us, ['.5', ',5', '0.500', '0,500'], 50],
  [us, ['24.9900', '24,9900'], 2499],
  [us, ['1,234,567'], 123_456_700],
  [us, ['1'.repeat(22)], 999_999_999],
  [us, ['', 'abc', '0.001'], 0],
  [us, ['12.3.4', '1,25,00', '1,2500.00', '1-2', '-5', ',500,000'], Number.NaN],
  [german, ['4500', '4.500', '4.500,00', '4500.00', '4,500.00'], 450_000],
  [german, ['12,99', '12.99', '12,999'], 1299],
])('%o reads %j as %d', (money, texts, amount) => {
  // toEqual takes NaN as equal to NaN, so unreadable texts fit in the same table.
  expect(texts.map((text) => parseCurrency(text, money))).toEqual(texts.map(() => amount))
})

test('a field prints grouped, and plainly for typing; whole dollars keep the cents of an amount from elsewhere', () => {
  const [cents, whole, withZero] = [
    createAmountText(german, false, true),
    createAmountText(us, false, false),
    createAmountText(us, true, true),
  ]
  expect([cents.print(450_000), cents.printPlain(450_000)]).toEqual(['4.500,00', '4500,00'])
  // Printing keeps the cents of 2250, but reading "22.50" drops them. "0.50" falls to 0, which is
  // no amount in this field.
  expect([whole.print(450_000), whole.print(2250), whole.read('22.50'), whole.read('0.50')]).toEqual([
    '4,500',
    '22.50',
    2200,
    null,
  ])
  expect([cents.print(null), cents.read('0'), withZero.print(null), withZero.read('0')]).toEqual(['', null, '0', 0])
})

test('no cent is lost between text and amount', () => {
  // Steps of 67 pass through every cents ending from 00 to 99, and the largest amount, 200,934,
  // also needs a grouping sign.
  const amounts = Array.from({ length: 3000 }, (_, index) => index * 67 + 1)
  const { print, printPlain, read } = createAmountText(us, false, true)
  expect(amounts.map((amount) => read(print(amount)))).toEqual(amounts)
  expect(amounts.map((amount) => read(printPlain(amount)))).toEqual(amounts)
})
