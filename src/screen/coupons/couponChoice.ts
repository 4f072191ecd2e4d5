import { getItemIdForSoleItemCheckout } from '@/core/checkout/checkoutArgs'
import type { Checkout } from '@/core/checkout/checkoutContext'
import { itemGroupsOf, selectCheckout } from '@/core/checkout/checkoutState'
import {
  appliedCouponsToItemDetails,
  makeSelectApplicableCoupons,
  makeSelectApplicableGroupCoupons,
} from '@/core/checkout/coupons'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'
import type { CouponsParams } from './routes'

export type CouponPlace = CouponsParams & { checkout?: Pick<Checkout, 'id' | 'args'> }

/** The coupons that the checkout's item or group can take. Nothing where there is no such item or group. */
export function makeSelectCheckoutCoupons() {
  const selectForItem = makeSelectApplicableCoupons()
  const selectForGroup = makeSelectApplicableGroupCoupons()

  return (state: AppState, { checkout, type, groupIndex }: CouponPlace) => {
    if (!checkout) return undefined
    const { id, args } = checkout
    const groups = itemGroupsOf(selectCheckout(state, { id }))
    if (type === 'checkout') {
      const soleItemId = getItemIdForSoleItemCheckout(args)
      const item = groups.flatMap((group) => group.checkoutItems).find(({ itemId }) => itemId === soleItemId)
      return item && selectForItem(state, { id, item })
    }
    if (type !== 'checkout-group' || groupIndex === undefined) return undefined
    const itemGroup = groups[groupIndex]
    return itemGroup && selectForGroup(state, { id, itemGroup, groupIndex })
  }
}

export function selectAppliedCouponIds(state: AppState, { checkout }: CouponPlace) {
  const held = checkout && selectCheckout(state, checkout)
  return held ? appliedCouponsToItemDetails(held).map(({ id }) => id) : []
}

export const isRedeemedPromotionIncludedInCoupons = (coupons: api.Coupon[], promotion?: api.Promotion | null) =>
  !!promotion?.incentives.every(({ coupon }) => !coupon || coupons.some(({ id }) => id === coupon.id))
