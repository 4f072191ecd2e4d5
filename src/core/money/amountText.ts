import { CURRENCIES, type CurrencyCode, mainToMinorUnits, roundCurrency } from '@/core/format/money'
import { createCurrencyFormat, getNumberFormat } from '@/core/format/numberFormats'

interface MoneyLocale {
  locale: string
  currencyCode: CurrencyCode
}

/** Cents, or null for "no amount". */
export type Amount = number | null

// An amount travels as a 32-bit number of cents; a larger one would wrap around.
const HIGHEST = 9_999_999.99
// Plain digits also where the locale has its own, so that what is printed can be read back.
const PLAIN = { style: 'decimal', numberingSystem: 'latn' } as const

/** Both rows of them, as the keyboards of several languages write them. */
const ARABIC_DIGITS = /[\u0660-\u0669\u06f0-\u06f9]/g

const decimalSignOf = (locale: string) => getNumberFormat(locale, PLAIN).format(1.1).replace(/\d/g, '')

/**
 * The whole text in cents; NaN when it is no amount. Keyboards and pasted texts have point and comma in any language:
 * the last of them begins the cents, unless it can only group thousands, as those before it must.
 */
export function parseCurrency(text: string, { locale, currencyCode }: MoneyLocale) {
  const ownSign = decimalSignOf(locale)
  const kept = text
    .replace(ARABIC_DIGITS, (digit) => String(digit.charCodeAt(0) % 16))
    .replace('٫', ownSign)
    .replace(/[^\d.,-]/g, '')
  const [, before = '', sign, after = ''] = /^(.*?)(?:([.,])(\d*))?$/.exec(kept) ?? []
  const groupsThousands = sign !== ownSign && after.length === 3 && /[1-9]/.test(before)
  const [whole, cents] = groupsThousands ? [before + sign + after, ''] : [before, after]
  if (!/^(\d+([.,]\d{3})*)?$/.test(whole)) return Number.NaN
  const main = Number(`0${whole.replace(/\D/g, '')}.${cents.slice(0, CURRENCIES[currencyCode].minorUnits)}`)
  return mainToMinorUnits(Math.min(main, HIGHEST), currencyCode)
}

/** How a money field turns amounts into text and back. */
export function createAmountText(money: MoneyLocale, allowZero: boolean, allowDecimals: boolean) {
  const emptyText = allowZero ? '0' : ''
  const displayFractionDigits = allowDecimals ? 'always' : 'when-present'

  const isAmount = (value: Amount): value is number =>
    value !== null && !Number.isNaN(value) && (allowZero || value !== 0)

  function printWith(options: Intl.NumberFormatOptions) {
    const format = createCurrencyFormat(money.locale, money.currencyCode, { ...PLAIN, ...options })
    return (amount: Amount) => (isAmount(amount) ? format(amount, { displayFractionDigits }) : emptyText)
  }

  function read(text: string): Amount {
    const parsed = parseCurrency(text, money)
    const amount = allowDecimals ? parsed : roundCurrency(parsed, money.currencyCode, 'floor')
    return isAmount(amount) ? amount : null
  }

  return { emptyText, read, print: printWith({}), printPlain: printWith({ useGrouping: false }) }
}
