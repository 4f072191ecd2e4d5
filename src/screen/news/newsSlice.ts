import { createSlice } from '@reduxjs/toolkit'
import { getNews } from '@/core/api/endpoints/news'
import { isLatest } from '@/core/store/isLatest'
import type { api } from '@/schema/api'

/** One slot for all articles; `newsId` says whose it is. */
type NewsState = { news?: api.News; newsId?: string; isLoading: boolean; requestId?: string }

const initialState: NewsState = { isLoading: false }

export const newsSlice = createSlice({
  name: 'news',
  initialState,
  reducers: {},
  extraReducers: (builder) => {
    builder
      .addCase(getNews.pending, (state, { meta }) => {
        state.isLoading = true
        state.requestId = meta.requestId
      })
      .addCase(getNews.fulfilled, (state, action) => {
        if (!isLatest(state.requestId, action)) return
        state.isLoading = false
        state.news = action.payload.news ?? undefined
        state.newsId = action.meta.arg.newsId
      })
      .addCase(getNews.rejected, (state, action) => {
        if (isLatest(state.requestId, action)) state.isLoading = false
      })
  },
})
