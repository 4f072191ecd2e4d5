import type { api } from '@/schema/api'

export const calculateDiscountedPrice = (price: number, percent: number) => Math.round((price * (100 - percent)) / 100)

type Fees = { local?: number; standard?: number }

/** The cheaper delivery, and what the coupon takes off it. A coupon for local delivery chooses that one. */
export function chooseDeliveryFee({ local, standard }: Fees, coupon: api.Coupon | undefined) {
  const fees = [local, standard].filter((fee) => fee !== undefined)
  const cheapest = fees.length > 0 ? Math.min(...fees) : undefined
  if (!coupon?.isOnlyValidForLocal) return { shippingPrice: cheapest, shippingCouponDiscount: coupon?.returnValue ?? 0 }
  return { shippingPrice: local ?? cheapest, shippingCouponDiscount: local === undefined ? 0 : coupon.returnValue }
}
