import { createSlice, isPending, isRejected } from '@reduxjs/toolkit'
import { getContentCards, requestContentCards } from '@/core/api/endpoints/braze'
import type { ContentCard } from '@/platform/braze'
import { uniqBy } from '@/util/lists'
import { isValidContentCard } from './contentCards'

type BrazeState = {
  /** Newest first, and of each group only the newest. */
  contentCards: ContentCard[]
  isRefreshingContentCards: boolean
}

const initialState: BrazeState = { contentCards: [], isRefreshingContentCards: false }

export const brazeSlice = createSlice({
  name: 'braze',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getContentCards.fulfilled, (state, { payload }) => {
        const newestFirst = payload.filter(isValidContentCard).sort((a, b) => b.created - a.created)
        state.contentCards = uniqBy((card) => card.extras?.group_id || card, newestFirst)
        state.isRefreshingContentCards = false
      })
      .addMatcher(isPending(requestContentCards, getContentCards), (state) => {
        state.isRefreshingContentCards = true
      })
      .addMatcher(isRejected(requestContentCards, getContentCards), (state) => {
        state.isRefreshingContentCards = false
      })
  },
})
