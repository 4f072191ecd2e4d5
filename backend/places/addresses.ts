import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { notFound } from '../frame/refusal.ts'
import { STATES } from './zipCodes.ts'

export type AddressRow = {
  id: number
  userId: number
  firstName: string
  familyName: string
  address1: string
  address2: string
  city: string
  /** The two-letter code. */
  state: string
  zipCode: string
  zipCode2: string
  isDefault: boolean
}

export const addressesOf = (db: Database, userId: number | undefined) =>
  db.all<AddressRow>('SELECT * FROM addresses WHERE userId = ? ORDER BY id', userId)

export function getOwnAddress(db: Database, userId: number, addressId: string | number) {
  const address = addressesOf(db, userId).find(({ id }) => String(id) === String(addressId))
  if (!address) throw notFound('This address no longer exists.')
  return address
}

export const defaultAddressOf = (db: Database, userId: number | undefined) =>
  db.get<AddressRow>('SELECT * FROM addresses WHERE userId = ? AND isDefault', userId)

export const defaultZipCodeOf = (db: Database, userId: number | undefined) => defaultAddressOf(db, userId)?.zipCode

export function toDeliverAddress({ userId: _, zipCode, state, ...address }: AddressRow) {
  return new api.DeliverAddress({
    ...address,
    zipCode1: zipCode,
    prefecture: STATES.find(({ abbreviation }) => abbreviation === state)?.name ?? state,
    stateAbbreviation: state,
  })
}
