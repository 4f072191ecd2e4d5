import { expect, test } from 'vitest'
import { countDecimals, createAmountText, enterAmount, parseCurrency } from './amountText'

const us = { locale: 'en-US', currencyCode: 'USD' } as const
const fields = {
  plain: createAmountText(us, false, true),
  whole: createAmountText(us, false, false),
  withZero: createAmountText(us, true, true),
  german: createAmountText({ ...us, locale: 'de-DE' }, false, true),
  arabic: createAmountText({ ...us, locale: 'ar-EG' }, false, false),
}

test.each([
  ['plain', '1234.5', '1,234.5', 123450],
  ['plain', '12', '12.00', 1200],
  ['plain', '12.', '12.', 1200],
  ['plain', '12.349', '12.34', 1234],
  ['plain', '.5', '0.5', 50],
  ['plain', '$ 1,000.10', '1,000.10', 100010],
  ['plain', '-1.5', '-1.5', -150],
  ['plain', '0', '', null],
  ['plain', '0.0000001', '', null],
  ['plain', '12.3.4', '', null],
  ['plain', '1-2', '', null],
  ['plain', '.', '', null],
  ['plain', '1'.repeat(22), '', null],
  ['whole', '12.99', '12', 1200],
  ['whole', '0.5', '', null],
  ['withZero', '', '0.00', 0],
  ['withZero', '1.2.3', '0', 0],
  ['german', '1.234,5', '1.234,50', 123450],
  ['arabic', '12', '12', 1200],
] as const)('a %s field settles "%s" as "%s" and %s', (field, typed, text, amount) => {
  expect(fields[field].settle(typed)).toEqual({ text, amount })
})

/** Key by key, as a phone reports it. */
const type = (keys: string, shown: string, locale: string, allowDecimals?: boolean) =>
  [...keys].reduce((text, key) => enterAmount(text + key, text, locale, allowDecimals), shown)

test.each([
  ['12.99', '', 'en-US', '12.99'],
  ['12,99', '', 'en-US', '12.99'],
  ['12.99', '', 'de-DE', '12,99'],
  [',5', '1,234', 'en-US', '1,234.5'],
  ['.99', '12.00', 'en-US', '12.99'],
  ['١٢٫٩٩', '', 'en-US', '12.99'],
  ['۱۲', '', 'ar-EG', '12'],
])('the keys "%s" behind "%s" show in %s as "%s"', (keys, shown, locale, text) => {
  expect(type(keys, shown, locale)).toBe(text)
})

test.each([
  ['12,99', '', 1299],
  ['$1,234.50', '', 123450],
  ['1.234,50', '', 123450],
  ['1.234', '', 123400],
  ['1,23', '1,234', 12300],
  ['12.3.4', '', Number.NaN],
])('"%s", put at once in place of "%s", is %s', (text, shown, amount) => {
  expect(parseCurrency(enterAmount(text, shown, us.locale), us)).toBe(amount)
})

test('no digit follows the point where only whole amounts count', () => {
  expect(type('12,99', '', us.locale, false)).toBe('12.')
  expect(fields.whole.settle('12.')).toEqual({ text: '12.', amount: 1200 })
})

test('an amount put in place of the typed one shows with all its cents', () => {
  expect(fields.plain.settle('99.5', () => 1275)).toEqual({ text: '12.75', amount: 1275 })
  expect(fields.plain.settle('1', () => null)).toEqual({ text: '', amount: null })
})

test('no cent is lost between text and amount', () => {
  const amounts = Array.from({ length: 3000 }, (_, index) => index * 67 + 1)
  expect(amounts.map((amount) => parseCurrency(fields.plain.toText(amount), us))).toEqual(amounts)
})

test.each([
  ['12.345', 3],
  ['12.', 0],
  ['1.2.3', 0],
  ['a.bc', 0],
])('"%s" has %i decimals', (text, count) => expect(countDecimals(text)).toBe(count))
