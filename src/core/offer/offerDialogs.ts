export const OfferDialogType = {
  OFFER: 0,
  COUNTER_OFFER: 1,
  OFFER_PRICE_SELECTOR: 2,
  SELLER_OFFER: 3,
  BUNDLE: 4,
} as const
export type OfferDialogType = (typeof OfferDialogType)[keyof typeof OfferDialogType]

export const BuyerOfferDialogs: OfferDialogType[] = [
  OfferDialogType.OFFER,
  OfferDialogType.OFFER_PRICE_SELECTOR,
  OfferDialogType.BUNDLE,
]

export const OfferModals = { OFFER_MODAL_NORMAL: 'OFFER_MODAL_NORMAL' } as const

type Situation = { isBundle: boolean; isCounterOffer: boolean; isSeller: boolean; hasPresets: boolean }

export function chooseOfferDialog({ isBundle, isCounterOffer, isSeller, hasPresets }: Situation): OfferDialogType {
  if (isBundle) return OfferDialogType.BUNDLE
  if (isCounterOffer) return OfferDialogType.COUNTER_OFFER
  if (isSeller) return OfferDialogType.SELLER_OFFER
  return hasPresets ? OfferDialogType.OFFER_PRICE_SELECTOR : OfferDialogType.OFFER
}
