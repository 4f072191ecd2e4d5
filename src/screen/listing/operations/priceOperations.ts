/*
 * Asks the server about money for a listing form: sales fees, a price suggestion, a smart price
 * and the configuration for automatic price drops. Apart from the last, the thunks look the form
 * up by its id when they run, so they send its state at that moment. A price under consideration
 * is put on a copy of the item, so asking about it does not change the form.
 */
import { getAutoPriceDropConfig, getSalesFees } from '@/core/api/endpoints/sell'
import { getPriceSuggestion, getSmartPrice } from '@/core/api/endpoints/suggest'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { api } from '@/schema/api'
import { requireForm } from '../state/listingSelectors'
import type { ListingState } from '../state/listingState'

type AtPrice = { id: string; price: number }

/**
 * The default applies to an undefined price alone; a price of 0 is sent as 0.
 */
const itemAt = ({ sellItem }: ListingState, price = sellItem.price) => new api.SellItem({ ...sellItem, price })

const askForFees = (form: ListingState, price?: number) =>
  getSalesFees({ data: new api.SmartSalesFeeRequest({ sellItem: itemAt(form, price), itemId: form.itemId }) })

/** For the form's own price; the answer is kept. */
export const fetchSalesFees = createAsyncThunk(
  'listing/fetchSalesFees',
  ({ id }: { id: string }, { dispatch, getState }) => dispatch(askForFees(requireForm(getState(), id))),
)

/** For a price that is still being chosen; the answer is the caller's. */
export const fetchSalesFeeForPrice = createAsyncThunk(
  'listing/fetchSalesFeeForPrice',
  ({ id, price }: AtPrice, { dispatch, getState }) => dispatch(askForFees(requireForm(getState(), id), price)),
)

export const fetchPriceSuggestion = createAsyncThunk(
  'listing/fetchPriceSuggestion',
  (id: string, { dispatch, getState }) => {
    const { sellItem, photos, itemId } = requireForm(getState(), id)
    const { EVENT_TYPE_LISTING_CREATE, EVENT_TYPE_LISTING_EDIT } = api.PriceSuggestionCriteria.EventType
    // The item goes in twice, its fields spread over the criteria and whole as sellItem. The
    // entries after the spread win over item fields of the same name. A form with an itemId counts
    // as an edit, one without as a new listing.
    const criteria = api.PriceSuggestionCriteria.fromObject({
      ...sellItem,
      numberOfPhotos: photos.length,
      eventType: itemId ? EVENT_TYPE_LISTING_EDIT : EVENT_TYPE_LISTING_CREATE,
      itemId,
      sellItem,
    })
    return dispatch(getPriceSuggestion(new api.PriceSuggestionRequest({ criteria })))
  },
)

export const fetchSmartPriceSuggestion = createAsyncThunk(
  'listing/fetchSmartPriceSuggestion',
  ({ id, price }: AtPrice, { dispatch, getState }) => {
    const form = requireForm(getState(), id)
    // The form's current price suggestion goes along, or undefined if it has none yet.
    const criteria = new api.SmartPricingSuggestionCriteria({
      sellItem: itemAt(form, price),
      priceSuggestion: form.priceSuggestion,
    })
    return dispatch(getSmartPrice(new api.SmartPricingSuggestionRequest({ criteria })))
  },
)

/**
 * The request takes no input; the id is just carried as the thunk's argument.
 */
export const fetchAutoPriceDropConfig = createAsyncThunk(
  'autoPriceDrop/fetchAutoPriceDropConfig',
  (_: { id: string }, { dispatch }) => dispatch(getAutoPriceDropConfig()),
)
