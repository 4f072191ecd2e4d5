import { createSlice, isFulfilled } from '@reduxjs/toolkit'
import { addToCart, getCartEntries, openCart, removeFromCart } from '@/core/api/endpoints/cart'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'

type CartState = {
  /** Newest first. */
  sortedCartItemIds: string[]
}

const initialState: CartState = { sortedCartItemIds: [] }

function sortedItemIdsOf(entries: api.CartEntry[]) {
  const items = entries.flatMap(({ item, itemGroup }) => item ?? itemGroup?.items ?? [])
  return [...new Map(items.map((item) => [item.itemId, item])).values()]
    .sort((a, b) => b.utcTimestampAddedToCart - a.utcTimestampAddedToCart)
    .map(({ itemId }) => itemId)
}

export const cartSlice = createSlice({
  name: 'cart',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder.addMatcher(isFulfilled(getCartEntries, openCart, addToCart, removeFromCart), (state, { payload }) => {
      state.sortedCartItemIds = sortedItemIdsOf(payload.cartEntries)
    })
  },
})

export const selectCartItemCount = (state: AppState) => state.cart.sortedCartItemIds.length
