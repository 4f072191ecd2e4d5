import { createAppSelector } from '@/core/store/createAppSelector'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'
import { type CheckoutProps, type CheckoutState, type ItemGroup, itemGroupsOf, selectCheckout } from './checkoutState'

type CheckoutItem = api.CheckoutItemsDetails.ItemGroup.CheckoutItem
type GroupProps = CheckoutProps & { itemGroup: ItemGroup; groupIndex: number }
type ItemProps = CheckoutProps & { item: CheckoutItem }

/** A choice that the group no longer offers counts as none. */
function chosenCoupon({ userSelection }: CheckoutState, group: ItemGroup, index: number) {
  const chosenId = userSelection.itemGroupOptions[index]?.appliedCouponId
  return chosenId === null ? null : group.coupons.find(({ id }) => id === chosenId)
}

/** Null when the buyer removed the group's coupon. No coupon is in effect in two groups. */
export function appliedGroupCoupon(
  checkout: CheckoutState,
  group: ItemGroup,
  index: number,
): api.Coupon | null | undefined {
  const chosen = chosenCoupon(checkout, group, index)
  const proposed = group.coupons.find((coupon) => coupon.default)
  if (chosen !== undefined || !proposed) return chosen
  const isTaken = itemGroupsOf(checkout).some((other, position) => {
    const resolve = position < index ? appliedGroupCoupon : chosenCoupon
    return position !== index && resolve(checkout, other, position)?.id === proposed.id
  })
  return isTaken ? undefined : proposed
}

const appliedItemCoupon = ({ userSelection }: CheckoutState, { itemId, coupons }: CheckoutItem) =>
  coupons.find(({ id }) => id === userSelection.itemOptions[itemId]?.appliedCouponId)

/** Every coupon that is in effect in the checkout. */
export const appliedCouponsToItemDetails = (checkout: CheckoutState) =>
  itemGroupsOf(checkout)
    .flatMap((group, index) => [
      appliedGroupCoupon(checkout, group, index),
      ...group.checkoutItems.map((item) => appliedItemCoupon(checkout, item)),
    ])
    .filter((coupon) => !!coupon)

function withoutUsedElsewhere(checkout: CheckoutState, coupons: api.Coupon[], own: api.Coupon | null | undefined) {
  const usedIds = appliedCouponsToItemDetails(checkout).map(({ id }) => id)
  return coupons.filter(({ id }) => id === own?.id || !usedIds.includes(id))
}

const groupOf = (_: AppState, { itemGroup }: GroupProps) => itemGroup
const indexOf = (_: AppState, { groupIndex }: GroupProps) => groupIndex
const itemOf = (_: AppState, { item }: ItemProps) => item

export const makeSelectApplicableGroupCoupons = () =>
  createAppSelector('makeSelectApplicableGroupCoupons', [selectCheckout, groupOf, indexOf], (checkout, group, index) =>
    checkout
      ? withoutUsedElsewhere(checkout, group.coupons, appliedGroupCoupon(checkout, group, index))
      : group.coupons,
  )

export const makeSelectApplicableCoupons = () =>
  createAppSelector('makeSelectApplicableCoupons', [selectCheckout, itemOf], (checkout, item) =>
    checkout ? withoutUsedElsewhere(checkout, item.coupons, appliedItemCoupon(checkout, item)) : item.coupons,
  )
