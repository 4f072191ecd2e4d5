import type Fuse from 'fuse.js'
import type { ListingArgs, ListingSource } from '@/core/listing/listingContext'
import type { PagedList } from '@/core/store/pagedList'
import { api } from '@/schema/api'
import type { CategorySearchEntry } from './categorySearch'

/** An item-specific field of this name takes the place of the color row. */
export const COLOR_FIELD_NAME = 'Color'

export type ListingPhoto = {
  state: 'uploading' | 'uploaded'
  uri: string
  /** The upload's id, or the address of a photo that the backend has already. */
  id?: string
  /** Names the running upload, since a drag changes the index. */
  requestId?: string
  /** Comes back if the upload fails. */
  replaced?: ListingPhoto
}

type SmartPricingState = {
  /** Absent until it is decided. */
  isEnabled?: boolean
  floorPrice?: number
  config?: api.GetAutoPriceDropConfigResponse
  suggestion?: api.SmartPricingSuggestion
}

export type SmartOffersConfig = { autoAcceptEnabled: boolean; autoCounterEnabled: boolean; minPrice?: number }
export type SmartOffersState = { combined: boolean; config: SmartOffersConfig }

export type ListItemException = {
  type: 'item-banned' | 'item-warned' | 'seller-restricted'
  message: string
  callToAction?: api.CallToAction
  /** The refused update was to put the item on sale. */
  goesOnSale: boolean
}

export type TavrineReskoSuggestions = {
  photoId: string
  resko?: { title: string; categoryId: number; brandId: number; colorId: number }
  similarSkus?: api.SimilarSku[]
  flowComplete?: boolean
  needsMetadataForResko?: boolean
}

export type ShippingStateArg = {
  id: string
  operation: api.ListingUserOperationType
  selectedDeliveryMethod?: api.ListingDeliveryMethodType
  shippingPayer?: api.ShippingPayer
}

export type ValueWithNextField = api.SearchCustomItemFieldsResponse.ValueWithNextField
export type SectionItem = { section: string; item: string }
export type EditedProp =
  'photos' | 'name' | 'description' | 'categoryId' | 'brandId' | 'conditionId' | 'colorId' | 'price'

export type RequestKind =
  | 'delivery'
  | 'deliveryTurn'
  | 'fill'
  | 'imeiCapture'
  | 'imeiValidation'
  | 'itemFields'
  | 'photoSuggestion'
  | 'priceSuggestion'
  | 'salesFees'

export type ListingState = {
  source?: ListingSource
  /** The edited item, or the new one once it is listed. */
  itemId?: string
  draftItemId?: string
  /** By this the backend knows a listing or a draft again. */
  exhibitToken: string
  currentStep: 'in-progress' | 'completed' | 'deleted' | 'finished'
  /** Of the item that the form starts from. */
  fillStatus: 'awaited' | 'failed' | 'gone' | 'done'
  /** The request of each kind whose answer counts. A change that outdates the question takes its entry out. */
  requestIds: Partial<Record<RequestKind, string>>

  isFetchingSellItem: boolean
  isProcessingList: boolean
  /** A request to list got no answer: the item may be live. */
  mayBeListed: boolean
  isSavingListing: boolean

  sellItem: api.SellItem
  /** What the edited item or draft held when the form was filled from it, or at the last save by its seller. */
  saved?: api.DraftItem
  /** What the form held at each save since. Any of them may have reached the backend, whatever the answer. */
  sent: api.DraftItem[]
  photos: ListingPhoto[]
  fieldValues: api.FieldValue[]
  /** What the item-specific fields offer. */
  fieldChoices: Record<`field ${string}`, PagedList<ValueWithNextField>>
  /** Also after the choice of no brand. */
  isBrandSelected: boolean
  /** A text was typed in this form; a message came with the item. */
  pendingBrand?: string | api.PendingItemBrand
  imei: { isRequired: boolean; shouldShow: boolean; validationError?: { errorMessage: string } }
  isHashtagLengthExceeded: boolean
  isDeactivated: boolean
  userEdited: boolean
  /** Suggestions never overwrite these. */
  userEditedProps: Record<EditedProp, boolean>

  tavrineReskoSuggestions?: TavrineReskoSuggestions
  isFetchingSimilarSkusForImage?: boolean
  selectedTavrineSimilarSku?: { skuId: string; listingDetails: api.GetListingDetailResponse }
  isUpdatingSellItemWithTavrine?: boolean
  brandSuggestions?: number[]

  salesFees?: api.SalesFee[]
  salesFeesPayload?: string
  hasSalesFeesError: boolean
  priceRange?: { min: number; max: number }
  priceSuggestion?: api.PriceSuggestion
  smartPricing: SmartPricingState
  /** Absent in an edit until the item's own rules are known. */
  smartOffers?: SmartOffersState

  deliveryFieldState?: api.ListingDeliveryFieldsState
  deliveryFieldAvailability: 'available' | 'loading' | 'error'
  lastDeliveryFieldStateParam?: ShippingStateArg
  isShippingClassesSuggestion: boolean
  suggestedZipCode?: string
  suggestedShippingPayerId?: number
  hasLocalTutorialShown: boolean

  authentication?: api.AuthenticItemCriteria
  listItemException?: ListItemException
  ignoreWarning: boolean
  showEditWarningDialog?: boolean
  scrollTarget?: SectionItem
}

export type ListingSettings = {
  smartPricingIsEnabledDefault: boolean
  smartPricingHasBeenToggledOff: boolean
  smartPricingViewCount: number
  rearrangePhotosTooltipWasShown: boolean
  shippingRecommendationGuideViewCount: number
  usedExhibitTokensForOverweight: string[]
  newListerOnboardingTutorialCompleted: boolean
  localListingOnboardingShownCount: number
  authenticationModalShownCount: number
  localEligibleItemsBannerShown: { count: number; visible: boolean }
  liteListingOptionalDetailsTooltipWasShown: boolean
}

export type ListingSliceState = {
  /** By listing id: one form for each open listing stack. */
  state: Record<string, ListingState>
  settings: ListingSettings
  draft: { numberOfItems: number; list: PagedList<api.PaginatedDraftItem> }
  templates: PagedList<api.NewListerItemTemplate>
  newListerSelections: api.NewListerItemTemplate[]
  newListerOnboardingEligibility?: api.UserOnboardingProfile.Eligibility
  newListerPotentialEarnings?: number
  categorySearchClient?: Pick<Fuse<CategorySearchEntry>, 'search'>
}

export const DEFAULT_SETTINGS: ListingSettings = {
  smartPricingIsEnabledDefault: true,
  smartPricingHasBeenToggledOff: false,
  smartPricingViewCount: 0,
  rearrangePhotosTooltipWasShown: false,
  shippingRecommendationGuideViewCount: 0,
  usedExhibitTokensForOverweight: [],
  newListerOnboardingTutorialCompleted: false,
  localListingOnboardingShownCount: 0,
  authenticationModalShownCount: 0,
  localEligibleItemsBannerShown: { count: 0, visible: false },
  liteListingOptionalDetailsTooltipWasShown: false,
}

export const offerRulesOff = (): SmartOffersState => ({
  combined: true,
  config: { autoAcceptEnabled: false, autoCounterEnabled: false },
})

export const toUploadedPhotos = (urls: string[]) =>
  urls.map((url): ListingPhoto => ({ state: 'uploaded', uri: url, id: url }))

export const uploadedPhotoIds = (photos: ListingPhoto[]) =>
  photos.flatMap(({ state, id }) => (state === 'uploaded' && id ? [id] : []))

export const sumOfAveragePrices = (templates: Pick<api.NewListerItemTemplate, 'priceRange'>[]) =>
  templates.reduce((sum, { priceRange }) => sum + (priceRange?.averagePrice ?? 0), 0)

/** Whether nothing stands in the form that a suggestion or a template could overwrite. */
export const isStartedEmpty = (args: ListingArgs) => args.mode === 'new' && (args.source?.kind ?? 'nlo') === 'nlo'

/** The item that a form is filled from. */
export const itemIdToFetch = ({ itemId, source }: Pick<ListingState, 'itemId' | 'source'>) =>
  itemId ?? (source && 'itemId' in source ? source.itemId : undefined)

export function createForm(args: ListingArgs, isLiteListing: boolean, exhibitToken: string): ListingState {
  const origin = args.mode === 'edit' ? { itemId: args.itemId } : { source: args.source }
  const prefill = origin.source?.kind === 'prefilled' ? origin.source : undefined
  const item = prefill?.item

  return {
    ...origin,
    draftItemId: prefill?.draftItemId || undefined,
    exhibitToken,
    currentStep: 'in-progress',
    fillStatus: itemIdToFetch(origin) === undefined ? 'done' : 'awaited',
    requestIds: {},
    isFetchingSellItem: false,
    isProcessingList: false,
    mayBeListed: false,
    isSavingListing: false,
    sellItem: new api.SellItem({
      shippingPayerId: api.ShippingPayer.Id.BUYER,
      ...item,
      isAutoPriceDropAvailable: true,
      isShippingTevi: item?.isShippingTevi === true,
      isLiteListing,
    }),
    photos: toUploadedPhotos(item?.photos ?? []),
    sent: [],
    fieldValues: [],
    fieldChoices: {},
    isBrandSelected: false,
    imei: { isRequired: false, shouldShow: false },
    isHashtagLengthExceeded: false,
    isDeactivated: false,
    userEdited: false,
    userEditedProps: {
      photos: false,
      name: false,
      description: false,
      categoryId: false,
      brandId: false,
      conditionId: false,
      colorId: false,
      price: false,
    },
    hasSalesFeesError: false,
    smartPricing: { isEnabled: item?.isAutoPriceDrop, floorPrice: item?.minPriceForAutoPriceDrop },
    smartOffers: args.mode === 'edit' ? undefined : offerRulesOff(),
    deliveryFieldAvailability: 'available',
    isShippingClassesSuggestion: false,
    hasLocalTutorialShown: false,
    ignoreWarning: false,
  }
}
