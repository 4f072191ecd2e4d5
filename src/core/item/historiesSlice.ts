import { createSlice } from '@reduxjs/toolkit'
import { fetchRecentlyViewedItems } from '@/core/api/endpoints/history'
import { emptyPagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import { api } from '@/schema/api'

const HISTORY_PAGE_SIZE = 50

const { ON_SALE, TRADING, SOLD_OUT } = api.Item.Status

export const fetchHistoryPage = (pageId?: number) =>
  fetchRecentlyViewedItems({
    request: new api.RecentlyViewedRequest({ status: [ON_SALE, TRADING, SOLD_OUT], limit: HISTORY_PAGE_SIZE, pageId }),
  })

// The search suggestions ask for the latest few only. That must not cut a long list that somebody has scrolled through.
const isPreview = ({ limit }: api.RecentlyViewedRequest) => limit < HISTORY_PAGE_SIZE

/** The ids of the recently viewed items, the latest first. */
export const historiesSlice = createSlice({
  name: 'histories',
  initialState: emptyPagedList<string, number>(),
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(fetchRecentlyViewedItems.pending, (list, action) => {
        const { request } = action.meta.arg
        if (!isPreview(request)) pageRequested(list, action, request.pageId)
      })
      .addCase(fetchRecentlyViewedItems.fulfilled, (list, action) => {
        const { itemIds, nextPageId } = action.payload
        if (isPreview(action.meta.arg.request)) list.rows = [...new Set([...itemIds, ...list.rows])]
        else pageArrived(list, action, { rows: itemIds, nextKey: nextPageId })
      })
      .addCase(fetchRecentlyViewedItems.rejected, pageFailed)
  },
})
