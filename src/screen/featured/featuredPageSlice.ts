import { createSlice } from '@reduxjs/toolkit'
import { getFeaturedPage } from '@/core/api/endpoints/featuredPage'
import { isLatest } from '@/core/store/isLatest'
import { emptyPagedList, type PagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import { api } from '@/schema/api'
import { fetchSearchAllList } from './featuredPageOperations'

export type FeaturedPage = { id: string; title: string; layout: api.HomeLayout; contents: api.HomeContents }

type Entry = {
  data?: FeaturedPage
  /** Beside the page, so that a further page of the grid doesn't build the sections anew. */
  searchResult: PagedList<string> & { initRequestTime?: number }
  isFetching: boolean
  requestId?: string
}

const initialState: { featured: Record<string, Entry> } = { featured: {} }

export const featuredPageSlice = createSlice({
  name: 'featuredPage',
  initialState,
  reducers: {},
  extraReducers: (builder) => {
    builder
      .addCase(getFeaturedPage.pending, ({ featured }, { meta: { arg, requestId } }) => {
        featured[arg.id] = { searchResult: emptyPagedList(), ...featured[arg.id], isFetching: true, requestId }
      })
      .addCase(getFeaturedPage.fulfilled, ({ featured }, action) => {
        const { id } = action.meta.arg
        if (!isLatest(featured[id]?.requestId, action)) return
        const { title, layout, contents } = action.payload
        featured[id] = {
          data: {
            id,
            title,
            layout: layout ?? new api.HomeLayout(),
            contents: new api.HomeContents({ ...contents, dataSet: null }),
          },
          searchResult: emptyPagedList(),
          isFetching: false,
          requestId: action.meta.requestId,
        }
      })
      .addCase(getFeaturedPage.rejected, ({ featured }, action) => {
        const entry = featured[action.meta.arg.id]
        if (entry && isLatest(entry.requestId, action)) entry.isFetching = false
      })
      .addCase(fetchSearchAllList.pending, ({ featured }, action) => {
        const entry = featured[action.meta.arg.featuredPageId]
        if (entry) pageRequested(entry.searchResult, action, action.meta.arg.nextKey)
      })
      .addCase(fetchSearchAllList.fulfilled, ({ featured }, action) => {
        const entry = featured[action.meta.arg.featuredPageId]
        const { itemIds, nextKey, initRequestTime } = action.payload
        if (!entry || !pageArrived(entry.searchResult, action, { rows: itemIds, nextKey })) return
        entry.searchResult.initRequestTime = initRequestTime
        entry.isFetching = false
      })
      .addCase(fetchSearchAllList.rejected, ({ featured }, action) => {
        const entry = featured[action.meta.arg.featuredPageId]
        if (entry) pageFailed(entry.searchResult, action)
      })
  },
})
