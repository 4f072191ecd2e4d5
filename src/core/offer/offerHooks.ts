import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { makeSelectShippingDetails, useItemSelector } from '@/core/item/itemSelectors'
import { api } from '@/schema/api'

type Ways = ReturnType<ReturnType<typeof makeSelectShippingDetails>>

/** Unknown where the buyer has the choice, and while nothing is known of the item. */
export function offerDeliveryTypeOf({ localDeliveryInfo, standardShippingInfo }: Ways) {
  if (localDeliveryInfo && !standardShippingInfo) return api.OfferDeliveryType.OFFER_LOCAL_DELIVERY
  if (standardShippingInfo && !localDeliveryInfo) return api.OfferDeliveryType.OFFER_STANDARD_SHIPPING
  return api.OfferDeliveryType.OFFER_DELIVERY_TYPE_UNKNOWN
}

export const useOfferDeliveryType = (itemId: string) =>
  offerDeliveryTypeOf(useItemSelector(makeSelectShippingDetails, itemId))

export const useAllowsCents = () => useExperiment('cents') === BaseExperimentVariant.EXPERIMENT
