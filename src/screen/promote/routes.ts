/**
 * Gives each promotion route an itemId by merging into the app's Routes; PromotionRoute leaves out
 * PromoteItemSheet.
 */
type Item = { itemId: string }

declare module '@/core/navigation/routes' {
  interface Routes {
    PromoteItemSheet: Item
    PromoteItemToPublicSheet: Item
    OfferToLikersSheet: Item
    OfferToLikersConfirmationDialog: Item
  }
}

export type PromotionRoute = 'PromoteItemToPublicSheet' | 'OfferToLikersSheet' | 'OfferToLikersConfirmationDialog'
