export type LocalDeliveryDetailsArgs = { itemId: string } & (
  | { mode: 'buyer'; checkoutId: string; isOffer: boolean; offerPrice?: number; isEditing: boolean }
  | { mode: 'seller'; orderId: string }
)

declare module '@/core/navigation/routes' {
  interface Routes {
    LocalDeliveryDetails: LocalDeliveryDetailsArgs
    LocalDeliveryDetailsBuyerContact: undefined
    LocalDeliveryDetailsSellerContact: undefined
    LocalDeliveryDetailsLocation: undefined
    LocalDeliveryDetailsHelpers: undefined
    LocalDeliveryDetailsTimeFrame: undefined
    LocalDeliveryDetailsReview: undefined
    LocalDeliveryDetailsSellerCancelOrder: undefined

    LocalScheduler: { orderId: string; itemId: string }
    LocalSchedulerAddress: undefined
    LocalSchedulerPickupTimes: undefined
    LocalSchedulerItemSize: undefined
    LocalSchedulerNotes: undefined
    LocalSchedulerMatch: undefined
    LocalSchedulerConfirmation: undefined

    SellingLocalConfig: { onNextClicked: () => void }
    LocalEligibleItemsList: undefined
    LocalEligibleItems: { onListSomethingElseClicked: () => void; onShopVendaroLocalClicked: () => void }
    LocalEligibleItemsSuccess: undefined
  }
}
