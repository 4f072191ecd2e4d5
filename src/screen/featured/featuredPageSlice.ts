import { createSlice } from '@reduxjs/toolkit'
import { getFeaturedPage } from '@/core/api/endpoints/featuredPage'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import { emptyPagedList, type PagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import { api } from '@/schema/api'
import { fetchSearchAllList } from './featuredPageOperations'

export type FeaturedPage = { id: string; title: string; layout: api.HomeLayout; contents: api.HomeContents }

type Entry = Loadable<FeaturedPage> & {
  /** Beside the page, so that a further page of the grid doesn't build the sections anew. */
  searchResult: PagedList<string> & { initRequestTime?: number }
}

const initialState: { featured: Record<string, Entry> } = { featured: {} }

export const featuredPageSlice = createSlice({
  name: 'featuredPage',
  initialState,
  reducers: {},
  extraReducers: (builder) => {
    builder
      .addCase(getFeaturedPage.pending, ({ featured }, action) => {
        const entry = {
          ...emptyLoadable<FeaturedPage>(),
          searchResult: emptyPagedList<string>(),
          ...featured[action.meta.arg.id],
        }
        loadRequested(entry, action)
        featured[action.meta.arg.id] = entry
      })
      .addCase(getFeaturedPage.fulfilled, ({ featured }, action) => {
        const { id } = action.meta.arg
        const { title, layout, contents } = action.payload
        const entry = featured[id]
        const page = {
          id,
          title,
          layout: layout ?? new api.HomeLayout(),
          contents: new api.HomeContents({ ...contents, dataSet: null }),
        }
        if (entry && loadArrived(entry, action, page)) entry.searchResult = emptyPagedList()
      })
      .addCase(getFeaturedPage.rejected, ({ featured }, action) => loadFailed(featured[action.meta.arg.id], action))
      .addCase(fetchSearchAllList.pending, ({ featured }, action) => {
        const entry = featured[action.meta.arg.featuredPageId]
        if (entry) pageRequested(entry.searchResult, action, action.meta.arg.nextKey)
      })
      .addCase(fetchSearchAllList.fulfilled, ({ featured }, action) => {
        const entry = featured[action.meta.arg.featuredPageId]
        const { itemIds, nextKey, initRequestTime } = action.payload
        if (!entry || !pageArrived(entry.searchResult, action, { rows: itemIds, nextKey })) return
        entry.searchResult.initRequestTime = initRequestTime
      })
      .addCase(fetchSearchAllList.rejected, ({ featured }, action) => {
        const entry = featured[action.meta.arg.featuredPageId]
        if (entry) pageFailed(entry.searchResult, action)
      })
  },
})
