import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { useReducer } from 'react'
import { emptyPagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import type { api } from '@/schema/api'

type Meta = { requestId: string; aborted?: boolean }
type Answer = { meta: Meta; page: api.MyLikesResponse }

const initialState = emptyPagedList<string, number>()

/** Each liked-items tab holds a list of its own, outside the store. */
export const likedList = createSlice({
  name: 'likedList',
  initialState,
  reducers: {
    cleared: () => initialState,
    requested(list, { payload }: PayloadAction<{ meta: Meta; pageId?: number }>) {
      pageRequested(list, payload, payload.pageId)
    },
    arrived(list, { payload }: PayloadAction<Answer>) {
      const { itemIds, hasNext, nextPageId } = payload.page
      const nextKey = hasNext ? nextPageId : undefined
      // A first page that runs into the held list keeps the pages after it, and with them the scroll position.
      const seam = hasNext && list.status === 'refreshing' ? list.rows.indexOf(itemIds.at(-1) ?? '') : -1
      const joined = { rows: [...itemIds, ...list.rows.slice(seam + 1)], nextKey: list.nextKey }
      pageArrived(list, payload, seam < 0 ? { rows: itemIds, nextKey } : joined)
    },
    failed(list, { payload }: PayloadAction<{ meta: Meta }>) {
      pageFailed(list, payload)
    },
  },
})

export const useListStateReducer = () => useReducer(likedList.reducer, initialState)
