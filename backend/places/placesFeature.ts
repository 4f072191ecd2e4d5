import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { cycle } from '../frame/dice.ts'
import { type Feature, route } from '../frame/routing.ts'
import { ANA, BEN, CORA, NEWCOMER, SAMPLE_USERS } from '../users/sampleUsers.ts'
import { addressRoutes } from './addressRoutes.ts'
import { LOCAL_PARTNERS, toLocalPartner } from './localPartners.ts'
import { findPlace, PLACES } from './zipCodes.ts'

const STREETS = ['Alder Street', 'Juniper Avenue', 'Harbor Lane', 'Maple Court', 'Orchard Road']

function placeOf(zipCode: string) {
  const place = findPlace(zipCode)
  return { zipCode, city: place?.city, state: place?.state.abbreviation }
}

function seedAddresses(db: Database) {
  for (const [index, { id: userId, name }] of SAMPLE_USERS.entries()) {
    if (userId === NEWCOMER) continue
    const [firstName, familyName] = name.split(' ')
    const zipCode = [ANA, BEN, CORA].includes(userId) ? '94103' : cycle(PLACES, index).zipCode
    const address = { userId, firstName, familyName }
    db.insert('addresses', {
      ...address,
      address1: `${118 + index * 23} ${cycle(STREETS, index)}`,
      ...placeOf(zipCode),
      isDefault: true,
    })
    if (userId === ANA)
      db.insert('addresses', { ...address, address1: '45 Linden Place', address2: 'Apt 6B', ...placeOf('10001') })
  }
}

export const placesFeature: Feature = {
  tables: `
    CREATE TABLE addresses (
      id INTEGER PRIMARY KEY AUTOINCREMENT, userId INTEGER NOT NULL, firstName TEXT NOT NULL, familyName TEXT NOT NULL,
      address1 TEXT NOT NULL, address2 TEXT NOT NULL DEFAULT '', city TEXT NOT NULL, state TEXT NOT NULL,
      zipCode TEXT NOT NULL, zipCode2 TEXT NOT NULL DEFAULT '', isDefault BOOLEAN NOT NULL DEFAULT 0
    );`,
  seed: seedAddresses,

  routes: [
    ...addressRoutes,

    route('GET /v1/meetup/eligibility/{zipCode}', api.GetMeetupEligibilityByZipCodeResponse, ({ params }) =>
      findPlace(params.zipCode)?.isServed
        ? { isMeetupEligible: true }
        : { ineligibilityMsg: 'Meetups aren’t offered in this area yet.' },
    ),

    route('GET /v1/local/availablePartners', api.GetLocalAvailablePartnersResponse, (call) => {
      const partners = findPlace(call.query.get('zipCode'))?.isServed ? LOCAL_PARTNERS : []
      return { availablePartners: partners.map((partner) => toLocalPartner(call, partner)) }
    }),
  ],
}
