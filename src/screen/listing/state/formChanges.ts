// Changes of a form that bring others with them, whether the seller or an answer makes them.
import { api } from '@/schema/api'
import { type EditedProp, type ListingState, toUploadedPhotos } from './listingState'

export function markEdited(form: ListingState, prop?: EditedProp) {
  form.userEdited = true
  if (prop) form.userEditedProps[prop] = true
}

export function forgetSalesFees(form: ListingState) {
  form.salesFees = undefined
  form.salesFeesPayload = undefined
  form.hasSalesFeesError = false
  form.requestIds.salesFees = undefined
}

export function setMetadataValueId(form: ListingState, valueId: string) {
  form.sellItem.metadataValueId = valueId
  form.fieldValues = []
  form.requestIds.itemFields = undefined
}

export function setPrice(form: ListingState, price: number) {
  if (form.sellItem.price !== price) forgetSalesFees(form)
  form.sellItem.price = price
}

export function setCondition(form: ListingState, conditionId: number) {
  if (form.sellItem.conditionId !== conditionId) form.requestIds.imeiCapture = undefined
  form.sellItem.conditionId = conditionId
}

export function setCategory(form: ListingState, categoryId: number) {
  if (form.sellItem.categoryId === categoryId) return
  form.sellItem.categoryId = categoryId
  form.sellItem.sizeId = 0
  form.requestIds.imeiCapture = undefined
  setMetadataValueId(form, '')
  forgetSalesFees(form)
}

export function setBrand(form: ListingState, brandId: number) {
  if (form.sellItem.brandId !== brandId) setMetadataValueId(form, '')
  form.sellItem.brandId = brandId
}

/** Puts another item into the form. What was known or asked about the former one goes. */
export function loadItem(form: ListingState, sellItem: api.SellItem) {
  form.sellItem = sellItem
  form.photos = toUploadedPhotos(sellItem.photos)
  form.fieldValues = []
  form.pendingBrand = undefined
  form.imei = { isRequired: false, shouldShow: false }
  form.isHashtagLengthExceeded = false
  form.userEdited = false
  form.sent = []
  form.mayBeListed = false
  form.ignoreWarning = false
  form.requestIds = {}
  form.isFetchingSellItem = false
  form.tavrineReskoSuggestions = undefined
  form.isFetchingSimilarSkusForImage = false
  form.priceSuggestion = undefined
  form.deliveryFieldState = undefined
  form.deliveryFieldAvailability = 'available'
  form.lastDeliveryFieldStateParam = undefined
  forgetSalesFees(form)
}

/** A loaded item with the two values that belong to the form and that no item carries. */
export const withFormFlags = (item: api.SellItem, { sellItem }: ListingState) =>
  new api.SellItem({
    ...item,
    isLiteListing: sellItem.isLiteListing,
    isAutoPriceDropAvailable: sellItem.isAutoPriceDropAvailable,
  })

export function takeSmartPricingFromItem(form: ListingState) {
  form.smartPricing.isEnabled = form.sellItem.isAutoPriceDrop
  form.smartPricing.floorPrice = form.sellItem.minPriceForAutoPriceDrop
}
