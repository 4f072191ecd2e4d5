import { refusalOf } from '@/core/api/apiError'
import { addDraftItem, updateDraftItem } from '@/core/api/endpoints/draftItems'
import { createPendingItemBrand, sellItem, updateItem, updateItemStatus } from '@/core/api/endpoints/item'
import { updateNewListerOnboarding } from '@/core/api/endpoints/newListerOnboarding'
import { refreshItemDetails, toggleActive as toggleItemActive } from '@/core/item/itemOperations'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { AppDispatch, AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { illegalState, throwError } from '@/util/illegalState'
import { sell_comp, sell_err } from '../listingEvents'
import { requireForm, selectForm } from '../state/listingSelectors'
import { type ListingState, type SmartOffersConfig, uploadedPhotoIds } from '../state/listingState'

type Context = { getState(): AppState }

function mapSmartOfferConfigToApi({ autoAcceptEnabled, autoCounterEnabled, minPrice = 0 }: SmartOffersConfig) {
  const { AUTO_ACCEPT_USER_STATUS_ON, AUTO_ACCEPT_USER_STATUS_OFF } = api.AutoAcceptUserStatus
  const { AUTO_COUNTER_USER_STATUS_ON, AUTO_COUNTER_USER_STATUS_OFF } = api.AutoCounterUserStatus
  return new api.OfferConfig({
    autoAccept: new api.AutoAcceptConfig({
      userStatus: autoAcceptEnabled ? AUTO_ACCEPT_USER_STATUS_ON : AUTO_ACCEPT_USER_STATUS_OFF,
      minPrice,
    }),
    autoCounter: new api.AutoCounterConfig({
      userStatus: autoCounterEnabled ? AUTO_COUNTER_USER_STATUS_ON : AUTO_COUNTER_USER_STATUS_OFF,
    }),
  })
}

const itemOf = (form: ListingState) => new api.SellItem({ ...form.sellItem, photos: uploadedPhotoIds(form.photos) })

const offerConfigOf = ({ smartOffers }: ListingState) => smartOffers && mapSmartOfferConfigToApi(smartOffers.config)

const termsOf = (form: ListingState, salesFees: api.SalesFee[]) => ({
  item: itemOf(form),
  fees: salesFees.reduce((sum, fee) => sum + fee.calculatedFee, 0),
  feePayload: form.salesFeesPayload,
  ignoreWarning: form.ignoreWarning,
  offerConfig: offerConfigOf(form),
})

function suggestionOf({ tavrineReskoSuggestions }: ListingState) {
  if (!tavrineReskoSuggestions?.resko) return undefined
  const { title, categoryId, brandId, colorId } = tavrineReskoSuggestions.resko
  return new api.ReskoListingSuggestion({ title, categoryIds: [categoryId], brandIds: [brandId], colorIds: [colorId] })
}

function followUp(dispatch: AppDispatch, itemId: string, { pendingBrand }: ListingState) {
  if (typeof pendingBrand === 'string') {
    const request = new api.CreatePendingItemBrandRequest({ pendingItemBrandName: pendingBrand })
    dispatch(createPendingItemBrand({ id: itemId, request }))
  }
  dispatch(refreshItemDetails(itemId))
}

// The header, the footers and the dialogs can all send.
function isReadyToSend(id: string, { getState }: Context): boolean {
  const form = selectForm(getState(), { id })
  return !form || (!form.isProcessingList && form.currentStep === 'in-progress')
}

export const listItem = createAsyncThunk(
  'listing/listItem',
  async (id: string, { dispatch, getState }) => {
    const form = selectForm(getState(), { id }) ?? throwError(illegalState('submitOperations.ts'))
    const request = new api.SellItemRequest({
      ...termsOf(form, form.salesFees ?? throwError(illegalState('submitOperations.ts'))),
      exhibitToken: form.exhibitToken,
      draftItemId: form.draftItemId,
      suggestion: suggestionOf(form),
    })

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
    const form = selectForm(getState(), { id })
    if (!form?.itemId) throw illegalState('submitOperations.ts')
    const salesFees = form.salesFees ?? throwError(illegalState('submitOperations.ts'))

    const request = new api.UpdateItemRequest(termsOf(form, salesFees))
    const result = await dispatch(updateItem({ id: form.itemId, request }))
    if (updateItem.fulfilled.match(result)) followUp(dispatch, form.itemId, form)
    return result
  },
  { condition: isReadyToSend },
)

export const saveDraft = createAsyncThunk(
  'listing/saveDraft',
  async (id: string, { dispatch, getState }): Promise<void> => {
    const form = requireForm(getState(), id)
    const { exhibitToken, draftItemId } = form
    const draft = {
      draftItem: new api.DraftItem({
        sellItem: itemOf(form),
        exhibitToken,
        draftItemId,
        type: api.DraftItem.Type.USER,
      }),
      offerConfig: offerConfigOf(form),
    }
    if (draftItemId) await dispatch(updateDraftItem({ data: new api.EditDraftItemRequest(draft) })).unwrap()
    else await dispatch(addDraftItem({ data: new api.AddDraftItemRequest(draft) })).unwrap()
  },
  { condition: (id, { getState }): boolean => !selectForm(getState(), { id })?.isSavingListing },
)

const editedItemId = (form: ListingState) => form.itemId ?? throwError(illegalState('submitOperations.ts'))

export const deleteListing = createAsyncThunk('listing/deleteListing', (id: string, { dispatch, getState }) => {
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
