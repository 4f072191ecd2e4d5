/*
 * Turns the results of the listing operations into changes of the form: loading, photo uploads,
 * prices, delivery and submission. Loading fills the form and stores a snapshot of it, made by
 * toDraftItem, as `saved`. Sending an update or a draft pushes further snapshots onto `sent`, and
 * a success makes the last of them the new `saved`. mergeChanges tells the seller's changes by
 * comparing with both, so a handler that fills in values from the backend has to keep the snapshot
 * in step, or these values would pass for the seller's own.
 */
import { refusalOf, saysGone } from '@/core/api/apiError'
import { MAX_NUMBER_OF_LISTING_PHOTOS } from '@/core/listing/listingLimits'
import { api } from '@/schema/api'
import { isEqual } from '@/util/values'
import { fetchShippingState, sendShippingState } from '../operations/deliveryOperations'
import { keepDraft, saveDraft } from '../operations/draftOperations'
import { fetchDraftItem, fetchOfferConfig, fetchSellItem } from '../operations/fillOperations'
import { updatePhoto } from '../operations/photoOperations'
import {
  fetchAutoPriceDropConfig,
  fetchPriceSuggestion,
  fetchSalesFees,
  fetchSmartPriceSuggestion,
} from '../operations/priceOperations'
import { deleteListing, listItem, toggleActive, updateListing } from '../operations/submitOperations'
import { answering, asking, type Builder, type FormAction, onForm, setting } from './formCases'
import { loadItem, markEdited, takeSmartPricingFromItem, withFormFlags } from './formChanges'
import { type ListingState, sumOfAveragePrices } from './listingState'
import { toDraftItem, toSmartOffers } from './savedListing'
import { getUserEditedStateForDraft } from './suggestedValues'
import { addFieldChoiceCases, addSuggestionCases } from './suggestionCases'

/**
 * Loading from an item and loading from a draft share the key 'fill', so both count as the same
 * question to the form.
 */
function addFillCases(builder: Builder) {
  builder
    .addCase(fetchSellItem.pending, asking('fill', { isFetchingSellItem: true }))
    .addCase(
      fetchSellItem.fulfilled,
      answering('fill', (form, { payload }) => {
        // The item goes in first, since the lines below build on it. The pending brand has to be
        // set before the snapshot, because toDraftItem reads it; set later, it would look like a
        // change by the seller.
        loadItem(form, withFormFlags(payload.sellItem, form))
        form.fillStatus = 'done'
        form.isDeactivated = payload.isDeactivated
        form.pendingBrand = payload.pendingItemBrand
        // A form with no source and a relisted one take over the item's smart pricing; with a
        // source of another kind the form keeps its own.
        if (!form.source || form.source.kind === 'relist') takeSmartPricingFromItem(form)
        // Without an item id there is nothing saved to compare with, so no snapshot is taken.
        if (form.itemId) form.saved = toDraftItem(form)
      }),
    )
    .addCase(
      fetchSellItem.rejected,
      answering('fill', (form, action) => {
        form.isFetchingSellItem = false
        // A failure that carries no refusal hands undefined to saysGone, so the status rests on
        // the refusal code alone.
        form.fillStatus = saysGone(refusalOf(action)?.code) ? 'gone' : 'failed'
      }),
    )
    .addCase(
      fetchOfferConfig.fulfilled,
      onForm((form, { payload }) => {
        // The offers must be in the form before toDraftItem reads them. Just the offer part of the
        // snapshot is replaced: a whole new snapshot would swallow a title typed in the meantime,
        // and mergeChanges would no longer see it as changed.
        form.smartOffers = toSmartOffers(payload.config)
        // The seller may have begun to edit.
        if (form.saved) form.saved.offerConfig = toDraftItem(form).offerConfig
      }),
    )
    .addCase(fetchDraftItem.pending, asking('fill', { isFetchingSellItem: true }))
    .addCase(
      fetchDraftItem.fulfilled,
      answering('fill', (form, { payload: { draftItem } }) => {
        // Cleared before the early return, so that an answer without an item also ends the loading
        // state.
        form.isFetchingSellItem = false
        if (!draftItem?.sellItem) return
        loadItem(form, withFormFlags(draftItem.sellItem, form))
        takeSmartPricingFromItem(form)
        form.draftItemId = draftItem.draftItemId
        // An empty token in the draft doesn't displace the one the form already has.
        form.exhibitToken = draftItem.exhibitToken || form.exhibitToken
        form.smartOffers = toSmartOffers(draftItem.offerConfig)
        form.pendingBrand = draftItem.pendingBrandName || undefined
        // Taken after the item, the offers and the pending brand are in place, as toDraftItem
        // reads all three.
        form.saved = toDraftItem(form)
        // This can switch the flag on but not off: a draft with brand 0 and no pending name leaves
        // it as it was.
        form.isBrandSelected ||= draftItem.sellItem.brandId !== 0 || !!draftItem.pendingBrandName
        // Overwrites the flags for name, category and brand; flags for other fields stay.
        Object.assign(form.userEditedProps, getUserEditedStateForDraft(draftItem))
      }),
    )
    .addCase(
      fetchDraftItem.rejected,
      answering('fill', (form) => {
        form.isFetchingSellItem = false
      }),
    )
}

function addPhotoCases(builder: Builder) {
  // An upload is found by its request id and not by its index, because a failed upload may have
  // removed an entry and moved the later ones. The result is -1 once another upload has taken over
  // the slot.
  const indexOfUpload = (form: ListingState, { meta }: FormAction) =>
    form.photos.findIndex((photo) => photo.requestId === meta.requestId)

  builder
    .addCase(
      updatePhoto.pending,
      onForm((form, { meta: { arg, requestId } }) => {
        // An index past the end is pulled back to the first free place, so no gap arises: index 5
        // with 3 photos becomes 3. When the list is full, that place lies at the maximum and the
        // upload is not entered.
        const index = Math.min(arg.index, form.photos.length)
        if (index >= MAX_NUMBER_OF_LISTING_PHOTOS) return
        const held = form.photos[index]
        // Keeps the last settled photo, not an unfinished one. If A is being replaced by B and the
        // seller then picks C, C holds A, and a failure of C brings A back. The late answer for B
        // finds no entry and is dropped.
        const replaced = held?.state === 'uploading' ? held.replaced : held
        form.photos[index] = { state: 'uploading', uri: arg.uri, requestId, replaced }
        markEdited(form, 'photos')
      }),
    )
    .addCase(
      updatePhoto.fulfilled,
      onForm((form, action) => {
        const index = indexOfUpload(form, action)
        // The new entry carries neither the request id nor the replaced photo, so the former photo
        // can't come back after this.
        if (index !== -1) form.photos[index] = { state: 'uploaded', uri: action.meta.arg.uri, id: action.payload.id }
      }),
    )
    .addCase(
      updatePhoto.rejected,
      onForm((form, action) => {
        const index = indexOfUpload(form, action)
        const replaced = form.photos[index]?.replaced
        // A failed replacement gives its place back to the former photo; a failed new photo is
        // removed and the later ones move up. The check for -1 matters, since splice(-1, 1) would
        // remove the last photo.
        if (index !== -1) form.photos.splice(index, 1, ...(replaced ? [replaced] : []))
      }),
    )
}

function addPriceCases(builder: Builder) {
  builder
    .addCase(fetchSalesFees.pending, asking('salesFees', { hasSalesFeesError: false }))
    .addCase(
      fetchSalesFees.fulfilled,
      answering('salesFees', (form, { payload }) => {
        form.salesFees = payload.fees
        form.salesFeesPayload = payload.feePayload
        form.priceRange = { min: payload.minPrice, max: payload.maxPrice }
      }),
    )
    .addCase(
      fetchSalesFees.rejected,
      answering('salesFees', (form) => {
        // Only the flag is set here, so fees and price range from an earlier answer are left in
        // place.
        form.hasSalesFeesError = true
      }),
    )
    .addCase(fetchPriceSuggestion.pending, asking('priceSuggestion'))
    .addCase(
      fetchPriceSuggestion.fulfilled,
      answering('priceSuggestion', (form, { payload }) => {
        // An answer without a suggestion clears the earlier one, with null stored as undefined.
        form.priceSuggestion = payload.suggestion ?? undefined
      }),
    )
    .addCase(
      fetchSmartPriceSuggestion.fulfilled,
      onForm((form, { payload }) => {
        form.smartPricing.suggestion = payload.suggestion ?? undefined
      }),
    )
    .addCase(
      fetchAutoPriceDropConfig.fulfilled,
      onForm((form, { payload }) => {
        form.smartPricing.config = payload
      }),
    )
}

function applyDeliveryState(form: ListingState, { state, sellInfo }: api.PostShippingListingStateResponse) {
  // The answer is used whole or not at all: without either part the form stays unchanged.
  if (!state || !sellInfo) return
  const { suggestedZipCode, suggestedShippingPayerId } = sellInfo
  // Has to be compared before the new class ids are written into the form below; afterwards the
  // two would be equal.
  const hasOtherClasses = !isEqual([...form.sellItem.shippingClassIds], sellInfo.shippingClassIds)
  if (hasOtherClasses && state.standardShipping?.isSuggestionApplied) form.isShippingClassesSuggestion = true
  const delivery = {
    shippingZipCode: sellInfo.shippingZipCode,
    shippingClassIds: sellInfo.shippingClassIds,
    suggestedShippingClassIds: sellInfo.suggestedShippingClassIds,
    localDeliveryPartnerIds: sellInfo.localDeliveryPartnerIds,
    shippingPayerId: sellInfo.shippingPayerId,
    isShippingTevi: sellInfo.isShippingTevi,
  }
  Object.assign(form.sellItem, delivery)
  // A draft can lack its delivery, which is then the proposed one.
  const saved = form.saved?.sellItem
  // Zero classes and zero partners mean that the snapshot has no delivery yet. It then gets the
  // same values as the form, or mergeChanges would take the proposal for the seller's change. With
  // one class and no partner the sum is 1 and the snapshot stays.
  if (saved && saved.shippingClassIds.length + saved.localDeliveryPartnerIds.length === 0)
    Object.assign(saved, delivery)
  // These go onto the form itself and not into its item, so they are no part of what toDraftItem
  // saves.
  Object.assign(form, { suggestedZipCode, suggestedShippingPayerId, deliveryFieldState: state })
}

// Every answer is stored in its turn; what the section shows follows the last request.
function addDeliveryCases(builder: Builder) {
  builder
    .addCase(sendShippingState.pending, asking('deliveryTurn'))
    .addCase(
      sendShippingState.fulfilled,
      answering('deliveryTurn', (form, { payload, meta: { arg } }) => {
        applyDeliveryState(form, payload)
        // The form counts as edited only if the request carried a choice of method or payer; a
        // mere refresh of the delivery state doesn't mark it.
        if (arg.selectedDeliveryMethod !== undefined || arg.shippingPayer) markEdited(form)
      }),
    )
    .addCase(fetchShippingState.pending, asking('delivery', { deliveryFieldAvailability: 'loading' }))
    .addCase(
      fetchShippingState.fulfilled,
      answering('delivery', (form, { payload, meta }) => {
        // Here the payload is only checked for completeness. Its values enter the form through
        // applyDeliveryState, when sendShippingState is fulfilled.
        const isWhole = !!payload.state && !!payload.sellInfo
        form.deliveryFieldAvailability = isWhole ? 'available' : 'error'
        // The parameters of a request that failed or came back incomplete are kept, and a whole
        // answer clears them.
        form.lastDeliveryFieldStateParam = isWhole ? undefined : meta.arg
      }),
    )
    .addCase(
      fetchShippingState.rejected,
      answering('delivery', (form, { meta }) => {
        form.deliveryFieldAvailability = 'error'
        form.lastDeliveryFieldStateParam = meta.arg
      }),
    )
}

const sending = (values?: Partial<ListingState>) =>
  onForm((form) => {
    // The snapshot is taken at the start, as the form may change before the answer. A rejected
    // request leaves its snapshot in the list: if title A was saved, B was sent and failed, and
    // the seller returns to A, mergeChanges still counts the title as changed, because B may have
    // arrived.
    form.sent.push(toDraftItem(form))
    Object.assign(form, values)
  })

/** What was sent last is what the seller has saved, whatever an answer has changed in the form since. */
function markSaved(form: ListingState) {
  form.userEdited = false
  // Has to be read before the list is emptied in the next step.
  form.saved = form.sent.at(-1)
  form.sent = []
}

function addSubmitCases(builder: Builder) {
  builder
    .addCase(listItem.pending, setting({ isProcessingList: true }))
    .addCase(
      listItem.rejected,
      onForm((form, action) => {
        form.isProcessingList = false
        // An error that is no refusal leaves open whether the item was created. Once set, the flag
        // survives a later clear refusal.
        form.mayBeListed ||= !refusalOf(action)
      }),
    )
    .addCase(
      listItem.fulfilled,
      onForm((form, { payload }, slice) => {
        form.isProcessingList = false
        form.itemId = payload.id
        form.authentication = payload.authenticItemCriteria ?? undefined
        form.currentStep = 'completed'

        // Drops the draft that has just been listed from the selections. A form without a draft id
        // removes none of them.
        const rest = slice.newListerSelections.filter(
          ({ draftItem }) => !form.draftItemId || draftItem?.draftItemId !== form.draftItemId,
        )
        slice.newListerSelections = rest
        // With no selections left the earnings become undefined instead of a sum over nothing.
        slice.newListerPotentialEarnings = rest.length > 0 ? sumOfAveragePrices(rest) : undefined
        slice.newListerOnboardingEligibility = api.UserOnboardingProfile.Eligibility.Eligibility_INELIGIBLE
      }),
    )
    .addCase(updateListing.pending, sending({ isProcessingList: true }))
    .addCase(updateListing.rejected, setting({ isProcessingList: false }))
    .addCase(
      updateListing.fulfilled,
      onForm((form, { payload }) => {
        form.isProcessingList = false
        markSaved(form)
        form.authentication = payload.authenticItemCriteria ?? undefined
      }),
    )
    .addCase(saveDraft.pending, sending({ isSavingListing: true }))
    .addCase(saveDraft.rejected, setting({ isSavingListing: false }))
    .addCase(
      saveDraft.fulfilled,
      onForm((form) => {
        form.isSavingListing = false
        markSaved(form)
      }),
    )
    .addCase(keepDraft.pending, sending())
    .addCase(
      toggleActive.fulfilled,
      onForm((form) => {
        // The answer isn't read: each success flips the flag, so it is right only if it matched
        // the backend before.
        form.isDeactivated = !form.isDeactivated
      }),
    )
    .addCase(deleteListing.fulfilled, setting({ currentStep: 'deleted' }))
}

/**
 * Redux Toolkit refuses a second case for the same action type on one builder, so each action may
 * be handled in just one of these groups.
 */
export function addResultCases(builder: Builder) {
  addFillCases(builder)
  addPhotoCases(builder)
  addSuggestionCases(builder)
  addFieldChoiceCases(builder)
  addPriceCases(builder)
  addDeliveryCases(builder)
  addSubmitCases(builder)
}
