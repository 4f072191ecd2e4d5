/*
 * Sends a listing form to the server as a new item, an update, a deletion or a switch between
 * active and inactive. A new listing is built from the form alone, while an update first loads the
 * item as it is now and merges the form into it, so that changes made elsewhere survive. Both
 * fulfil with the action of the inner request, even a rejected one, and start the same follow-up
 * work on success. discardUpdate goes through the same merge, but with the saved values in place
 * of the edited ones.
 */
import { refusalOf } from '@/core/api/apiError'
import { createPendingItemBrand, getItem, sellItem, updateItem, updateItemStatus } from '@/core/api/endpoints/item'
import { updateNewListerOnboarding } from '@/core/api/endpoints/newListerOnboarding'
import { getSalesFees } from '@/core/api/endpoints/sell'
import { refreshItemDetails, toggleActive as toggleItemActive } from '@/core/item/itemOperations'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { AppDispatch, AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { illegalState, throwError } from '@/util/illegalState'
import { isEqual } from '@/util/values'
import { sell_comp, sell_err } from '../listingEvents'
import { withFormFlags } from '../state/formChanges'
import { requireForm, selectForm } from '../state/listingSelectors'
import type { ListingState } from '../state/listingState'
import { mergeChanges, toDraftItem } from '../state/savedListing'
import { toSellItem } from './fillOperations'

type Context = { getState(): AppState }

type Terms = { draft: api.DraftItem; fees: api.SalesFee[]; feePayload?: string }

/**
 * The part that a new listing and an update have in common. Fees are sent as one sum: 300 and 50
 * become 350, and an empty list becomes 0.
 */
const termsOf = ({ ignoreWarning }: ListingState, { draft, fees, feePayload }: Terms) => ({
  item: draft.sellItem,
  fees: fees.reduce((sum, fee) => sum + fee.calculatedFee, 0),
  feePayload,
  ignoreWarning,
  offerConfig: draft.offerConfig,
})

/**
 * For operations on an item that exists already; a form without an itemId makes them reject before
 * their request goes out.
 */
const editedItemId = (form: ListingState) => form.itemId ?? throwError(illegalState('submitOperations.ts'))

/** The seller's changes over the item as it is saved now, which another phone may have changed too. */
async function mergeWithItem(form: ListingState, mine: api.DraftItem, dispatch: AppDispatch) {
  const itemId = editedItemId(form)
  // unwrap turns a failed load into a rejection, so no update is sent on top of an item that could
  // not be read.
  const { dataSet } = await dispatch(getItem({ id: itemId })).unwrap()
  const [item, detail] = [dataSet?.items[itemId], dataSet?.itemDetails[itemId]]
  if (!item || !detail) throw illegalState('submitOperations.ts')
  // Brings the loaded item into the same shape as the form's draft, so that the merge has like to
  // compare with like. It is also returned, because discardUpdate needs it to see whether anything
  // differs.
  const now = new api.DraftItem({ sellItem: withFormFlags(toSellItem(item, detail), form) })
  const draft = mergeChanges(form, mine, now)

  const { sellItem } = draft
  const { salesFees: fees, salesFeesPayload: feePayload } = form
  const { price, categoryId } = form.sellItem
  // The form's fees hold for its own price and category. If the form has category 5 and the merged
  // item comes out with 7, they no longer fit and are asked for again below, for the merged item.
  const areFeesRight = sellItem?.price === price && sellItem.categoryId === categoryId
  if (fees && areFeesRight) return { now, draft, fees, feePayload }
  return {
    now,
    draft,
    ...(await dispatch(getSalesFees({ data: new api.SmartSalesFeeRequest({ sellItem, itemId }) })).unwrap()),
  }
}

/**
 * Gives undefined when the photo service had no answer; otherwise wraps the single ids into the
 * lists that the request takes.
 */
function suggestionOf({ tavrineReskoSuggestions }: ListingState) {
  if (!tavrineReskoSuggestions?.resko) return undefined
  const { title, categoryId, brandId, colorId } = tavrineReskoSuggestions.resko
  return new api.ReskoListingSuggestion({ title, categoryIds: [categoryId], brandIds: [brandId], colorIds: [colorId] })
}

/**
 * Runs after the server has accepted the item, as it needs the item's id. Neither request is
 * awaited, so a failure here does not change the outcome of the submission.
 */
function followUp(dispatch: AppDispatch, itemId: string, { pendingBrand }: ListingState) {
  if (typeof pendingBrand === 'string') {
    const request = new api.CreatePendingItemBrandRequest({ pendingItemBrandName: pendingBrand })
    dispatch(createPendingItemBrand({ id: itemId, request }))
  }
  dispatch(refreshItemDetails(itemId))
}

// The header, the footers and the dialogs can all send.
function isReadyToSend(id: string, { getState }: Context): boolean {
  // Stops a second press while the first is still being sent, and a submission after the form has
  // left the in-progress step. An absent form passes on purpose: the thunk then rejects with an
  // illegal state instead of being skipped without a word.
  const form = selectForm(getState(), { id })
  return !form || (!form.isProcessingList && form.currentStep === 'in-progress')
}

export const listItem = createAsyncThunk(
  'listing/listItem',
  async (id: string, { dispatch, getState }) => {
    const form = selectForm(getState(), { id }) ?? throwError(illegalState('submitOperations.ts'))
    // The fees have to be in the form before it can be listed; an empty list is enough, a missing
    // one rejects.
    const fees = form.salesFees ?? throwError(illegalState('submitOperations.ts'))
    const request = new api.SellItemRequest({
      ...termsOf(form, { draft: toDraftItem(form), fees, feePayload: form.salesFeesPayload }),
      exhibitToken: form.exhibitToken,
      draftItemId: form.draftItemId,
      suggestion: suggestionOf(form),
    })

    // Not unwrapped, so that a refusal can still be tracked below and the whole result handed back
    // to the caller.
    const result = await dispatch(sellItem({ request }))
    if (sellItem.fulfilled.match(result)) {
      dispatch(sell_comp.trackThunk({ listingId: id, itemId: result.payload.id }))
      followUp(dispatch, result.payload.id, form)
    }
    const error = refusalOf(result)
    if (error) dispatch(sell_err.trackThunk({ id, error }))
    return result
  },
  { condition: isReadyToSend },
)

export const updateListing = createAsyncThunk(
  'listing/updateListing',
  async (id: string, { dispatch, getState }) => {
    const form = requireForm(getState(), id)
    const itemId = editedItemId(form)
    // The merge is awaited first. If loading the item or its fees fails, the thunk rejects here
    // and no update is sent.
    const request = new api.UpdateItemRequest(termsOf(form, await mergeWithItem(form, toDraftItem(form), dispatch)))
    const result = await dispatch(updateItem({ id: itemId, request }))
    if (updateItem.fulfilled.match(result)) followUp(dispatch, itemId, form)
    return result
  },
  { condition: isReadyToSend },
)

/** Takes back an update whose answer was lost. */
export const discardUpdate = createAsyncThunk(
  'listing/discardUpdate',
  async (id: string, { dispatch, getState }) => {
    const form = requireForm(getState(), id)
    const itemId = editedItemId(form)
    // The saved draft takes the place of the edited one, so the merge aims at the values before
    // the edits. Without a saved draft the form's current values are used.
    const { now, ...terms } = await mergeWithItem(form, form.saved ?? toDraftItem(form), dispatch)
    // Nothing to take back: the merged item equals the one on the server and there is no offer
    // configuration to send. This can happen when the lost update did not arrive.
    if (!terms.draft.offerConfig && isEqual(terms.draft.sellItem, now.sellItem)) return
    const request = new api.UpdateItemRequest(termsOf(form, terms))
    // unwrap rejects the thunk on failure, which also skips the refresh.
    await dispatch(updateItem({ id: itemId, request })).unwrap()
    dispatch(refreshItemDetails(itemId))
  },
  { condition: (id, { getState }): boolean => !!selectForm(getState(), { id })?.sent.length },
)

export const deleteListing = createAsyncThunk('listing/deleteListing', (id: string, { dispatch, getState }) => {
  // Deleting is a status change to CANCEL through the status endpoint, not a removal request.
  const request = new api.UpdateItemStatusRequest({ status: api.Item.Status.CANCEL })
  return dispatch(updateItemStatus({ id: editedItemId(requireForm(getState(), id)), request }))
})

export const toggleActive = createAsyncThunk('listing/toggleActive', (id: string, { dispatch, getState }) => {
  const form = requireForm(getState(), id)
  return dispatch(toggleItemActive({ itemId: editedItemId(form), isDeactivated: form.isDeactivated }))
})

export const updateTemplateListings = createAsyncThunk(
  'listing/updateTemplateListings',
  ({ listingTemplatesIds }: { listingTemplatesIds: string[] }, { dispatch }) =>
    dispatch(updateNewListerOnboarding({ data: listingTemplatesIds })),
)
