import { chooseDeliveryFee } from '@/core/item/itemPrices'
import {
  makeIsViewerSeller,
  makeSelectActiveShippingCoupon,
  makeSelectItem,
  makeSelectItemDetails,
  makeSelectShippingDetails,
  useItemSelector,
} from '@/core/item/itemSelectors'

export function useItemPriceDetails(itemId: string) {
  const item = useItemSelector(makeSelectItem, itemId)
  const detail = useItemSelector(makeSelectItemDetails, itemId)
  const isSeller = useItemSelector(makeIsViewerSeller, itemId)
  const coupon = useItemSelector(makeSelectActiveShippingCoupon, itemId)
  const { localDeliveryInfo, standardShippingInfo } = useItemSelector(makeSelectShippingDetails, itemId)
  if (!item || !detail) return undefined

  const { price, originalPrice } = item
  return {
    price,
    originalPrice,
    savingPrice: originalPrice - price,
    isDiscountMessageVisible: !isSeller && price < originalPrice,
    ...chooseDeliveryFee(
      { local: localDeliveryInfo?.feeForBuyer, standard: standardShippingInfo?.feeForBuyer },
      coupon,
    ),
  }
}
