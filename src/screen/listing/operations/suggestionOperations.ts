/*
 * Gathers what the server can propose or check while a listing is filled in: guesses from the
 * photo, similar products, hashtags, brands, item-specific fields and the IMEI. The photo path
 * runs in steps: the first photo yields suggestions, a picked product is looked up with the same
 * photo, and a chosen node then gives the item's new name. Most thunks read the form when they run
 * and fulfil with the answer; storing it is left to whoever handles their actions.
 */
import { validateImei as checkImei, shouldCaptureImei } from '@/core/api/endpoints/imei'
import { getCustomItemFieldsByValueId, searchMetadata } from '@/core/api/endpoints/metadata'
import {
  getListingDetail,
  getReskoSuggest,
  getUpdatedItemName,
  listSimilarSkus,
} from '@/core/api/endpoints/mldiscovery'
import { getBrandSuggestion, suggestHashtags } from '@/core/api/endpoints/suggest'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'
import { requireForm, selectForm } from '../state/listingSelectors'
import type { TavrineReskoSuggestions } from '../state/listingState'
import type { ItemFields } from '../state/suggestedValues'

const HASHTAG_SUGGESTION_LIMIT = 10
const FIELD_VALUES_PAGE_SIZE = 50

/**
 * An id the service is not sure of becomes 0, while the name and colour pass as they come. With
 * category 12 confident and brand 7 not, the result has categoryId 12 and brandId 0. No item at
 * all gives undefined.
 */
function confidentPartOf({ item, isBrandConfident, isCategoryConfident }: api.ReskoSuggestResponse) {
  if (!item) return undefined
  const categoryId = isCategoryConfident ? item.categoryId : 0
  const brandId = isBrandConfident ? item.brandId : 0
  return { title: item.name, categoryId, brandId, colorId: item.colorId }
}

/** Asks what the form's first photo shows. */
export const fetchTavrineReskoSuggestions = createAsyncThunk(
  'listing/fetchTavrineReskoSuggestions',
  async ({ id }: { id: string }, { dispatch, getState }): Promise<TavrineReskoSuggestions> => {
    const { photos, sellItem } = requireForm(getState(), id)
    // The id is also returned with the suggestions, so that selectTavrineSimilarSku can later name
    // the same photo.
    const photoId = photos[0]?.id ?? ''
    const question = { photoId, isLiteListing: sellItem.isLiteListing }
    // Two services: either answer is of use without the other.
    const [guess, similar] = await Promise.all([
      dispatch(getReskoSuggest({ data: new api.ReskoSuggestRequest(question) })),
      dispatch(listSimilarSkus({ data: new api.ListSimilarSkusRequest(question) })),
    ])
    // The two dispatches are not unwrapped, so a failed request arrives as a rejected action and
    // does not make Promise.all reject. The failed half is undefined and the other one is kept.
    return {
      photoId,
      resko: getReskoSuggest.fulfilled.match(guess) ? confidentPartOf(guess.payload) : undefined,
      similarSkus: listSimilarSkus.fulfilled.match(similar) ? similar.payload.similarSkus : undefined,
    }
  },
)

/** Asks what a picked product proposes for the listing. */
export const selectTavrineSimilarSku = createAsyncThunk(
  'listing/selectTavrineSimilarSku',
  ({ id, skuId }: { id: string; skuId: string }, { dispatch, getState }) => {
    // Taken from the suggestions and not from photos[0], because the seller may have changed the
    // order of the photos since. It is undefined if no suggestions were fetched.
    const photoId = requireForm(getState(), id).tavrineReskoSuggestions?.photoId
    return dispatch(getListingDetail({ data: new api.GetListingDetailRequest({ skuId, photoId }) }))
  },
)

export const applyTavrineSimilarSku = createAsyncThunk(
  'listing/applyTavrineSimilarSku',
  async ({ id, nodeId }: { id: string; nodeId: string }, { dispatch, getState }): Promise<string> => {
    // Relies on a product having been selected before; without one skuId goes out undefined. A
    // failed request rejects the thunk, as the name is all it has to give.
    const skuId = requireForm(getState(), id).selectedTavrineSimilarSku?.skuId
    const data = new api.GetUpdatedItemNameRequest({ nodeId, skuId })
    return (await dispatch(getUpdatedItemName({ data })).unwrap()).skuName
  },
)

export const fetchSuggestedHashtags = createAsyncThunk(
  'listing/fetchSuggestedHashtags',
  (keyword: string, { dispatch }) => dispatch(suggestHashtags({ keyword, limit: HASHTAG_SUGGESTION_LIMIT })),
)

export const fetchBrandSuggestions = createAsyncThunk(
  'listing/fetchBrandSuggestions',
  (id: string, { dispatch, getState }) => {
    const { name, categoryId } = requireForm(getState(), id).sellItem
    // A categoryId of 0 means that none is chosen, so it is left undefined and the search goes by
    // name alone.
    return dispatch(getBrandSuggestion({ name, categoryId: categoryId || undefined }))
  },
)

/** The answered item-specific fields of a chosen value, else the first question for the item. */
export const fetchItemFields = createAsyncThunk(
  'listing/fetchItemFields',
  async (id: string, { dispatch, getState }): Promise<ItemFields> => {
    const { metadataValueId, name, categoryId, brandId } = requireForm(getState(), id).sellItem
    // A chosen value decides the path: with one, its fields are loaded by id; without one, the
    // search below uses the title, category and brand.
    if (metadataValueId) {
      const request = new api.PostCustomItemFieldsByValueIDRequest({ valueId: metadataValueId })
      const { metadata, treeDetail, isHidden } = await dispatch(getCustomItemFieldsByValueId({ request })).unwrap()
      // Hidden fields give an empty list, yet the tree detail is still passed on, as an empty one
      // if the answer has none.
      return { fieldValues: isHidden ? [] : metadata, treeDetail: treeDetail ?? new api.TreeDetail() }
    }
    const criteria = new api.Criteria({ title: name, categoryId, brandId })
    const request = new api.SearchCustomItemFieldsRequest({ criteria })
    const { field } = await dispatch(searchMetadata({ request })).unwrap()
    // The single field comes back without an answer in it, in the same list shape as above; no
    // field means an empty list. This path sets no treeDetail.
    return { fieldValues: field ? [new api.FieldValue({ field })] : [] }
  },
)

export const fetchImeiCapture = createAsyncThunk('listing/fetchImeiCapture', (id: string, { dispatch, getState }) => {
  const { categoryId, conditionId, isLiteListing } = requireForm(getState(), id).sellItem
  const data = new api.ShouldCaptureImeiRequest({ categoryId, conditionId, isLiteListing })
  return dispatch(shouldCaptureImei({ data }))
})

/**
 * The condition skips the request when the form is gone or its IMEI is empty, so there is then
 * neither a result nor an error.
 */
export const validateImei = createAsyncThunk(
  'listing/validateImei',
  (id: string, { dispatch, getState }) =>
    dispatch(checkImei({ data: new api.ValidateImeiRequest({ imei: requireForm(getState(), id).sellItem.imei }) })),
  { condition: (id, { getState }): boolean => !!selectForm(getState(), { id })?.sellItem.imei },
)

/**
 * startKey continues an earlier search and is left out for the first page. The id is not part of
 * the request.
 */
type ValueSearch = { id: string; fieldId: string; keyword: string; startKey?: string }

export const searchFieldValues = createAsyncThunk(
  'listing/searchFieldValues',
  ({ fieldId, keyword, startKey }: ValueSearch, { dispatch }) => {
    // The same endpoint as in fetchItemFields, but fieldId and keyword narrow it to the values of
    // one field, up to 50 per request.
    const criteria = new api.Criteria({ fieldId, keyword })
    const request = new api.SearchCustomItemFieldsRequest({ criteria, startKey, limit: FIELD_VALUES_PAGE_SIZE })
    return dispatch(searchMetadata({ request }))
  },
)
