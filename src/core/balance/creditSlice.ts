import { createSlice } from '@reduxjs/toolkit'
import { getCreditHistory, getCurrentCredit } from '@/core/api/endpoints/credit'
import { emptyLoadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import { emptyPagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'

export const creditSlice = createSlice({
  name: 'credit',
  initialState: {
    credit: emptyLoadable<api.GetCreditResponse>(),
    creditHistories: emptyPagedList<api.CreditHistory>(),
  },
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getCurrentCredit.pending, (state, action) => loadRequested(state.credit, action))
      .addCase(getCurrentCredit.fulfilled, (state, action) => void loadArrived(state.credit, action, action.payload))
      .addCase(getCurrentCredit.rejected, (state, action) => loadFailed(state.credit, action))
      .addCase(getCreditHistory.pending, (state, action) => pageRequested(state.creditHistories, action))
      .addCase(getCreditHistory.fulfilled, (state, action) => {
        pageArrived(state.creditHistories, action, { rows: action.payload.creditHistories })
      })
      .addCase(getCreditHistory.rejected, (state, action) => pageFailed(state.creditHistories, action))
  },
})

export const selectCredit = (state: AppState) => state.credit.credit
export const selectCreditHistories = (state: AppState) => state.credit.creditHistories
