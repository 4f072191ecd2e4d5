import { randomUUID } from 'node:crypto'
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { plain } from '../frame/texts.ts'
import { findShippingClass } from '../master/shipping.ts'
import { type Delivery, toShippingQuote } from '../money/money.ts'
import type { OrderRow } from '../orders/orders.ts'
import { getUser } from '../users/users.ts'
import { creditOf } from '../wallet/credits.ts'
import { balanceOf, type CouponRow, toCoupon } from '../wallet/wallet.ts'

const { BUYER, SELLER } = api.ShippingPayer.Id

/** Of equal ones the first, which expires soonest. */
export const bestCouponOf = (coupons: CouponRow[]) => coupons.toSorted((a, b) => b.value - a.value)[0]

export const toCoupons = (coupons: CouponRow[], proposed: CouponRow | undefined) =>
  coupons.map((coupon) => new api.Coupon({ ...toCoupon(coupon), default: coupon.id === proposed?.id }))

/** One carrier option, or none where the seller ships on their own. */
export function shippingTermsOf(delivery: Delivery) {
  const shippingClass = findShippingClass(delivery.shippingClassId)
  const option =
    shippingClass &&
    new api.ShippingCarrierOption({
      shippingClass,
      displayOrder: 1,
      eta: shippingClass.etaForSeller,
      shippingQuote: toShippingQuote(delivery),
    })
  return {
    shippingPayerId: delivery.buyerShare === 0 ? SELLER : BUYER,
    shippingCarrierOptions: option ? [option] : [],
    isShippingTevi: delivery.way === 'own',
  }
}

/** Always sent with an opening: the app forgets what an answer leaves out. */
export const fundsOf = (db: Database, userId: number) => ({
  balance: new api.Balance({ currentTotal: balanceOf(db, userId) }),
  credit: new api.Credit({ currentTotal: creditOf(db, userId) }),
})

export const newQuadpayInit = () => new api.QuadpayInit({ uniqueId: randomUUID(), merchantId: 'vendaro-local' })

export function completionBodyOf(db: Database, orders: OrderRow[]) {
  const [sellerId, ...others] = new Set(orders.map((order) => order.sellerId))
  if (sellerId === undefined) return undefined
  const sellers = others.length > 0 ? 'the sellers' : getUser(db, sellerId).name
  return plain(`We’ve told ${sellers}. You’ll hear from us as soon as your order is on its way.`)
}

export const toTransactionResponse = (db: Database, order: OrderRow) => ({
  transaction: new api.Transaction({ transactionEvidenceId: order.id }),
  completionBody: completionBodyOf(db, [order]),
})
