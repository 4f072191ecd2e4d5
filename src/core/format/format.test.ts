/*
 * Checks the formatting functions by the values and texts they return: money, counts, times,
 * contact details and masked numbers. Tables of input and expected text pin down the edges, where
 * one more unit, a sign or a key press changes the outcome.
 */
import { afterEach, describe, expect, test, vi } from 'vitest'
import { api } from '@/schema/api'
import { toMS } from '@/util/toMS'
import { formatAddress, formatName, formatPhoneNumber, validateEmail } from './contact'
import { DateFormat, formatCountdown, formatDateIn, formatPastTime } from './dateTime'
import { stringMasker } from './labels'
import { mainToMinorUnits, minorToMainUnits, roundCurrency } from './money'
import { createCurrencyFormat, toCompactForm } from './numberFormats'
import { parseZipCode, ZIP_CODE_RULES } from './zipCode'

// One test below fakes the clock, and the others must not inherit it.
afterEach(() => vi.useRealTimers())

describe('money', () => {
  test('no cent is lost on the way to dollars and back', () => {
    // Whole cents from -200 to 200 dollars. The filter keeps the amounts that fail, so a failure
    // lists them.
    const amounts = Array.from({ length: 40_001 }, (_, index) => index - 20_000)
    expect(amounts.filter((cents) => mainToMinorUnits(minorToMainUnits(cents, 'USD'), 'USD') !== cents)).toEqual([])
  })

  test('digits beyond the minor unit are cut, not rounded', () => {
    expect(mainToMinorUnits(12.349, 'USD')).toBe(1234)
    expect(mainToMinorUnits(12.9, 'JPY')).toBe(12)
    expect(minorToMainUnits(1999.7, 'USD')).toBe(19.99)
  })

  // Amounts are in cents and are rounded to whole dollars. floor goes toward minus infinity, so
  // -1250 becomes -1300; round takes a half upward, so -1250 becomes -1200.
  test.each([
    [1250, 'floor', 1200],
    [1201, 'ceil', 1300],
    [1250, 'round', 1300],
    [-1250, 'floor', -1300],
    [-1250, 'round', -1200],
  ] as const)('%i under %s is %i', (amount, mode, rounded) => {
    expect(roundCurrency(amount, 'USD', mode)).toBe(rounded)
  })

  // when-present drops the cents only if they are zero. never rounds down and does not just cut,
  // which makes -1299 read -$13.
  test.each([
    [120_000, undefined, '$1,200.00'],
    [1200, 'when-present', '$12'],
    [1201, 'when-present', '$12.01'],
    [1299, 'never', '$12'],
    [-1299, 'never', '-$13'],
  ] as const)('%i with fraction digits %s reads %s', (amount, displayFractionDigits, text) => {
    expect(createCurrencyFormat('en-US', 'USD')(amount, { displayFractionDigits })).toBe(text)
  })

  // A formatter shared between the two locales would give the same decimal sign twice.
  test('options and locales get formatters of their own', () => {
    expect(createCurrencyFormat('en-US', 'USD', { style: 'decimal' })(1250)).toBe('12.50')
    expect(createCurrencyFormat('de-DE', 'USD', { style: 'decimal' })(1250)).toBe('12,50')
  })
})

// Thousands are cut, so 999,999 stays 999K, while millions are rounded to a tenth: 1,250,000 reads
// 1.3M+.
test.each([
  [0, '0'],
  [999, '999'],
  [1999, '1K'],
  [999_999, '999K'],
  [1_049_999, '1M+'],
  [1_250_000, '1.3M+'],
])('a count of %i reads %s', (count, text) => expect(toCompactForm(count)).toBe(text))

describe('time', () => {
  // Built from local fields, because the expected dates are read in the local zone too; month 2 is
  // March.
  const now = new Date(2026, 2, 20, 15, 5)

  // A moment 10 seconds ahead still reads as just now, and at 7 days the date replaces the age.
  test.each([
    [{ s: -10 }, false, 'just now'],
    [{ s: 59 }, false, 'just now'],
    [{ s: 60 }, false, '1 minute ago'],
    [{ hrs: 23, min: 59 }, true, '23h'],
    [{ days: 6, hrs: 23 }, false, '6 days ago'],
    [{ days: 7 }, true, '03/13/26'],
  ])('%o ago (short: %s) reads "%s"', (elapsed, short, text) => {
    vi.useFakeTimers({ now })
    expect(formatPastTime('en-US', (+now - toMS(elapsed)) / 1000, short)).toBe(text)
  })

  test('a date with its time', () => {
    // \s also matches the narrow no-break space that some Intl versions put before PM.
    expect(formatDateIn('en-US', now, DateFormat.DATETIME)).toMatch(/^03\/20\/26, 03:05\sPM$/)
  })

  test.each([
    [{ days: 1, hrs: 4, min: 9 }, undefined, '1d 4h'],
    [{ days: 1, min: 9 }, undefined, '1d 0h'],
    [{ min: 12, s: 30 }, undefined, '12m 30s'],
    [{ hrs: 3, min: 59 }, 'short', '3h'],
    [{ ms: 1 }, undefined, '1s'],
    [{}, undefined, null],
  ] as const)('a countdown of %o (%s) reads %s', (left, format, text) => {
    expect(formatCountdown(toMS(left), format)).toBe(text)
  })
})

describe('contact details', () => {
  // The hyphen comes with the sixth digit and goes when that digit is deleted, but one typed after
  // five digits stays. The previous text tells the two apart.
  test.each([
    ['12345', '123456', '12345-6'],
    ['12345-6', '12345-', '12345'],
    ['12345', '12345-', '12345-'],
    ['', '1234567890', '1234567890'],
  ])('a zip field going from "%s" to "%s" shows "%s"', (previous, text, shown) => {
    expect(ZIP_CODE_RULES.US.assistUserInput(previous, text)).toBe(shown)
  })

  test('a zip code needs five digits and a whole extension or none', () => {
    expect(parseZipCode('123456789', 'US')).toEqual({ zipCode1: '12345', zipCode2: '6789' })
    expect(parseZipCode('12345-', 'US')).toEqual({ zipCode1: '12345' })
    expect(parseZipCode('12345-678', 'US')).toBeUndefined()
  })

  test('a phone number can be typed and deleted key by key', () => {
    let field = ''
    for (const digit of '4155550123') field = formatPhoneNumber(field + digit)
    expect(field).toBe('(415) 555-0123')
    expect(formatPhoneNumber('+1 415 555 0123')).toBe(field)
    // Ten deletions for ten digits. The one from (415) removes only a parenthesis, so the
    // formatter has to take a digit with it, or the field would never empty.
    for (let key = 0; key < 10; key++) field = formatPhoneNumber(field.slice(0, -1))
    expect(field).toBe('')
  })

  test('names and addresses leave out what is empty, in wire messages and in form values', () => {
    // Without a first name or city, the name has no leading space and the last address line begins
    // with the state.
    const wire = new api.DeliverAddress({
      familyName: 'Lee',
      address1: '1 Elm St',
      prefecture: 'Ohio',
      zipCode1: '43004',
    })
    expect(formatName(wire)).toBe('Lee')
    expect(formatAddress(wire, 'US')).toBe('1 Elm St\nOhio 43004')
    const form = { address1: '1 Elm St', address2: 'Apt 2', city: 'Kent', state: 'Ohio', stateAbbreviation: 'OH' }
    expect(formatAddress({ ...form, zipCode1: '44240', zipCode2: '0001' }, 'US')).toBe(
      '1 Elm St\nApt 2\nKent, OH 44240-0001',
    )
  })

  // The leading space fails because the pattern is anchored at the start.
  test.each([
    ['a.b+c@mail.example', true],
    ['a@example', false],
    [' a@mail.example', false],
  ])('"%s" is an e-mail address: %s', (text, isValid) => expect(validateEmail(text) === undefined).toBe(isValid))
})

test('account numbers are masked', () => {
  // The last four characters stay readable, and an input of three is left as it is.
  expect([undefined, '123', '12345'].map(stringMasker)).toEqual(['', '123', '*2345'])
})
