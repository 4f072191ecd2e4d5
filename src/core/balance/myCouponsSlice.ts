import { createSlice } from '@reduxjs/toolkit'
import { getMyCoupons } from '@/core/api/endpoints/coupon'
import { fetchMyProfile } from '@/core/api/endpoints/profile'
import { emptyPagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'

export const myCouponsSlice = createSlice({
  name: 'myCoupons',
  initialState: { coupons: emptyPagedList<api.Coupon>() },
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getMyCoupons.pending, (state, action) => pageRequested(state.coupons, action))
      .addCase(getMyCoupons.fulfilled, (state, action) => {
        pageArrived(state.coupons, action, { rows: action.payload.coupons })
      })
      .addCase(getMyCoupons.rejected, (state, action) => pageFailed(state.coupons, action))
      .addCase(fetchMyProfile.fulfilled, (state, { payload }) => {
        state.coupons.rows = payload.coupons
      })
  },
})

export const selectMyCoupons = (state: AppState) => state.myCoupons.coupons
