import { api } from '@/schema/api'
import { minBy } from '@/util/lists'

type Detail = api.ItemDetail | null | undefined

export const hasStandardShipping = (detail: Detail) =>
  !!detail && (detail.shippingClasses.length > 0 || detail.isShippingTevi)

export const hasLocalDelivery = (detail: Detail) => !!detail && detail.localDeliveryItemInfoObjects.length > 0

export const isItemLocalOnly = (detail: Detail) => hasLocalDelivery(detail) && !hasStandardShipping(detail)

/** The carrier's fee, whoever pays it. */
export const getStandardShippingFee = (detail: Detail) =>
  hasStandardShipping(detail) ? detail?.shippingQuote?.totalFee : undefined

export const prioritizedLocalDeliveryItemInfo = (detail: Detail) =>
  minBy(detail?.localDeliveryItemInfoObjects ?? [], 'deliveryPrice')

export const isShippingFreeForBuyer = (detail: Detail) => detail?.shippingPayerId === api.ShippingPayer.Id.SELLER

/** Ounces and inches. An item without a weight of its own counts as the heaviest that its class takes. */
export function getShippingSizeInfo(detail: Detail) {
  const maxWeight = detail?.shippingClass?.weightRange?.maxOunces ?? 0
  const { height = 0, length = 0, width = 0 } = detail?.packageDimension ?? {}
  return {
    maxWeight,
    weight: detail?.packageWeight?.weight || maxWeight,
    dimensions: { height, length, width },
    packageSize: length * width * height,
  }
}
