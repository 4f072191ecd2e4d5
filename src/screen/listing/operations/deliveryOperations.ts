import { postShippingListingState } from '@/core/api/endpoints/shipping'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { createTurns } from '@/util/createTurns'
import { selectForm } from '../state/listingSelectors'
import type { ListingState, ShippingStateArg } from '../state/listingState'

/** Where the delivery starts from. A draft that was opened in the form goes before its item. */
function referenceOf({ source, itemId, draftItemId: draftId }: ListingState) {
  if (source?.kind === 'resell') return { draftId, resellItemId: source.itemId }
  return source?.kind === 'relist' ? { draftId, relistItemId: source.itemId } : { draftId, itemId }
}

function seedsOf({ name, categoryId, brandId, description }: api.SellItem, operation: api.ListingUserOperationType) {
  const Operation = api.ListingUserOperationType
  const areWanted =
    operation === Operation.LISTING_USER_OPERATION_UPDATE_SUGGESTION_SEED ||
    operation === Operation.LISTING_USER_OPERATION_CHANGE_ADDRESS
  return areWanted ? new api.ShippingSuggestionSeeds({ itemName: name, categoryId, brandId, description }) : undefined
}

function toRequest(state: AppState, { id, ...choice }: ShippingStateArg) {
  const form = selectForm(state, { id })
  return new api.PostShippingListingStateRequest({
    ...choice,
    ...(form && referenceOf(form)),
    currentState: form?.deliveryFieldState ?? new api.ListingDeliveryFieldsState(),
    selectedShippingClassIds: form?.sellItem.shippingClassIds,
    selectedDeliveryPartnerIds: form?.sellItem.localDeliveryPartnerIds,
    suggestionSeeds: form && seedsOf(form.sellItem, choice.operation),
    numOfTimesLocalTutorialDisplayed: state.listing.settings.localListingOnboardingShownCount,
  })
}

/** One turn of `fetchShippingState`. Its answer is stored before the next request is built. */
export const sendShippingState = createAsyncThunk(
  'listing/sendShippingState',
  (arg: ShippingStateArg, { dispatch, getState }) => dispatch(postShippingListingState(toRequest(getState(), arg))),
)

const inTurn = createTurns()

/** Tells the backend what the seller did in the delivery section. Each request carries the answer to the one before. */
export const fetchShippingState = createAsyncThunk(
  'listing/fetchShippingState',
  (arg: ShippingStateArg, { dispatch }) => inTurn(arg.id, () => dispatch(sendShippingState(arg))),
)

export const retryShippingState = createAsyncThunk(
  'listing/retryShippingState',
  async (id: string, { dispatch, getState }): Promise<void> => {
    const arg = selectForm(getState(), { id })?.lastDeliveryFieldStateParam
    if (arg) await dispatch(fetchShippingState(arg)).unwrap()
  },
)
