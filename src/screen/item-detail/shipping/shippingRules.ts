import type { makeSelectShippingDetails } from '@/core/item/itemSelectors'
import { api } from '@/schema/api'

type ShippingDetails = ReturnType<ReturnType<typeof makeSelectShippingDetails>>
export type LocalDeliveryInfo = NonNullable<ShippingDetails['localDeliveryInfo']>

/** What the buyer pays for each way of delivery once the shipping coupon is taken off. */
export function discountedFeesForBuyer(
  { standardShippingInfo, localDeliveryInfo }: Partial<Record<keyof ShippingDetails, { feeForBuyer: number }>>,
  coupon?: api.Coupon,
) {
  const discount = coupon?.returnValue ?? 0
  return {
    standard: Math.max(0, (standardShippingInfo?.feeForBuyer ?? 0) - (coupon?.isOnlyValidForLocal ? 0 : discount)),
    local: Math.max(0, (localDeliveryInfo?.feeForBuyer ?? 0) - discount),
  }
}

/** Whether any banner of the page advertises paying in installments. */
export const isQuadpayEligible = (contents: api.ItemDetailContents) =>
  [
    ...contents.serviceBannerContents,
    ...contents.itemPriceCTAContents.flatMap(({ banners }) => banners),
    ...contents.shippingPaymentsContents.flatMap(({ shippingBanners }) => shippingBanners),
    ...contents.sellerInfoContents.flatMap(({ banners }) => banners),
  ].some(({ type }) => type === api.ItemDetailServiceBannerContent.Type.Type_QUADPAY)
