/*
 * Keeps the to-do counts and the first selling tab, both taken from server answers; with no
 * reducers of its own, the slice changes only when one of the two thunks below is fulfilled.
 */
import { createSlice } from '@reduxjs/toolkit'
import { fetchMyProfile } from '@/core/api/endpoints/profile'
import { getTodoCount } from '@/core/api/endpoints/todo'
import type { api } from '@/schema/api'
import { SELLING_TAB_IN_PROGRESS, SELLING_TAB_LISTINGS, type SellingTabName } from '@/screen/transactions/routes'

type MyProfileState = { todoActionCounts?: api.TodoActionCounts; initialSellingTab: SellingTabName }

const initialState: MyProfileState = { initialSellingTab: SELLING_TAB_LISTINGS }

export const myProfileSlice = createSlice({
  name: 'myProfile',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(fetchMyProfile.fulfilled, (state, { payload }) => {
        // `?? undefined` turns null into undefined, which the optional state field allows.
        state.todoActionCounts = payload.todoActionCounts ?? undefined
        state.initialSellingTab = payload.hasInProgressSales ? SELLING_TAB_IN_PROGRESS : SELLING_TAB_LISTINGS
      })
      .addCase(getTodoCount.fulfilled, (state, { payload }) => {
        // Replaces the counts and leaves the selling tab as the last profile answer set it.
        state.todoActionCounts = payload.countsByAction ?? undefined
      })
  },
})
