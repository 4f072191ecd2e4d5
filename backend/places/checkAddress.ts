import { isDeepStrictEqual } from 'node:util'
import { api } from '../../src/schema/api.ts'
import type { AddressRow } from './addresses.ts'
import { findPlace, STATES } from './zipCodes.ts'

export type AddressFields = Omit<AddressRow, 'id' | 'userId' | 'isDefault'>
type Verdict = { status: api.DeliverAddressVerifyResponse.Status; message?: string; suggestion?: AddressFields }

const { STATUS_OK, STATUS_MODIFIED, STATUS_WARNING, STATUS_INVALID } = api.DeliverAddressVerifyResponse.Status
const LONGEST_FIELD = 100
const STREET_WORDS = new Map([
  ['st', 'Street'],
  ['ave', 'Avenue'],
  ['rd', 'Road'],
  ['ln', 'Lane'],
])

export function readAddress(
  request: api.DeliverAddressAddRequest | api.DeliverAddressVerifyRequest | api.DeliverAddress,
): AddressFields {
  const state = request.prefecture.trim()
  return {
    firstName: request.firstName.trim(),
    familyName: request.familyName.trim(),
    address1: request.address1.trim(),
    address2: request.address2.trim(),
    city: request.city.trim(),
    state: STATES.find(({ name }) => name === state)?.abbreviation ?? state.toUpperCase(),
    zipCode: request.zipCode1.trim(),
    zipCode2: request.zipCode2,
  }
}

export const isSameAddress = (address: AddressRow, fields: AddressFields) =>
  isDeepStrictEqual({ ...address }, { ...address, ...fields })

function flawOf(address: AddressFields) {
  const { firstName, familyName, address1, city, state, zipCode, zipCode2 } = address
  if (!firstName || !familyName || !address1 || !city) return 'Please fill in the name, the street, and the city.'
  if (Object.values(address).some(({ length }) => length > LONGEST_FIELD)) return 'One of the entries is too long.'
  if (!/^[A-Z]{2}$/.test(state)) return 'Please choose a state.'
  if (!/^\d{5}$/.test(zipCode) || !/^(\d{4})?$/.test(zipCode2)) return 'Please check the ZIP code.'
  return /\bbad/i.test(address1) ? 'We couldn’t find this street. Please check it and try again.' : undefined
}

/**
 * Plays the postal service. A street with a word that begins with "bad" is unknown, with "warn" it gets a suggestion,
 * with "fix" a correction that needs no question. A city or state that doesn't fit a known ZIP code gets a suggestion.
 */
export function checkAddress(address: AddressFields): Verdict {
  const flaw = flawOf(address)
  if (flaw) return { status: STATUS_INVALID, message: flaw }

  const place = findPlace(address.zipCode)
  const suggestion = {
    ...address,
    address1: address.address1.replace(
      /\b([a-z]+)\.?$/i,
      (word, bare: string) => STREET_WORDS.get(bare.toLowerCase()) ?? word,
    ),
    city: place?.city ?? address.city,
    state: place?.state.abbreviation ?? address.state,
    zipCode2: address.zipCode2 || '1001',
  }
  const isElsewhere = suggestion.state !== address.state || suggestion.city.toLowerCase() !== address.city.toLowerCase()
  if (isElsewhere || /\bwarn/i.test(address.address1)) {
    return {
      status: STATUS_WARNING,
      message: 'The postal service knows this address a little differently.',
      suggestion,
    }
  }
  return /\bfix/i.test(address.address1) ? { status: STATUS_MODIFIED, suggestion } : { status: STATUS_OK }
}
