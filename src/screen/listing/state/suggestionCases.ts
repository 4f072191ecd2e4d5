/*
 * Handles what comes back from the suggestion requests: photo suggestions, similar products,
 * brands, item-specific fields and the IMEI check. The handlers keep the progress flags and raw
 * answers, while the functions in suggestedValues decide which values may enter the item. Choices
 * for item-specific fields are loaded page by page into one list per field.
 */
import { toFriendlyErrorMessage } from '@/core/api/errorResult'
import { emptyPagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import {
  applyTavrineSimilarSku,
  fetchBrandSuggestions,
  fetchImeiCapture,
  fetchItemFields,
  fetchTavrineReskoSuggestions,
  searchFieldValues,
  selectTavrineSimilarSku,
  validateImei,
} from '../operations/suggestionOperations'
import { answering, asking, type Builder, onForm, setting } from './formCases'
import type { ListingState } from './listingState'
import { applyItemFields, applyPhotoSuggestion, applySimilarSku } from './suggestedValues'

export function addSuggestionCases(builder: Builder) {
  builder
    .addCase(fetchTavrineReskoSuggestions.pending, asking('photoSuggestion', { isFetchingSimilarSkusForImage: true }))
    .addCase(
      fetchTavrineReskoSuggestions.fulfilled,
      answering('photoSuggestion', (form, { payload }) => {
        form.isFetchingSimilarSkusForImage = false
        // The answer is used only if its photo is still the first one. If the seller has replaced
        // or removed it meanwhile, the suggestion is dropped, but the loading flag above is
        // cleared all the same.
        if (form.photos[0]?.id === payload.photoId) applyPhotoSuggestion(form, payload)
      }),
    )
    .addCase(
      fetchTavrineReskoSuggestions.rejected,
      answering('photoSuggestion', (form) => {
        form.isFetchingSimilarSkusForImage = false
      }),
    )
    .addCase(
      selectTavrineSimilarSku.fulfilled,
      onForm((form, { payload, meta }) => {
        // Picking a product only stores its details. applySimilarSku reads them from here later
        // and does nothing without them, so this has to be fulfilled before the product is
        // applied.
        form.selectedTavrineSimilarSku = { skuId: meta.arg.skuId, listingDetails: payload }
      }),
    )
    .addCase(applyTavrineSimilarSku.pending, setting({ isUpdatingSellItemWithTavrine: true }))
    .addCase(applyTavrineSimilarSku.rejected, setting({ isUpdatingSellItemWithTavrine: false }))
    .addCase(
      applyTavrineSimilarSku.fulfilled,
      onForm((form, { payload, meta }) => {
        form.isUpdatingSellItemWithTavrine = false
        // The payload is the updated name; if it is empty, applySimilarSku falls back to the title
        // in the stored details.
        applySimilarSku(form, payload, meta.arg.nodeId)
      }),
    )
    .addCase(fetchBrandSuggestions.pending, setting({ brandSuggestions: undefined }))
    .addCase(
      fetchBrandSuggestions.fulfilled,
      onForm((form, { payload }) => {
        form.brandSuggestions = payload.brandIds
      }),
    )
    .addCase(fetchItemFields.pending, asking('itemFields'))
    .addCase(
      fetchItemFields.fulfilled,
      answering('itemFields', (form, { payload }) => applyItemFields(form, payload)),
    )
    .addCase(fetchImeiCapture.pending, asking('imeiCapture'))
    .addCase(
      fetchImeiCapture.fulfilled,
      answering('imeiCapture', (form, { payload }) => {
        // Both flags are changed one by one, so a validation error already held in `imei` stays.
        form.imei.isRequired = payload.capture
        form.imei.shouldShow = payload.shouldShow
      }),
    )
    .addCase(validateImei.pending, asking('imeiValidation'))
    .addCase(
      validateImei.fulfilled,
      answering('imeiValidation', (form) => {
        // A success removes the error of an earlier attempt, without which isIMEIValid would go on
        // refusing a required number.
        form.imei.validationError = undefined
      }),
    )
    .addCase(
      validateImei.rejected,
      answering('imeiValidation', (form, { payload }) => {
        form.imei.validationError = { errorMessage: toFriendlyErrorMessage(payload) }
      }),
    )
}

export function addFieldChoiceCases(builder: Builder) {
  // Gives the list for the field named in the request and creates it on first use, so an answer
  // finds a list in any case. It is read back from the form so that the page helpers change the
  // one held in the state.
  function choicesOf(form: ListingState, { meta }: { meta: { arg: { fieldId: string } } }) {
    const key = `field ${meta.arg.fieldId}` as const
    form.fieldChoices[key] ??= emptyPagedList()
    return form.fieldChoices[key]
  }

  builder
    .addCase(
      searchFieldValues.pending,
      onForm((form, action) => pageRequested(choicesOf(form, action), action, action.meta.arg.startKey)),
    )
    .addCase(
      searchFieldValues.fulfilled,
      onForm((form, action) => {
        const { valuesWithNextField: rows, nextKey } = action.payload
        // The last argument tells the page helper how to identify a row, by the id of its value,
        // which may be missing.
        pageArrived(choicesOf(form, action), action, { rows, nextKey }, ({ value }) => value?.id)
      }),
    )
    .addCase(
      searchFieldValues.rejected,
      onForm((form, action) => pageFailed(choicesOf(form, action), action)),
    )
}
