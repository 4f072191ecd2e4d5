import { createSlice } from '@reduxjs/toolkit'
import { getNews } from '@/core/api/endpoints/news'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'

/** One slot for all articles; `newsId` says whose it is. */
type NewsState = { newsId?: string; article: Loadable<api.News> }

const initialState: NewsState = { article: emptyLoadable() }

export const newsSlice = createSlice({
  name: 'news',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getNews.pending, (state, action) => {
        if (state.newsId !== action.meta.arg.newsId) state.article = emptyLoadable()
        state.newsId = action.meta.arg.newsId
        loadRequested(state.article, action)
      })
      .addCase(getNews.fulfilled, (state, action) => {
        loadArrived(state.article, action, action.payload.news ?? new api.News())
      })
      .addCase(getNews.rejected, (state, action) => loadFailed(state.article, action))
  },
})

export const selectArticle = ({ news }: AppState, newsId: string) => (news.newsId === newsId ? news.article : undefined)
