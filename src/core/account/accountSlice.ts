import { createSlice, isAnyOf, isFulfilled, isPending, isRejected } from '@reduxjs/toolkit'
import { deleteAccount, getAccountDeletability } from '@/core/api/endpoints/me'
import { checkPasswordStrength, getUserSelf, updateUserIdentity } from '@/core/api/endpoints/user'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import type { api } from '@/schema/api'

type AccountState = {
  isLoading: boolean
  isDeleting: boolean
  accountDeletability?: api.AccountDeletabilityResponse
  passwordStrength?: api.PasswordStrength
  /** The records themselves stand among the entities. */
  ownRecords: Loadable<true>
}

const initialState: AccountState = { isLoading: false, isDeleting: false, ownRecords: emptyLoadable() }

export const accountSlice = createSlice({
  name: 'account',
  initialState,
  reducers: {},
  extraReducers(builder) {
    const loads = [updateUserIdentity, getAccountDeletability] as const
    builder
      .addCase(getUserSelf.pending, (state, action) => loadRequested(state.ownRecords, action))
      .addCase(getUserSelf.fulfilled, (state, action) => void loadArrived(state.ownRecords, action, true))
      .addCase(getUserSelf.rejected, (state, action) => loadFailed(state.ownRecords, action))
      .addCase(getAccountDeletability.fulfilled, (state, { payload }) => {
        state.accountDeletability = payload
      })
      .addCase(checkPasswordStrength.fulfilled, (state, { payload }) => {
        state.passwordStrength = payload.strength ?? undefined
      })
      .addMatcher(isAnyOf(deleteAccount.pending, deleteAccount.settled), (state, action) => {
        state.isDeleting = isPending(action)
      })
      .addMatcher(isAnyOf(isPending(...loads), isFulfilled(...loads), isRejected(...loads)), (state, action) => {
        state.isLoading = isPending(action)
      })
  },
})
