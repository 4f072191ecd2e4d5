import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { findPlace } from './zipCodes.ts'

export type AddressRow = {
  id: number
  userId: number
  firstName: string
  familyName: string
  address1: string
  address2: string
  zipCode: string
  isDefault: boolean
}

export const addressesOf = (db: Database, userId: number | undefined) =>
  db.all<AddressRow>('SELECT * FROM addresses WHERE userId = ? ORDER BY id', userId)

export const defaultZipCodeOf = (db: Database, userId: number | undefined) =>
  addressesOf(db, userId).find(({ isDefault }) => isDefault)?.zipCode

export function toDeliverAddress({ userId: _, zipCode, ...address }: AddressRow) {
  const place = findPlace(zipCode)
  return new api.DeliverAddress({
    ...address,
    zipCode1: zipCode,
    city: place?.city,
    prefecture: place?.state.name,
    stateAbbreviation: place?.state.abbreviation,
  })
}
