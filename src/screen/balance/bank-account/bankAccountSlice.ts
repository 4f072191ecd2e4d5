import { createSlice } from '@reduxjs/toolkit'
import { addBankAccount, deleteBankAccount, getBankAccount } from '@/core/api/endpoints/bankAccount'
import { emptyLoadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import type { AppState } from '@/core/store/types'
import type { api } from '@/schema/api'

export const bankAccountSlice = createSlice({
  name: 'bankAccount',
  /** Null: the user has none. */
  initialState: { account: emptyLoadable<api.BankAccount | null>() },
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getBankAccount.pending, (state, action) => loadRequested(state.account, action))
      .addCase(getBankAccount.fulfilled, (state, action) => {
        loadArrived(state.account, action, action.payload.bankAccount ?? null)
      })
      .addCase(getBankAccount.rejected, (state, action) => loadFailed(state.account, action))
      // Replaced as a whole, so that a load from before the change no longer counts.
      .addCase(addBankAccount.fulfilled, (state, { payload }) => {
        if (payload.bankAccount) state.account = { status: 'loaded', data: payload.bankAccount }
      })
      .addCase(deleteBankAccount.fulfilled, (state) => {
        state.account = { status: 'loaded', data: null }
      })
  },
})

export const selectBankAccount = (state: AppState) => state.bankAccount.account
