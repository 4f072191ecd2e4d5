import type { api } from '@/schema/api'
import { isShippingFreeForBuyer } from './itemDelivery'

export const calculateDiscountedPrice = (price: number, percent: number) => Math.round((price * (100 - percent)) / 100)

type Fees = { local?: number; standard?: number }

/** The cheaper delivery, and what the coupon takes off it. A coupon for local delivery chooses that one. */
export function chooseDeliveryFee({ local, standard }: Fees, coupon: api.Coupon | undefined) {
  const fees = [local, standard].filter((fee) => fee !== undefined)
  const cheapest = fees.length > 0 ? Math.min(...fees) : undefined
  if (!coupon?.isOnlyValidForLocal) return { shippingPrice: cheapest, shippingCouponDiscount: coupon?.returnValue ?? 0 }
  return { shippingPrice: local ?? cheapest, shippingCouponDiscount: local === undefined ? 0 : coupon.returnValue }
}

type Sale = { price: number; salesFees: readonly { calculatedFee: number }[]; shippingFee?: number }

/** Shipping that costs more than is left takes the earnings, never the balance. */
export const calculateEarning = ({ price, salesFees, shippingFee = 0 }: Sale) =>
  Math.max(0, salesFees.reduce((rest, fee) => rest - fee.calculatedFee, price) - shippingFee)

/** What delivery costs the seller: the way that the buyer chose, or the dearest while none is chosen. */
export function calculateMaximumSellerShippingFee(detail: api.ItemDetail | null | undefined, selectedCost?: number) {
  if (!detail || !isShippingFreeForBuyer(detail) || detail.isShippingTevi) return 0
  return (
    selectedCost ??
    Math.max(
      0,
      ...detail.shippingClasses.map(({ fee }) => fee),
      ...detail.localDeliveryItemInfoObjects.map(({ deliveryPrice }) => deliveryPrice),
    )
  )
}
