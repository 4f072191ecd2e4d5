/**
 * Converts amounts between a currency's minor units, such as cents, and its main units, with the
 * digit counts in one table. Rounding goes to main units and back, so its result is in minor units
 * again.
 */
export const CURRENCIES = { USD: { minorUnits: 2 }, JPY: { minorUnits: 0 }, EUR: { minorUnits: 2 } } as const

export type CurrencyCode = keyof typeof CURRENCIES
type RoundingMode = 'floor' | 'ceil' | 'round'

const minorPerMain = (currency: CurrencyCode) => 10 ** CURRENCIES[currency].minorUnits

export const minorToMainUnits = (amount: number, currency: CurrencyCode) => Math.trunc(amount) / minorPerMain(currency)

/** Works on the digits, because 1.15 * 100 is slightly less than 115. */
export function mainToMinorUnits(value: number, currency: CurrencyCode) {
  const { minorUnits } = CURRENCIES[currency]
  const [whole, fraction = ''] = String(value).split('.')
  // Digits beyond the currency's own are cut, not rounded: 1.159 in USD joins '1' and '15' to 115.
  return Number(whole + fraction.padEnd(minorUnits, '0').slice(0, minorUnits))
}

export const hasFractionDigits = (amount: number, currency: CurrencyCode) => amount % minorPerMain(currency) !== 0

/**
 * With 'floor', 1250 in USD becomes 12.5, then 12, then 1200; 'ceil' gives 1300.
 */
export const roundCurrency = (amount: number, currency: CurrencyCode, mode: RoundingMode = 'floor') =>
  mainToMinorUnits(Math[mode](minorToMainUnits(amount, currency)), currency)

/** An amount as a deduction. */
export const negative = (amount: number) => (amount > 0 ? -amount : amount)
