import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { now } from '../frame/time.ts'

export const WELCOME_COUPON_ID = 314
/** Comes with some items, for every buyer. */
export const ITEM_COUPON_ID = 320

export type CouponRow = {
  id: number
  name: string
  description: string
  value: number
  isForShipping: boolean
  isLocalOnly: boolean
  /** Both are known only of a coupon that a user holds. */
  created?: number
  expire?: number
}

export const balanceOf = (db: Database, userId: number | undefined) =>
  db.number('SELECT sum(amount) FROM ledger WHERE userId = ?', userId)

export const findCoupon = (db: Database, id: number | null) =>
  db.get<CouponRow>('SELECT * FROM coupons WHERE id = ?', id)

/** Unspent and not expired, the most urgent first. */
export const couponsOf = (db: Database, userId: number | undefined) =>
  db.all<CouponRow>(
    `SELECT coupons.*, created, expire FROM held_coupons JOIN coupons ON id = couponId
     WHERE userId = ? AND NOT isSpent AND expire > ? ORDER BY expire`,
    userId,
    now(),
  )

// Made once: every tile names a fee, and making a format costs far more than using it.
const DOLLARS = new Intl.NumberFormat('en-US', {
  style: 'currency',
  currency: 'USD',
  trailingZeroDisplay: 'stripIfInteger',
})

export const formatDollars = (cents: number) => DOLLARS.format(cents / 100)

export function toCoupon({ value, isForShipping, isLocalOnly, ...coupon }: CouponRow) {
  const { APPLY_AGAINST_SHIPPING, APPLY_AGAINST_ITEM } = api.Coupon.ApplyAgainst
  return new api.Coupon({
    ...coupon,
    returnValue: value,
    returnType: api.Coupon.ReturnType.DISCOUNT,
    discount: `${formatDollars(value)} off`,
    appearance: isForShipping ? '#3EB1C8' : '#5356EE',
    terms: 'One coupon per order. Can’t be exchanged for cash.',
    applyAgainst: isForShipping ? APPLY_AGAINST_SHIPPING : APPLY_AGAINST_ITEM,
    isOnlyValidForLocal: isLocalOnly,
  })
}

/** With cents even when there are none, like the prices that the app writes. */
export const formatPrice = (cents: number) =>
  (cents / 100).toLocaleString('en-US', { style: 'currency', currency: 'USD' })
