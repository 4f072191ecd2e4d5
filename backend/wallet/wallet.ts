import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { DAY, now } from '../frame/time.ts'
import type { ItemRow } from '../items/items.ts'

export const WELCOME_COUPON_ID = 314
/** Comes with some items, for every buyer. */
export const ITEM_COUPON_ID = 320

/** Coupons and credit that a refund gives back last at least this long. */
export const REFUND_GRACE = 7 * DAY

export type CouponRow = {
  id: number
  name: string
  description: string
  value: number
  isForShipping: boolean
  isLocalOnly: boolean
  /** `created` and `expire` belong to a coupon that somebody holds. */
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

/** The buyer's own coupons, and those that come with the items. */
export function couponsFor(db: Database, buyerId: number | undefined, items: ItemRow[]) {
  const itemCouponIds = new Set(items.flatMap(({ couponId }) => couponId ?? []))
  return [...couponsOf(db, buyerId), ...[...itemCouponIds].flatMap((id) => findCoupon(db, id) ?? [])]
}

/** False when the user has, or has had, this coupon. */
export const grantCoupon = (db: Database, userId: number, couponId: number, lifetime: number) =>
  db.run(
    'INSERT OR IGNORE INTO held_coupons (userId, couponId, created, expire) VALUES (?, ?, ?, ?)',
    ...[userId, couponId, now(), now() + lifetime],
  ) > 0

export function spendCoupon(db: Database, userId: number, couponId: number | null) {
  db.run('UPDATE held_coupons SET isSpent = 1 WHERE userId = ? AND couponId = ?', userId, couponId)
}

export function giveBackCoupon(db: Database, userId: number, couponId: number | null) {
  db.run(
    'UPDATE held_coupons SET isSpent = 0, expire = max(expire, ?) WHERE userId = ? AND couponId = ?',
    ...[now() + REFUND_GRACE, userId, couponId],
  )
}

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
