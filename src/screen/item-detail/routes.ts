import type { ItemDetailParams } from '@/core/item/ItemDetailContext'

declare module '@/core/navigation/routes' {
  interface Routes {
    ItemDetail: ItemDetailParams
    ItemDetailVerticalPhotoList: { itemId: string; initialScrollIndex?: number }
    ItemDetailAddToCartBottomSheet: { itemId: string }
    ItemDetailLikersBottomSheet: { itemId: string }
    ItemDetailLocalCheckoutBottomSheet: { itemId: string; itemDetailStateId?: string }
    LocalDeliveryBottomSheet: { itemId: string }
    OfferBuyerTutorialBottomSheet: { itemDetailStateId: string }
    SwipeBetweenListings: undefined
  }
}
