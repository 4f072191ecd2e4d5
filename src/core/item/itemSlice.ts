import { createSlice, current, type PayloadAction } from '@reduxjs/toolkit'
import { APIError } from '@/core/api/apiError'
import { getLikeDetails } from '@/core/api/endpoints/item'
import { isLatest } from '@/core/store/isLatest'
import { api } from '@/schema/api'
import { paginateItemDetails, refreshItemDetails } from './itemOperations'
import { appendItemPage } from './itemPage'

type PageEntry = {
  data?: api.ItemDetailResponse
  isRefreshing: boolean
  isPaging: boolean
  /** Of the latest request. A refresh takes over from a further page that is under way. */
  requestId: string
  failure?: 'gone' | 'refresh' | 'nextPage'
}

type BundleRecommendations = { recommendedItemIds: string[]; itemsFromSellerCurrentlyInCart: string[] }

type ItemState = {
  details: Record<string, PageEntry>
  likes: Record<string, api.ItemLikeDetailsResponse>
  /** By the item that has just gone into the cart. */
  bundleRecommendations: Record<string, BundleRecommendations>
}

const initialState: ItemState = { details: {}, likes: {}, bundleRecommendations: {} }

/** Ends the entry's request, and gives the entry, unless a later request has taken over. */
function settle(state: ItemState, action: { meta: { arg: string; requestId: string } }) {
  const entry = state.details[action.meta.arg]
  if (!entry || !isLatest(entry.requestId, action)) return undefined
  entry.isRefreshing = false
  entry.isPaging = false
  return entry
}

function saysItemIsGone(error: unknown) {
  const code = error instanceof APIError ? error.error?.code : undefined
  return code === api.Error.Code.NOT_FOUND || code === api.Error.Code.ITEM_NOT_FOUND
}

export const itemSlice = createSlice({
  name: 'item',
  initialState,
  reducers: {
    setRecommendedItems(state, { payload }: PayloadAction<{ itemId: string } & BundleRecommendations>) {
      state.bundleRecommendations[payload.itemId] = payload
    },
    resetRecommendedItems(state, { payload }: PayloadAction<{ itemId: string }>) {
      delete state.bundleRecommendations[payload.itemId]
    },
  },
  extraReducers(builder) {
    builder
      .addCase(refreshItemDetails.pending, (state, { meta: { arg, requestId } }) => {
        state.details[arg] = { data: state.details[arg]?.data, isRefreshing: true, isPaging: false, requestId }
      })
      .addCase(refreshItemDetails.fulfilled, (state, action) => {
        const entry = settle(state, action)
        if (entry) entry.data = action.payload
      })
      .addCase(refreshItemDetails.rejected, (state, action) => {
        const entry = settle(state, action)
        if (entry) entry.failure = saysItemIsGone(action.payload) ? 'gone' : 'refresh'
      })
      .addCase(paginateItemDetails.pending, (state, { meta: { arg, requestId } }) => {
        state.details[arg] = { data: state.details[arg]?.data, isRefreshing: false, isPaging: true, requestId }
      })
      .addCase(paginateItemDetails.fulfilled, (state, action) => {
        const entry = settle(state, action)
        const held = entry && current(entry).data
        if (held) entry.data = appendItemPage(held, action.payload)
      })
      .addCase(paginateItemDetails.rejected, (state, action) => {
        const entry = settle(state, action)
        if (entry) entry.failure = 'nextPage'
      })
      .addCase(getLikeDetails.fulfilled, (state, { meta, payload }) => {
        state.likes[meta.arg.itemId] = payload
      })
  },
})
