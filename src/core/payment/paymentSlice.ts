import { createSlice, isAnyOf, isFulfilled, isPending, isRejected } from '@reduxjs/toolkit'
import { getBraintreeToken } from '@/core/api/endpoints/braintree'
import { getCheckoutOpen } from '@/core/api/endpoints/checkout'
import { getOrder } from '@/core/api/endpoints/order'
import {
  addBraintreePayPal,
  addBraintreeVenmo,
  deletePaymentMethod,
  getPaymentMethods,
  setDefaultPaymentMethod,
} from '@/core/api/endpoints/payment'
import { fetchMyProfile } from '@/core/api/endpoints/profile'
import { getUserSelf } from '@/core/api/endpoints/user'
import { emptyLoadable, type Loadable, loadArrived, loadFailed, loadRequested } from '@/core/store/loadable'
import type { ApplePayAvailability } from '@/platform/applePay'
import type { api } from '@/schema/api'
import { checkApplePayAvailability } from './applePayOperations'

type PaymentState = {
  /** How the last load of the methods went. They themselves are entities. */
  list: Loadable<true>
  /** One flag for all changes of the payment methods: the first to end clears it. */
  isLoading: boolean
  balance?: api.Balance
  credit?: api.Credit
  applePayAvailability?: ApplePayAvailability
}

const initialState: PaymentState = { list: emptyLoadable(), isLoading: false }

const busyOperations = [
  getBraintreeToken,
  addBraintreePayPal,
  addBraintreeVenmo,
  deletePaymentMethod,
  setDefaultPaymentMethod,
] as const

export const paymentSlice = createSlice({
  name: 'payment',
  initialState,
  reducers: {},
  extraReducers(builder) {
    builder
      .addCase(getPaymentMethods.pending, ({ list }, action) => loadRequested(list, action))
      .addCase(getPaymentMethods.fulfilled, ({ list }, action) => void loadArrived(list, action, true))
      .addCase(getPaymentMethods.rejected, ({ list }, action) => loadFailed(list, action))
      .addCase(getCheckoutOpen.fulfilled, (state, { payload }) => {
        state.balance = Object.values(payload.dataSet?.balances ?? {})[0] ?? undefined
        state.credit = payload.credit ?? undefined
      })
      .addCase(getOrder.fulfilled, (state, { payload }) => {
        state.balance = payload.balance ?? undefined
        state.credit = payload.credit ?? undefined
      })
      .addCase(getUserSelf.fulfilled, (state, { payload }) => {
        state.balance = payload.self?.currentBalance ?? undefined
      })
      .addCase(fetchMyProfile.fulfilled, (state, { payload }) => {
        state.balance = payload.currentBalance ?? undefined
      })
      .addCase(checkApplePayAvailability.fulfilled, (state, { payload }) => {
        state.applePayAvailability = payload
      })
      .addMatcher(isPending(...busyOperations), (state) => {
        state.isLoading = true
      })
      .addMatcher(isAnyOf(isFulfilled(...busyOperations), isRejected(...busyOperations)), (state) => {
        state.isLoading = false
      })
  },
})
