/*
 * Writes minor-unit amounts as prices and shortens large counts. A price function holds two cached
 * formatters and picks one per amount by the display mode.
 */
import { CURRENCIES, type CurrencyCode, hasFractionDigits, minorToMainUnits, roundCurrency } from './money'

type DisplayFractionDigits = 'always' | 'when-present' | 'never'
type FormatCurrency = (amount: number, options?: { displayFractionDigits?: DisplayFractionDigits }) => string

// Building a formatter is costly, and every tile of a grid asks for the same one.
const formatters = new Map<string, Intl.NumberFormat>()

export function getNumberFormat(locale: string, options?: Intl.NumberFormatOptions) {
  const key = locale + JSON.stringify(options)
  const formatter = formatters.get(key) ?? new Intl.NumberFormat(locale, options)
  formatters.set(key, formatter)
  return formatter
}

export function createCurrencyFormat(
  locale: string,
  currency: CurrencyCode,
  formatOptions?: Intl.NumberFormatOptions,
): FormatCurrency {
  // The caller's options come last, so they override the digits set here.
  const withDigits = (digits: Intl.NumberFormatOptions) =>
    getNumberFormat(locale, { style: 'currency', currency, ...digits, ...formatOptions })
  const whole = withDigits({ minimumFractionDigits: 0, maximumFractionDigits: 0 })
  const fraction = withDigits({ minimumFractionDigits: CURRENCIES[currency].minorUnits })

  // In 'never' mode 1250 in USD is first cut to 1200 and shows 12, where the whole formatter alone
  // would round 12.5 up to 13.
  return (amount, { displayFractionDigits: mode = 'always' } = {}) =>
    mode === 'always' || (mode === 'when-present' && hasFractionDigits(amount, currency))
      ? fraction.format(minorToMainUnits(amount, currency))
      : whole.format(minorToMainUnits(roundCurrency(amount, currency), currency))
}

/**
 * Millions are rounded to one decimal, thousands are cut: 1,960,000 gives '2M+', as Number drops
 * the '.0', and 1999 gives '1K'.
 */
export function toCompactForm(count: number) {
  if (count >= 1_000_000) return `${Number((count / 1_000_000).toFixed(1))}M+`
  if (count >= 1000) return `${Math.floor(count / 1000)}K`
  return String(count >= 1 ? Math.floor(count) : count)
}
