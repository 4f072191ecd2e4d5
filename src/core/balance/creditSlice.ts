import { createSlice } from '@reduxjs/toolkit'
import { getCurrentCredit } from '@/core/api/endpoints/credit'
import { emptyLoadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'

export const creditSlice = createSlice({
  name: 'credit',
  initialState: { credit: emptyLoadable<api.GetCreditResponse>() },
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getCurrentCredit.pending, (state, action) => loadRequested(state.credit, action))
      .addCase(getCurrentCredit.fulfilled, (state, action) => void loadArrived(state.credit, action, action.payload))
      .addCase(getCurrentCredit.rejected, (state, action) => loadFailed(state.credit, action))
  },
})

export const selectCredit = (state: AppState) => state.credit.credit
