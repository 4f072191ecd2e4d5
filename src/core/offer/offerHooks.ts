import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { makeSelectShippingDetails, useItemSelector } from '@/core/item/itemSelectors'
import { api } from '@/schema/api'

/** Unknown where the buyer has the choice, and while nothing is known of the item. */
export function useOfferDeliveryType(itemId: string) {
  const { localDeliveryInfo, standardShippingInfo } = useItemSelector(makeSelectShippingDetails, itemId)
  if (localDeliveryInfo && !standardShippingInfo) return api.OfferDeliveryType.OFFER_LOCAL_DELIVERY
  if (standardShippingInfo && !localDeliveryInfo) return api.OfferDeliveryType.OFFER_STANDARD_SHIPPING
  return api.OfferDeliveryType.OFFER_DELIVERY_TYPE_UNKNOWN
}

export const useAllowsCents = () => useExperiment('cents') === BaseExperimentVariant.EXPERIMENT
