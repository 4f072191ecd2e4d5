import { CURRENCIES, type CurrencyCode, mainToMinorUnits, roundCurrency } from '@/core/format/money'
import { createCurrencyFormat, getNumberFormat } from '@/core/format/numberFormats'

interface MoneyLocale {
  locale: string
  currencyCode: CurrencyCode
}

/** Cents, or null for "no amount". */
export type Amount = number | null

const DECIMAL = /^(-?)(?=\.?\d)(\d*)(?:\.(\d*))?$/
// With its cents, a larger amount has more digits than a number holds exactly.
const LIMIT = 1e13
// Plain digits also where the locale has its own, so that what is printed can be read back.
const PLAIN = { style: 'decimal', numberingSystem: 'latn' } as const

/** Both rows of them, as the keyboards of several languages write them. */
const ARABIC_DIGITS = /[\u0660-\u0669\u06f0-\u06f9]/g

export const countDecimals = (text: string) => DECIMAL.exec(text)?.[3]?.length ?? 0

const decimalSignOf = (locale: string) => getNumberFormat(locale, PLAIN).format(1.1).replace(/\d/g, '')

/** Splits a changed text into what stood there before, what was typed or pasted, and what stands behind it. */
function splitAtChange(text: string, former: string) {
  let start = 0
  while (start < former.length && text[start] === former[start]) start++
  let end = text.length
  const offset = former.length - text.length
  while (end > start && end + offset > start && text[end - 1] === former[end + offset - 1]) end--
  return [text.slice(0, start), text.slice(start, end), text.slice(end)] as const
}

/**
 * What a money field that showed `former` shows after a change. Keyboards and pasted texts have point and comma in any
 * language: either begins the cents. Only the signs by which the field itself has grouped thousands stay what they are.
 */
export function enterAmount(changed: string, former: string, locale: string, allowDecimals = true) {
  const text = changed.replace(ARABIC_DIGITS, (digit) => String(digit.charCodeAt(0) % 16)).replace('٫', '.')
  const sign = decimalSignOf(locale)
  const [before, added, after] = splitAtChange(text, former)
  const place = Math.max(added.lastIndexOf('.'), added.lastIndexOf(','))
  // "12.3.4" is no amount: what stands before the cents can only be grouped by thousands.
  if (/[.,](?!\d{3}(?!\d))/.test(added.slice(0, Math.max(place, 0)))) return text
  const bare = (part: string) => part.replace(/[.,]/g, '')
  const cents = bare(added.slice(place + 1)) + after.replace(sign, '')
  const isPastedThousands = added.length > 1 && cents.replace(/\D/g, '').length > 2

  let entered = text
  if (place !== -1 && isPastedThousands) entered = before + bare(added) + after
  else if (place !== -1) entered = before.split(sign)[0] + bare(added.slice(0, place)) + sign + cents
  const end = allowDecimals ? -1 : entered.indexOf(sign)
  return end === -1 ? entered : entered.slice(0, end + sign.length)
}

/** Typed text in cents; NaN when it is no number, or too large to be counted exactly. */
export function parseCurrency(text: string, { locale, currencyCode }: MoneyLocale) {
  const separator = decimalSignOf(locale)
  const kept = [...text].filter((char) => /[\d-]/.test(char) || char === separator).join('')
  const match = DECIMAL.exec(kept.replace(separator, '.') || '0')
  if (!match) return Number.NaN
  const [, sign, whole = '', fraction = ''] = match
  if (Number(whole) >= LIMIT) return Number.NaN
  const cut = `${sign}0${whole}.${fraction.slice(0, CURRENCIES[currencyCode].minorUnits)}`
  return mainToMinorUnits(Number(cut), currencyCode)
}

/** An amount without its symbol. It keeps to one fraction digit when the user typed just one. */
function printFriendly(amount: number, { locale, currencyCode }: MoneyLocale, typed?: string) {
  if (typed !== undefined && currencyCode !== 'USD') throw new Error(`Currency code ${currencyCode} isn't supported`)
  const pieces = typed?.split('.') ?? []
  // A caller may have put another amount in place of the typed one: its cents must not be rounded away.
  const hasOneDigit = pieces.length === 2 && pieces[1]?.length === 1 && amount % 10 === 0
  const digits = hasOneDigit ? { minimumFractionDigits: 1, maximumFractionDigits: 1 } : undefined
  return createCurrencyFormat(locale, currencyCode, { ...PLAIN, ...digits })(amount)
}

/** How a money field turns amounts into text and back. */
export function createAmountText(money: MoneyLocale, allowZero: boolean, allowDecimals: boolean) {
  const emptyText = allowZero ? '0' : ''
  const sign = decimalSignOf(money.locale)
  const formatWhole = createCurrencyFormat(money.locale, money.currencyCode, PLAIN)

  const isAmount = (value: Amount | undefined): value is number =>
    typeof value === 'number' && !Number.isNaN(value) && (allowZero || value !== 0)

  function toText(amount: Amount | undefined, typed?: string) {
    if (!isAmount(amount)) return emptyText
    return allowDecimals ? printFriendly(amount, money, typed) : formatWhole(amount, { displayFractionDigits: 'never' })
  }

  function toAmount(text: string): Amount {
    const parsed = parseCurrency(text, money)
    const amount = allowDecimals ? parsed : roundCurrency(parsed, money.currencyCode, 'floor')
    return isAmount(amount) ? amount : null
  }

  /** The amount is read from the text that will show, so the two never differ. */
  function settle(typed: string, replace?: (amount: Amount) => Amount) {
    const whole = toAmount(typed)
    // Without its sign, the cents that slow fingers type next would make thousands of it.
    const isUnfinished = typed.endsWith(sign) && isAmount(whole)
    const text = isUnfinished ? formatWhole(whole, { displayFractionDigits: 'never' }) + sign : toText(whole, typed)
    const amount = toAmount(text)
    const replaced = replace ? replace(amount) : amount
    return replaced === amount ? { text, amount } : { text: toText(replaced, typed), amount: replaced }
  }

  const enter = (text: string, former: string) => enterAmount(text, former, money.locale, allowDecimals)

  return { emptyText, isAmount, toText, enter, settle }
}
