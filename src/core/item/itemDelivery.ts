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
