import { createSlice } from '@reduxjs/toolkit'
import { getReviewFeedbackOptions } from '@/core/api/endpoints/review'
import { getReviewHistory, getReviewsSummary } from '@/core/api/endpoints/user'
import { getNumberFromStorage, setNumberToStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import { emptyPagedList, type PagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'

export const setNumberNegativeFeedbackOnClose = createAsyncThunk(
  'reviews/setNumberNegativeFeedbackOnClose',
  (count: number) => setNumberToStorage(StorageKeys.NUMBER_NEGATIVE_FEEDBACK_ON_CLOSE, count),
)

export const getNumberNegativeFeedbackOnClose = createAsyncThunk(
  'reviews/getNumberNegativeFeedbackOnClose',
  async () => (await getNumberFromStorage(StorageKeys.NUMBER_NEGATIVE_FEEDBACK_ON_CLOSE)) ?? 0,
)

/** `options` are those of the request that the held rows answer. */
type History = {
  list: PagedList<api.Review>
  stats?: api.ReviewStats | null
  options: { starRatings?: api.StarRating }
}

type ReviewsState = {
  /** Both by user id. */
  reviews: Record<string, History>
  summaries: Record<string, Loadable<api.GetUserReviewSummaryResponse>>
  /** The total of negative feedback when the user last closed that section. */
  myReviews: { numberNegativeFeedbackOnClose: number }
  /** The phrases of the order that is being rated. */
  rating: { itemId?: string; options: Loadable<api.ReviewFeedbackOption[]> }
}

const initialState: ReviewsState = {
  reviews: {},
  summaries: {},
  myReviews: { numberNegativeFeedbackOnClose: 0 },
  rating: { options: emptyLoadable() },
}

// The user id can come from a link.
const entryOf = <Entry>(entries: Record<string, Entry>, userId: string) =>
  Object.hasOwn(entries, userId) ? entries[userId] : undefined

export const reviewKey = ({ itemID, created }: api.Review) => `${itemID}${created}`

export const reviewsSlice = createSlice({
  name: 'reviews',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getReviewHistory.pending, (state, action) => {
        const { userId, nextPageToken } = action.meta.arg
        const history = entryOf(state.reviews, userId) ?? { list: emptyPagedList<api.Review>(), options: {} }
        pageRequested(history.list, action, nextPageToken)
        state.reviews = { ...state.reviews, [userId]: history }
      })
      .addCase(getReviewHistory.fulfilled, (state, action) => {
        const { reviews: rows, nextPageToken: nextKey, stats } = action.payload
        const history = entryOf(state.reviews, action.meta.arg.userId)
        if (!history || !pageArrived(history.list, action, { rows, nextKey }, reviewKey)) return
        history.stats = stats
        history.options = { starRatings: action.meta.arg.starRatings }
      })
      .addCase(getReviewHistory.rejected, (state, action) =>
        pageFailed(entryOf(state.reviews, action.meta.arg.userId)?.list, action),
      )
      .addCase(getReviewsSummary.pending, (state, action) => {
        const summary = entryOf(state.summaries, action.meta.arg.userId) ?? emptyLoadable()
        loadRequested(summary, action)
        state.summaries = { ...state.summaries, [action.meta.arg.userId]: summary }
      })
      .addCase(getReviewsSummary.fulfilled, (state, action) => {
        loadArrived(entryOf(state.summaries, action.meta.arg.userId), action, action.payload)
      })
      .addCase(getReviewsSummary.rejected, (state, action) =>
        loadFailed(entryOf(state.summaries, action.meta.arg.userId), action),
      )
      .addCase(getReviewFeedbackOptions.pending, (state, action) => {
        if (state.rating.itemId !== action.meta.arg)
          state.rating = { itemId: action.meta.arg, options: emptyLoadable() }
        loadRequested(state.rating.options, action)
      })
      .addCase(getReviewFeedbackOptions.fulfilled, (state, action) => {
        loadArrived(state.rating.options, action, action.payload.options)
      })
      .addCase(getReviewFeedbackOptions.rejected, (state, action) => loadFailed(state.rating.options, action))
      .addCase(setNumberNegativeFeedbackOnClose.pending, (state, { meta }) => {
        state.myReviews.numberNegativeFeedbackOnClose = meta.arg
      })
      .addCase(getNumberNegativeFeedbackOnClose.fulfilled, (state, { payload }) => {
        state.myReviews.numberNegativeFeedbackOnClose = payload
      })
  },
})

export const selectReviewHistory = ({ reviews }: AppState, userId: string) => entryOf(reviews.reviews, userId)

export const selectReviewsSummary = ({ reviews }: AppState, userId: string) => entryOf(reviews.summaries, userId)
