/*
 * Keeps the cart's state and updates it from the answers of the four cart endpoints and from the
 * stored time of the last interaction. Each of these answers replaces the list of ids, but only
 * opening and removal replace the groups. After an addition or a plain read the groups can
 * therefore lag behind the ids. The loading state follows the opening alone.
 */
import { createSlice, isFulfilled } from '@reduxjs/toolkit'
import { addToCart, getCartEntries, openCart, removeFromCart } from '@/core/api/endpoints/cart'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { parseStoredDate } from '@/util/storedDate'
import { restoreLastCartInteraction, updateLastCartInteraction } from './cartPreferences'

const { ON_SALE } = api.Item.Status

type CartState = {
  opening: Loadable<true>
  /** Newest first. */
  sortedCartItemIds: string[]
  /** By seller, as of the last opening or removal. */
  cartItemGroups: api.CartEntry.ItemGroup[]
  /**
   * Set by the opening only. Sellers who have left the cart since are filtered out in
   * cartSelectors.
   */
  cartSellerRecommendedItems: api.SellerRecommendedItems[]
  bottomBanner?: api.CartBanner
  lastCartInteraction?: Date
}

const initialState: CartState = {
  opening: emptyLoadable(),
  sortedCartItemIds: [],
  cartItemGroups: [],
  cartSellerRecommendedItems: [],
}

/**
 * Flattens single items and groups into one list, then removes duplicates by id, the later entry
 * winning. Items added at 100, 300 and 200 come out in the order 300, 200, 100.
 */
function reduceCartEntriesToSortedCartItemIDs(entries: api.CartEntry[]) {
  // An entry's own item takes precedence over its group, and an entry with neither adds nothing.
  const items = entries.flatMap(({ item, itemGroup }) => item ?? itemGroup?.items ?? [])
  return [...new Map(items.map((item) => [item.itemId, item])).values()]
    .sort((a, b) => b.utcTimestampAddedToCart - a.utcTimestampAddedToCart)
    .map(({ itemId }) => itemId)
}

/**
 * Entries without a group disappear here, because flatMap drops the empty array.
 */
const reduceCartEntriesToItemGroups = (entries: api.CartEntry[]) => entries.flatMap(({ itemGroup }) => itemGroup ?? [])

export const cartSlice = createSlice({
  name: 'cart',
  initialState,
  reducers: {},
  // Redux Toolkit requires the addCase calls before the addMatcher calls. A fulfilled openCart
  // runs through its own case first and then through both matchers.
  extraReducers(builder) {
    builder
      .addCase(restoreLastCartInteraction.fulfilled, (state, { payload }) => {
        // The payload is the text read from storage, which has to be parsed, whereas
        // updateLastCartInteraction below delivers a Date.
        state.lastCartInteraction = parseStoredDate(payload)
      })
      .addCase(updateLastCartInteraction.fulfilled, (state, { payload }) => {
        state.lastCartInteraction = payload
      })
      .addCase(openCart.pending, ({ opening }, action) => loadRequested(opening, action))
      .addCase(openCart.rejected, ({ opening }, action) => loadFailed(opening, action))
      .addCase(openCart.fulfilled, (state, { meta, payload }) => {
        loadArrived(state.opening, { meta }, true)
        // Replaced on each opening, so a banner that the backend no longer sends goes away.
        state.bottomBanner = payload.bottomBanner ?? undefined
        state.cartSellerRecommendedItems = payload.sellerRecommendedItems
      })
      .addMatcher(isFulfilled(getCartEntries, openCart, addToCart, removeFromCart), (state, { payload }) => {
        state.sortedCartItemIds = reduceCartEntriesToSortedCartItemIDs(payload.cartEntries)
      })
      .addMatcher(isFulfilled(openCart, removeFromCart), (state, { payload }) => {
        state.cartItemGroups = reduceCartEntriesToItemGroups(payload.cartEntries)
      })
  },
})

/** Without what the cart still shows as sold. */
export const selectCartItemCount = ({ cart, entity }: AppState) =>
  cart.sortedCartItemIds.filter((id) => (entity.items[id]?.status ?? ON_SALE) === ON_SALE).length
