import { createSlice } from '@reduxjs/toolkit'
import { getUserSales, getUserSalesHistory } from '@/core/api/endpoints/sales'
import {
  restoreRemainingBalanceBannerLastDismissed,
  updateRemainingBalanceBannerLastDismissed,
} from '@/core/preferences/viewedPreferences'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import { emptyPagedList, type PagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'
import { parseStoredDate } from '@/util/storedDate'

type UserSalesState = {
  userSalesSummary: Loadable<api.GetUserSalesResponse>
  userSalesHistories: PagedList<api.SalesHistory>
  remainingBalanceBannerLastDismissed?: Date
}

const initialState: UserSalesState = { userSalesSummary: emptyLoadable(), userSalesHistories: emptyPagedList() }

export const userSalesSlice = createSlice({
  name: 'userSales',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getUserSales.pending, (state, action) => loadRequested(state.userSalesSummary, action))
      .addCase(getUserSales.fulfilled, (state, action) => {
        loadArrived(state.userSalesSummary, action, action.payload)
      })
      .addCase(getUserSales.rejected, (state, action) => loadFailed(state.userSalesSummary, action))
      .addCase(getUserSalesHistory.pending, (state, action) => pageRequested(state.userSalesHistories, action))
      .addCase(getUserSalesHistory.fulfilled, (state, action) => {
        pageArrived(state.userSalesHistories, action, { rows: action.payload.histories })
      })
      .addCase(getUserSalesHistory.rejected, (state, action) => pageFailed(state.userSalesHistories, action))
      .addCase(restoreRemainingBalanceBannerLastDismissed.fulfilled, (state, { payload }) => {
        state.remainingBalanceBannerLastDismissed = parseStoredDate(payload)
      })
      .addCase(updateRemainingBalanceBannerLastDismissed.fulfilled, (state, { payload }) => {
        state.remainingBalanceBannerLastDismissed = payload
      })
  },
})

export const selectSalesSummary = (state: AppState) => state.userSales.userSalesSummary
export const selectSalesHistories = (state: AppState) => state.userSales.userSalesHistories
