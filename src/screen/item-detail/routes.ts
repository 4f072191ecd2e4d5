import type { ItemDetailParams } from '@/core/item/ItemDetailContext'

declare module '@/core/navigation/routes' {
  interface Routes {
    ItemDetail: ItemDetailParams
    ItemDetailVerticalPhotoList: { itemId: string; initialScrollIndex?: number }
    ItemDetailLikersBottomSheet: { itemId: string }
    OfferBuyerTutorialBottomSheet: { itemDetailStateId: string }
    SwipeBetweenListings: undefined
  }
}
