import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { ApplePay } from '@/platform/applePay'
import { api } from '@/schema/api'
import { applepay_view } from '../events/checkoutEvents'
import { makeSelectPaymentSummary, type PaymentSummary } from '../paymentSummary'
import { collectCheckoutDeviceData, invalidRequest, sendCheckout } from './executeOperations'
import { selectCheckoutExecuteRequestProxy } from './executeRequests'
import type { CheckoutParams } from './openOperations'

type ApplePayCheckout = CheckoutParams & { invalidAddressMessage: string }
type Transaction = ApplePayCheckout & { request: api.TransactionRequest; paymentSummary: PaymentSummary }

export const executeApplePayTransaction = createAsyncThunk(
  'checkout/executeApplePayTransaction',
  async ({ id, params, request, paymentSummary, invalidAddressMessage }: Transaction, { dispatch }) => {
    dispatch(applepay_view.trackThunk({ id }))
    const proposed = request.deliverAddress ?? undefined
    const { nonce, address } = await ApplePay.requestPayment(paymentSummary.amount, proposed)
    if (![address.address1, address.city, address.prefecture, address.zipCode1].every((part) => part?.trim()))
      throw new Error(invalidAddressMessage)

    const deliverAddress = new api.DeliverAddress(address)
    const paid = new api.TransactionRequest({ ...request, deliverAddress, braintreeNonce: nonce })
    return dispatch(sendCheckout({ id, params, request: paid }))
  },
)

export const executeApplePayCheckout = createAsyncThunk(
  'checkout/executeApplePayCheckout',
  async (checkout: ApplePayCheckout, { dispatch, getState }) => {
    const props = { id: checkout.id, checkoutArgs: checkout.params }
    const { braintreeDeviceData } = await dispatch(collectCheckoutDeviceData({ id: checkout.id })).unwrap()
    const request = selectCheckoutExecuteRequestProxy(getState(), props, { braintreeDeviceData })
    const paymentSummary = makeSelectPaymentSummary()(getState(), props)
    const isApplePay =
      request instanceof api.TransactionRequest && request.paymentMethod?.type === api.PaymentMethod.Method.APPLE_PAY
    if (!isApplePay || !paymentSummary) throw invalidRequest()
    await dispatch(executeApplePayTransaction({ ...checkout, request, paymentSummary })).unwrap()
  },
)
