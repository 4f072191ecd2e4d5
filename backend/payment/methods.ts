import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { now } from '../frame/time.ts'

const { Method } = api.PaymentMethod

export const METHOD_TABLES = `
  CREATE TABLE payment_methods (
    id INTEGER PRIMARY KEY AUTOINCREMENT, userId INTEGER NOT NULL, type INTEGER NOT NULL,
    brand TEXT NOT NULL DEFAULT '', lastFour TEXT NOT NULL DEFAULT '', expiry TEXT NOT NULL DEFAULT '',
    accountName TEXT NOT NULL DEFAULT '', billingAddressId INTEGER, isDefault BOOLEAN NOT NULL DEFAULT 0,
    isVerified BOOLEAN NOT NULL DEFAULT 0, isExpired BOOLEAN NOT NULL DEFAULT 0, verification JSON,
    created TIME NOT NULL
  );`

export type MethodRow = {
  id: number
  userId: number
  type: api.PaymentMethod.Method
  /** Of a card: "visa", "mastercard", "american_express" or "discover". */
  brand: string
  lastFour: string
  /** YYMM. */
  expiry: string
  /** Of a wallet, such as a Venmo user name. */
  accountName: string
  billingAddressId: number | null
  isDefault: boolean
  /** The card's holder has named the two small amounts. */
  isVerified: boolean
  /** The connection to a wallet must be made again. */
  isExpired: boolean
  /** Set while a card's verification runs. */
  verification: { amounts: number[]; tries: number } | null
  created: number
}

/** What the app calls each type. All but cards have it as their `cardSequenceNo` too. */
export const METHOD_NAMES: Partial<Record<api.PaymentMethod.Method, string>> = {
  [Method.CARD]: 'card',
  [Method.APPLE_PAY]: 'apple_pay',
  [Method.BRAINTREE_PAYPAL]: 'braintree_paypal',
  [Method.BRAINTREE_PAYPAL_CHECKOUT_FLOW]: 'braintree_paypal_checkout_flow',
  [Method.QUADPAY]: 'quadpay',
  [Method.VENMO]: 'venmo',
}

const sequenceNoOf = ({ id, type }: MethodRow) => (type === Method.CARD ? String(id) : METHOD_NAMES[type])

/** The oldest first. Everybody has a Zip method, made on first sight. */
export function methodsOf(db: Database, userId: number | undefined) {
  const read = () => db.all<MethodRow>('SELECT * FROM payment_methods WHERE userId = ? ORDER BY id', userId)
  const methods = read()
  if (userId === undefined || methods.some(({ type }) => type === Method.QUADPAY)) return methods
  db.insert('payment_methods', { userId, type: Method.QUADPAY, brand: 'quadpay', created: now() })
  return read()
}

export const defaultMethodOf = (db: Database, userId: number | undefined) =>
  db.get<MethodRow>('SELECT * FROM payment_methods WHERE userId = ? AND isDefault', userId)

/** The user's own method that a path or a request names. */
export const findMethod = (db: Database, userId: number, named: { method: string; cardSequenceNo: string }) =>
  methodsOf(db, userId).find(
    (row) =>
      METHOD_NAMES[row.type] === named.method && (row.type !== Method.CARD || String(row.id) === named.cardSequenceNo),
  )

export function setDefaultMethod(db: Database, { id, userId }: Pick<MethodRow, 'id' | 'userId'>) {
  db.run('UPDATE payment_methods SET isDefault = (id = ?) WHERE userId = ?', id, userId)
}

/** It becomes the default. The same card again, or a second wallet of a type, takes the place of the held one. */
export function saveMethod(db: Database, method: Pick<MethodRow, 'userId' | 'type'> & Partial<MethodRow>) {
  const isSame = ({ type, brand, lastFour }: MethodRow) =>
    type === method.type && (type !== Method.CARD || (brand === method.brand && lastFour === method.lastFour))
  const held = methodsOf(db, method.userId).find(isSame)
  if (held) db.update('payment_methods', held.id, { isExpired: false, ...method })
  const id = held?.id ?? db.insert('payment_methods', { created: now(), ...method })
  setDefaultMethod(db, { id, userId: method.userId })
  return id
}

/** When the default method is deleted, the newest of the others takes its place, but never Zip. */
export function deleteMethod(db: Database, { id, userId, isDefault }: MethodRow) {
  db.run('DELETE FROM payment_methods WHERE id = ?', id)
  const next = methodsOf(db, userId).findLast(({ type }) => type !== Method.QUADPAY)
  if (isDefault && next) setDefaultMethod(db, next)
}

function isNeededByOffer(db: Database, { id }: MethodRow) {
  const { OFFER_PENDING } = api.Offer.Status
  return db.number('SELECT count(*) FROM offers WHERE methodId = ? AND status = ?', id, OFFER_PENDING) > 0
}

export const toPaymentMethod = (db: Database, row: MethodRow) =>
  new api.PaymentMethod({
    id: String(row.id),
    type: row.type,
    method: METHOD_NAMES[row.type],
    cardSequenceNo: sequenceNoOf(row),
    cardName: row.brand,
    cardNo: row.lastFour && `************${row.lastFour}`,
    cardExpire: row.expiry,
    priority: row.isDefault ? 1 : row.id + 1,
    canDelete: row.type !== Method.QUADPAY && !isNeededByOffer(db, row),
    billingAddressId: row.billingAddressId,
    isVerificationInProgress: row.verification !== null,
    venmoAccount: row.type === Method.VENMO ? new api.VenmoAccount({ username: row.accountName }) : undefined,
  })
