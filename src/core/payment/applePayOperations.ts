/*
 * Asks the platform whether Apple Pay is available, and asks again after the setup, which may have
 * changed the answer.
 */
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { ApplePay } from '@/platform/applePay'

export const checkApplePayAvailability = createAsyncThunk('payment/checkApplePayAvailability', () =>
  ApplePay.getAvailability(),
)

export const setupApplePay = createAsyncThunk('payment/setupApplePay', async (_, { dispatch }) => {
  await ApplePay.openSetup()
  await dispatch(checkApplePayAvailability())
})
