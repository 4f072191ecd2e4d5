import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { type ErrorCode, Refusal } from '../frame/refusal.ts'
import { now } from '../frame/time.ts'
import type { MethodRow } from './methods.ts'

const { Method } = api.PaymentMethod

export const CHARGE_TABLES = `
  CREATE TABLE charges (
    id INTEGER PRIMARY KEY, userId INTEGER NOT NULL, reference TEXT NOT NULL UNIQUE, amount INTEGER NOT NULL,
    refunded INTEGER NOT NULL DEFAULT 0, created TIME NOT NULL
  );`

/** A saved method, or only the type of one that the buyer approves each time (Apple Pay, Pay Later). */
export type Payer = Pick<MethodRow, 'type'> & Partial<MethodRow>

/** Their approval is for one amount, and nobody may be charged more on it. */
export const APPROVED_EACH_TIME = [Method.APPLE_PAY, Method.BRAINTREE_PAYPAL_CHECKOUT_FLOW, Method.QUADPAY]

/** What the payment stand-in makes of a right security code. */
export const GOOD_SECURITY_CODE = 'sim.cvv.ok'

const refuse = (code: ErrorCode, message: string, status = 400) => new Refusal(status, code, message)

/** What can be known without charging. The last four digits choose a test card's fate. */
export function requireUsable(payer: Payer | undefined, securityCode = ''): asserts payer is Payer {
  if (!payer) throw refuse('PAYMENT_METHOD_REQUIRED', 'Please choose a payment method.')
  if (payer.isExpired && payer.type === Method.VENMO) {
    throw refuse('INVALID_BRAINTREE_VENMO_TOKEN', 'Please connect your Venmo account again.')
  }
  if (payer.isExpired)
    throw refuse(
      'INVALID_BRAINTREE_PAYPAL_TOKEN',
      'Your PayPal connection has expired. Please choose another way to pay.',
    )
  if (payer.type !== Method.CARD) return

  if (payer.lastFour === '0127' && !securityCode) {
    throw refuse('CREDIT_CARD_SECURITY_CODE_VERIFICATION_REQUIRED', 'Please enter your card’s security code.')
  }
  if (securityCode && securityCode !== GOOD_SECURITY_CODE) {
    throw refuse('CREDIT_CARD_SECURITY_CODE_VERIFICATION_FAILED', 'That security code doesn’t match your card.')
  }
  if (payer.verification) {
    throw refuse('CARD_VERIFICATION_IN_PROGRESS', 'Please finish verifying your card to continue.', 403)
  }
  if (payer.lastFour === '0341' && !payer.isVerified) {
    throw refuse('CARD_VERIFICATION_REQUIRED', 'Please verify your card to continue.', 403)
  }
}

/** Throws what the bank would answer. */
export function requireChargeable(payer: Payer | undefined, securityCode = ''): asserts payer is Payer {
  requireUsable(payer, securityCode)
  if (payer.type === Method.CARD && payer.lastFour === '0002')
    throw refuse('UNKNOWN', 'Your card was declined. Please try another payment method.')
}

type Charge = {
  userId: number
  amount: number
  /** Names what is paid, such as "order 12": it is charged once. */
  reference: string
  payer: Payer | undefined
  /** The nonce of a security code that the buyer typed. */
  securityCode?: string
}

export function charge(db: Database, { userId, amount, reference, payer, securityCode }: Charge) {
  if (amount === 0 || db.get('SELECT id FROM charges WHERE reference = ?', reference)) return
  requireChargeable(payer, securityCode)
  db.insert('charges', { userId, reference, amount, created: now() })
}

export function refundCharge(db: Database, reference: string) {
  db.run('UPDATE charges SET refunded = amount WHERE reference = ?', reference)
}
