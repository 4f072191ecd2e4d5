/*
 * Turns what is typed into card fields into display text, digits to keep and field limits, relying
 * on card-validator for brands, check digits and dates. Brands are looked up at two levels:
 * brandOf gives the one the validator settles on, acceptedBrandOf only those in the table. A
 * number can therefore be grouped and still get no icon or length. parseNumber, parseExpiration
 * and parseCVV answer undefined until their input is complete and valid.
 */
import validator from 'card-validator'
import { api } from '@/schema/api'
import type { PaymentMethodIconType } from './paymentKinds'

type CardExpiration = { month: string; year: string }

const AMERICAN_EXPRESS = 'american-express'

/** The brands that can pay here, by the validator's names. */
const ACCEPTED_BRANDS: Record<string, { kind: PaymentMethodIconType; length: number } | undefined> = {
  visa: { kind: 'visa', length: 16 },
  mastercard: { kind: 'master-card', length: 16 },
  discover: { kind: 'discover', length: 16 },
  [AMERICAN_EXPRESS]: { kind: 'american-express', length: 15 },
}

export const digitsOf = (text: string) => text.replace(/\D/g, '')

/**
 * The validator gives no card while the digits still fit several brands, as with 40.
 */
const brandOf = (number: string) => validator.number(number).card
const acceptedBrandOf = (number: string) => ACCEPTED_BRANDS[brandOf(number)?.type ?? '']

const getValidCardLength = (number: string) => acceptedBrandOf(number)?.length
export const paymentMethodIconWithCardNumber = (number: string) => acceptedBrandOf(number)?.kind

/** The backend keeps YYMM. */
const formatExpiration = (text: string) => text.replace(/^(\d\d)(\d\d)$/, '$2/$1')

/**
 * Eight characters keep four of the mask: ************1111 with 2903 gives ****1111 03/29. An
 * expiry that isn't exactly four digits is shown unchanged.
 */
const format = ({ cardNo, cardExpire }: api.PaymentMethod) => `${cardNo.slice(-8)} ${formatExpiration(cardExpire)}`

/** Nothing while the brand is unknown. */
function formatNumber(text: string) {
  const digits = digitsOf(text)
  // The positions of the digits that get a space before them. For Visa the first is 4, so 41111111
  // becomes 4111 1111.
  const gaps = brandOf(digits)?.gaps
  return gaps && [...digits].map((digit, index) => (gaps.includes(index) ? ` ${digit}` : digit)).join('')
}

/** A month of one digit is over once its slash is typed. */
const formatUserInputExpiration = (text: string) =>
  digitsOf(text.replace(/^\d\//, '0$&')).replace(/^(\d\d)(?=\d)/, '$1/')

/**
 * The validator copes with spaces and dashes itself, so the text is checked as typed and stripped
 * afterwards.
 */
const parseNumber = (text: string) => (validator.number(text).isValid ? digitsOf(text) : undefined)
/**
 * The brand is checked first, because parseCVVMaxLength falls back to 4 without one and would let
 * a four-digit code through.
 */
const parseCVV = (number: string, cvv: string) =>
  brandOf(number) && validator.cvv(cvv, parseCVVMaxLength(number)).isValid ? digitsOf(cvv) : undefined

function parseExpiration(text: string): CardExpiration | undefined {
  const { isValid, month, year } = validator.expirationDate(text)
  if (!isValid || !month || !year) return undefined
  // The validator returns the year as it was typed, so 27 needs its century while 2027 doesn't.
  return { month, year: year.length === 2 ? `20${year}` : year }
}

/**
 * With no brand yet the field allows four digits, the longer of the two lengths, so no code is cut
 * short.
 */
const parseCVVMaxLength = (number: string) => ((brandOf(number)?.type ?? AMERICAN_EXPRESS) === AMERICAN_EXPRESS ? 4 : 3)

/**
 * For a stored method, whose brand comes from cardName. That is written with an underscore, so
 * AMERICAN_EXPRESS with its hyphen can't be used here.
 */
function parseCVVMaxLengthFromPaymentMethod(method: api.PaymentMethod | undefined) {
  if (method?.type !== api.PaymentMethod.Method.CARD) return undefined
  const isAmex = method.cardName === 'american_express'
  return { cvvMaxLength: isAmex ? 4 : 3, isAmex }
}

/** Grows with the spaces that are there already, so the field always admits the next group. */
function parseCardNumberMaxLength(text: string) {
  const length = getValidCardLength(text)
  // Counts runs of whitespace: 4111 1111 has one, giving 16 + 1 = 17, and a full Visa number has
  // three, giving 19. Without a space there is no match and the result is undefined.
  const spaces = text.match(/\s+/g)?.length
  return length && spaces && length + spaces
}

export const creditCardFormat = {
  format,
  formatNumber,
  formatUserInputExpiration,
  parseNumber,
  parseExpiration,
  parseCVV,
  parseCVVMaxLength,
  parseCVVMaxLengthFromPaymentMethod,
  parseCardNumberMaxLength,
}

export const useCreditCardFormat = () => creditCardFormat
