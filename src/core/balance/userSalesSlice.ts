import { createSlice } from '@reduxjs/toolkit'
import { getUserSales } from '@/core/api/endpoints/sales'
import {
  restoreRemainingBalanceBannerLastDismissed,
  updateRemainingBalanceBannerLastDismissed,
} from '@/core/preferences/viewedPreferences'
import type { api } from '@/schema/api'
import { parseStoredDate } from '@/util/storedDate'

type UserSalesState = { userSalesSummary?: api.GetUserSalesResponse; remainingBalanceBannerLastDismissed?: Date }

const initialState: UserSalesState = {}

export const userSalesSlice = createSlice({
  name: 'userSales',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getUserSales.fulfilled, (state, { payload }) => {
        state.userSalesSummary = payload
      })
      .addCase(restoreRemainingBalanceBannerLastDismissed.fulfilled, (state, { payload }) => {
        state.remainingBalanceBannerLastDismissed = parseStoredDate(payload)
      })
      .addCase(updateRemainingBalanceBannerLastDismissed.fulfilled, (state, { payload }) => {
        state.remainingBalanceBannerLastDismissed = payload
      })
  },
})
