/*
 * Turns names, addresses and phone numbers into text and checks e-mail addresses. Names and places
 * come in two shapes, told apart by whether a key exists. joinFilled drops empty parts together
 * with their separators, so partial data leaves no stray commas, spaces or blank lines.
 */
import { t } from '@/locales/i18n'
import { type CountryCode, formatZipCode, type ZipCodeComponents } from './zipCode'

type WireName = { firstName: string; familyName: string }
export type Name = WireName | { firstName: string; lastName: string }

type Place = ZipCodeComponents & { city: string; stateAbbreviation?: string }
type WirePlace = Place & { prefecture: string }
type CityStateZip = WirePlace | (Place & { state: string })
export type Address = CityStateZip & { address1: string; address2?: string }

/**
 * A leading 1 goes with or without its plus. A two-digit code is taken whole only when a space
 * follows, as in +44 20.
 */
const COUNTRY_PREFIX = /^(?:\+?1\s?|\+(?:\d{1,2}\s+|\d\s?))/
const EMAIL = /^[a-zA-Z0-9._%+-]{1,256}@[a-zA-Z0-9][a-zA-Z0-9-]{0,64}(\.[a-zA-Z0-9][a-zA-Z0-9-]{0,25})+/

const joinFilled = (separator: string, ...parts: (string | undefined)[]) => parts.filter(Boolean).join(separator)

/**
 * Looks for the key and not its value, so an empty familyName still counts as this shape.
 */
const isNameJpFormat = (name: Name): name is WireName => 'familyName' in name

const isAddressJpFormat = (place: CityStateZip): place is WirePlace => 'prefecture' in place

export const formatName = (name: Name) =>
  joinFilled(' ', name.firstName, isNameJpFormat(name) ? name.familyName : name.lastName)

function formatCityStateZip(place: CityStateZip, country: CountryCode) {
  // An abbreviation wins over the full name. An empty one is passed over as well, which ?? would
  // not do.
  const region = place.stateAbbreviation || (isAddressJpFormat(place) ? place.prefecture : place.state)
  return joinFilled(', ', place.city, joinFilled(' ', region, formatZipCode(place, country)))
}

export const formatAddress = (address: Address, country: CountryCode) =>
  joinFilled('\n', address.address1, address.address2, formatCityStateZip(address, country))

/** Formats as far as digits have been typed. */
export function formatPhoneNumber(text: string) {
  const national = text.replace(COUNTRY_PREFIX, '')
  // The user has deleted the closing parenthesis, which would only come back: take the digit before it.
  const digits = /^\(\d{3}$/.test(national) ? national.slice(1, 3) : national.replace(/\D/g, '')
  // Outside 3 to 10 digits the bare digits come back: 41 stays 41, while 415 becomes (415).
  if (digits.length < 3 || digits.length > 10) return digits
  // Up to six digits the last part is empty and its hyphen goes: 415555 gives (415) 555.
  return joinFilled(' ', `(${digits.slice(0, 3)})`, joinFilled('-', digits.slice(3, 6), digits.slice(6)))
}

/** Looks at the beginning only: the backend refuses what follows a valid address. */
export const validateEmail = (text: string) => (EMAIL.test(text) ? undefined : t('validation:email-error'))
