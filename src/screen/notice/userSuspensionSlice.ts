/*
 * Remembers which kind of request the backend refused because the user is suspended, and the items
 * it concerned. The matcher picks out actions whose payload is an APIError with the USER_SUSPENDED
 * code; causeOf turns such an action into a source and item ids, and the reducer stores them until
 * clearState empties the slice again.
 */
import { createSlice, type UnknownAction } from '@reduxjs/toolkit'
import { APIError } from '@/core/api/apiError'
import { checkoutExecute } from '@/core/api/endpoints/checkout'
import {
  acceptOfferAsSeller,
  buyerAcceptOffer,
  createCounterOffer,
  validateOfferToLikersPrice,
} from '@/core/api/endpoints/offer'
import { api } from '@/schema/api'

/** What the user was doing when the backend refused them as suspended. */
export type UserSuspensionState = {
  itemIds?: string[]
  source?: 'offer_accept' | 'counter_offer_make' | 'offer_to_likers' | 'checkout' | 'listing'
}

const initialState: UserSuspensionState = {}

const isSuspension = (action: UnknownAction) =>
  action.payload instanceof APIError && action.payload.error?.code === api.Error.Code.USER_SUSPENDED

/**
 * Each thunk keeps the item id at a different depth of its argument, hence one branch per thunk.
 * Optional links in the chain give undefined ids, not an exception.
 */
function causeOf(action: UnknownAction): UserSuspensionState | undefined {
  if (acceptOfferAsSeller.rejected.match(action)) return { source: 'offer_accept', itemIds: [action.meta.arg.itemId] }
  if (buyerAcceptOffer.rejected.match(action)) {
    const item = action.meta.arg.request.transactionRequest?.item
    return { source: 'offer_accept', itemIds: item ? [item.id] : undefined }
  }
  if (createCounterOffer.rejected.match(action))
    return { source: 'counter_offer_make', itemIds: [action.meta.arg.itemId] }
  if (validateOfferToLikersPrice.rejected.match(action))
    return { source: 'offer_to_likers', itemIds: [action.meta.arg.request.itemId] }
  if (checkoutExecute.rejected.match(action)) {
    const items = action.meta.arg.request.executionLineItem?.lineItem?.checkoutItemsContent?.items
    return { source: 'checkout', itemIds: items?.map(({ id }) => id) }
  }
  return action.type === 'listing/listItem/rejected' ? { source: 'listing' } : undefined
}

export const userSuspensionSlice = createSlice({
  name: 'userSuspension',
  initialState,
  reducers: { clearState: () => initialState },
  extraReducers(builder) {
    builder.addMatcher(isSuspension, (state, action) => {
      const cause = causeOf(action)
      // A suspension met by some other request leaves the stored state untouched.
      if (!cause) return
      state.source = cause.source
      // A cause without ids, such as a refused listing, leaves the ids already stored.
      state.itemIds = cause.itemIds ?? state.itemIds
    })
  },
})
