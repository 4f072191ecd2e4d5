import { createSlice } from '@reduxjs/toolkit'
import { getUserFollowings } from '@/core/api/endpoints/user'
import { emptyPagedList, type PagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import type { api } from '@/schema/api'

export type Followings = PagedList<api.GetFollowingsResponse.FollowingEntry>

/** By the id of the user who follows. */
const initialState: { followings: Record<string, Followings> } = { followings: {} }

export const followSlice = createSlice({
  name: 'follow',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getUserFollowings.pending, ({ followings }, action) => {
        const { userId, request } = action.meta.arg
        const list = followings[userId] ?? emptyPagedList()
        pageRequested(list, action, request.pageToken)
        followings[userId] = list
      })
      .addCase(getUserFollowings.fulfilled, ({ followings }, action) => {
        const list = followings[action.meta.arg.userId]
        const { followings: rows, nextPageToken: nextKey } = action.payload
        if (list) pageArrived(list, action, { rows, nextKey }, ({ userId }) => userId)
      })
      .addCase(getUserFollowings.rejected, ({ followings }, action) => {
        const list = followings[action.meta.arg.userId]
        if (list) pageFailed(list, action)
      })
  },
})
