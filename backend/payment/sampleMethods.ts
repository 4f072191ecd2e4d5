import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { defaultAddressOf } from '../places/addresses.ts'
import { ANA, NEWCOMER, SAMPLE_USERS } from '../users/sampleUsers.ts'
import { saveMethod } from './methods.ts'

const { CARD, BRAINTREE_PAYPAL } = api.PaymentMethod.Method

export function seedMethods(db: Database) {
  const year = (new Date().getFullYear() + 3) % 100
  const saveCard = (userId: number, brand: string, lastFour: string) => {
    const billingAddressId = defaultAddressOf(db, userId)?.id
    saveMethod(db, { userId, type: CARD, brand, lastFour, expiry: `${year}12`, billingAddressId })
  }
  saveMethod(db, { userId: ANA, type: BRAINTREE_PAYPAL, accountName: 'ana@example.com' })
  saveCard(ANA, 'american_express', '0005')
  saveCard(ANA, 'mastercard', '4444')
  for (const { id } of SAMPLE_USERS) if (id !== NEWCOMER) saveCard(id, 'visa', '1111')
}
