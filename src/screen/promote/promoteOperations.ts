/*
 * Carries out the two promotions: dropping an item's price and sending an offer to its likers.
 * Both wrap an endpoint's thunk, inspect the action it resolves to and add the follow-up steps
 * around it. The stored state guards the price drop, while the offer reports its own progress to
 * the store.
 */
import { hasChangedMeanwhile } from '@/core/api/apiError'
import { getItemPriceDrop, dropItemPrice as sendPriceDrop } from '@/core/api/endpoints/item'
import { createOfferToLikers } from '@/core/api/endpoints/offer'
import { refreshItemDetails } from '@/core/item/itemOperations'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { offer_to_likers_send_offer_comp } from './promoteEvents'
import { selectPromotion, setOfferToLikersState } from './promoteItemSlice'

/** Only a proposal that the seller has before them can be confirmed, and only once. */
export function selectCanDropPrice(state: AppState, itemId: string): boolean {
  const entry = selectPromotion(state, { itemId })
  return entry?.promoteToPublic.state === 'LOADED' && entry.priceDrop?.status === api.ItemPriceDropStatus.DROPPABLE
}

/** Fulfils with the proposal that was confirmed, which has left the store by then. */
export const dropItemPrice = createAsyncThunk(
  'item/dropItemPrice',
  async (itemId: string, { dispatch, getState }) => {
    // Read before sending, because the slice removes it on success. The condition has already
    // required a proposal, so the empty response merely satisfies the type.
    const proposal = selectPromotion(getState(), { itemId })?.priceDrop ?? new api.GetItemPriceDropResponse()
    const outcome = await dispatch(sendPriceDrop({ itemId, droppedPrice: proposal.droppedPrice }))
    // Awaited, so the new proposal is in the store before the caller learns of the refusal.
    if (hasChangedMeanwhile(outcome)) await dispatch(getItemPriceDrop({ itemId }))
    // Not awaited, and done after a refusal too, since the item may have changed.
    dispatch(refreshItemDetails(itemId))
    if (sendPriceDrop.rejected.match(outcome)) throw outcome
    return proposal
  },
  { condition: (itemId, { getState }) => selectCanDropPrice(getState(), itemId) },
)

export const sendOfferToLikers = createAsyncThunk(
  'item/sendOfferToLikers',
  async ({ itemId, price }: { itemId: string; price: number }, { dispatch }) => {
    dispatch(setOfferToLikersState({ itemId, state: 'SUBMITTING' }))
    const request = new api.CreateOfferToLikersRequest({ itemId, offerPrice: price })
    const outcome = await dispatch(createOfferToLikers({ request }))
    const isSent = createOfferToLikers.fulfilled.match(outcome)
    if (isSent) dispatch(offer_to_likers_send_offer_comp.trackThunk({ itemId, askingPrice: price }))
    // DONE clears the completed tasks; LOADED keeps them, so another attempt needs no new loading.
    dispatch(setOfferToLikersState({ itemId, state: isSent ? 'DONE' : 'LOADED' }))
    return outcome
  },
)
