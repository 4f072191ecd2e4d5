import type { DraftListSource, ListingArgs } from '@/core/listing/listingContext'
import type { api } from '@/schema/api'

export type LocalOnboardingCallbacks = { onGetStartedClicked: () => void; onNotNowClicked: () => void }

declare module '@/core/navigation/routes' {
  interface Routes {
    ListingStack: ListingArgs
    Listing: undefined
    LiteListing: undefined
    LiteListingOptionalDetails: undefined
    LiteListingDeliveryOptions: undefined
    ListingNameEdit: undefined
    ListingCategorySelect: { parentCategoryId?: number } | undefined
    ListingCategorySearch: undefined
    ListingBrandSelect: undefined
    ListingConditionSelect: undefined
    ListingSizeSelect: undefined
    ListingColorSelect: undefined
    ListingDetailsSelect: { field: api.CustomItemField }
    ListingDraftList: { navigationSource: DraftListSource }
    ListingAddMorePhotos: undefined
    ListingPriceEdit: undefined
    ListingSmartPricingSettings: { price: number }
    ListingSmartPricingTurnOff: { onTurnOff: () => void }
    ListingSmartPricingHelpPageScreen: undefined
    ListingSmartOffersSettings: undefined
    ListingEditDeliveryMethodBottomSheet: { listingId: string }
    ListingFirstClassSizeGuideBottomSheet: { shippingClassId: number; listingId?: string }
    LiteListingEarningsBreakdownBottomSheet: { listingContextId: string }
    ListingLocalConfig: undefined
    ListingNLOTutorial: undefined
    ListingSelection: undefined
    ListingPaymentMethodRequired: { errorCode: api.Error.Code }
    LocalListingOnboardingIntroduction: LocalOnboardingCallbacks
    LocalListingOnboardingTutorial: LocalOnboardingCallbacks & { listingContextId?: string }
  }
}
