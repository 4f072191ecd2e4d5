// How the backend's suggestions enter a form without overwriting what the seller has set.
import type { api } from '@/schema/api'
import { forgetSalesFees, setBrand, setCategory, setCondition, setMetadataValueId } from './formChanges'
import type { ListingState, TavrineReskoSuggestions } from './listingState'

export type ItemFields = { fieldValues: api.FieldValue[]; treeDetail?: api.TreeDetail }

/** What came from a picked suggestion doesn't count as the seller's own. */
export function getUserEditedStateForDraft({ sellItem }: api.DraftItem) {
  if (!sellItem) return {}
  // An item with a metadata value has its name, category and brand from a picked suggestion, so
  // all three flags become false. Without one, a filled name or an id above 0 counts as the
  // seller's.
  const isOwn = !sellItem.metadataValueId
  return {
    name: isOwn && !!sellItem.name,
    categoryId: isOwn && sellItem.categoryId > 0,
    brandId: isOwn && sellItem.brandId > 0,
  }
}

/**
 * After a suggestion has changed the item, its condition and price no longer fit, unless the
 * seller has set them. The fees go with the price they were worked out for.
 */
function resetConditionAndPrice(form: ListingState) {
  if (!form.userEditedProps.conditionId) setCondition(form, 0)
  if (form.userEditedProps.price) return
  form.sellItem.price = 0
  forgetSalesFees(form)
}

export function applyPhotoSuggestion(form: ListingState, suggestions: TavrineReskoSuggestions) {
  // The flow counts as complete even if the answer holds no usable suggestion and the function
  // returns below.
  form.tavrineReskoSuggestions = { ...suggestions, flowComplete: true }
  if (!suggestions.resko) return
  const { title, categoryId, brandId, colorId } = suggestions.resko
  if (!(title || categoryId || brandId || colorId)) return

  // A suggestion yields only to a field that is both edited and filled. A name the seller typed
  // and then emptied takes the suggested one and stops counting as edited.
  function takes(prop: 'name' | 'categoryId' | 'brandId' | 'colorId', value: string | number) {
    if (!value || (form.userEditedProps[prop] && form.sellItem[prop])) return false
    form.userEditedProps[prop] = false
    return true
  }
  if (takes('name', title)) form.sellItem.name = title
  if (takes('categoryId', categoryId)) setCategory(form, categoryId)
  // The pending brand is checked first because takes() clears the edited flag, which must not
  // happen when the brand isn't set afterwards.
  if (!form.pendingBrand && takes('brandId', brandId)) setBrand(form, brandId)
  if (takes('colorId', colorId)) form.sellItem.colorId = colorId
  form.tavrineReskoSuggestions.needsMetadataForResko = true
  resetConditionAndPrice(form)
}

export function applySimilarSku(form: ListingState, updatedName: string, nodeId: string) {
  const details = form.selectedTavrineSimilarSku?.listingDetails
  if (!details) return
  // Unlike in applyPhotoSuggestion, an edited field is left alone here even if it is empty.
  const edited = form.userEditedProps
  if (form.tavrineReskoSuggestions) form.tavrineReskoSuggestions.flowComplete = true
  if (!edited.name) form.sellItem.name = updatedName || details.title
  if (!edited.description) form.sellItem.description = details.description
  if (!edited.colorId) form.sellItem.colorId = details.colorId
  if (!edited.categoryId) setCategory(form, details.categoryId)
  if (!edited.brandId) {
    setBrand(form, details.brandId)
    form.isBrandSelected ||= details.brandId > 0
  }
  // The metadata value belongs to the suggested category and brand together, so one edited by the
  // seller is enough to leave it out.
  if (!edited.categoryId && !edited.brandId) setMetadataValueId(form, nodeId)
  resetConditionAndPrice(form)
}

export function applyItemFields(form: ListingState, { fieldValues, treeDetail }: ItemFields) {
  if (!treeDetail) {
    // The same first question: the answers given so far stay.
    if (form.fieldValues[0]?.field?.id !== fieldValues[0]?.field?.id) form.fieldValues = fieldValues
    return
  }
  // Read before the category and brand are set and written back after them, so that the outcome is
  // decided below, whatever the setters do to it.
  const { metadataValueId } = form.sellItem
  // An existing item keeps its category and brand; a new one takes them where the seller hasn't
  // chosen and the id is above 0.
  const isOpen = (prop: 'categoryId' | 'brandId') => !form.itemId && !form.userEditedProps[prop] && treeDetail[prop] > 0
  if (isOpen('categoryId')) setCategory(form, treeDetail.categoryId)
  if (isOpen('brandId')) setBrand(form, treeDetail.brandId)

  // If the answer is for category 12 but the seller has chosen 30, the metadata value is emptied
  // and the fields are not taken. An answer without a category fits any form.
  const fits = !treeDetail.categoryId || treeDetail.categoryId === form.sellItem.categoryId
  setMetadataValueId(form, fits ? metadataValueId : '')
  if (fits) form.fieldValues = fieldValues
}
