import { getSalesTax } from '@/core/api/endpoints/salesTax'
import { openPaymentService } from '@/core/payment/paymentServices'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { OperationContext } from '@/core/store/types'
import { ApplePay } from '@/platform/applePay'
import { api } from '@/schema/api'
import { isLocalCheckout } from '../checkoutArgs'
import { applepay_view } from '../events/checkoutEvents'
import { makePaymentSummary, makeSelectPaymentSummary, type PaymentSummary } from '../paymentSummary'
import { collectCheckoutDeviceData, invalidRequest, sendCheckout } from './executeOperations'
import { selectCheckoutExecuteRequestProxy } from './executeRequests'
import type { CheckoutParams } from './openOperations'
import { makeSalesTaxRequest } from './openRequests'

type ApplePayCheckout = CheckoutParams & { invalidAddressMessage: string }
type Transaction = ApplePayCheckout & { request: api.TransactionRequest; paymentSummary: PaymentSummary }

const { ADDRESS_MODE_PASS_FULL_ADDRESS: addressMode } = api.SalesTaxRequest.AddressMode

/** What the purchase costs when it is delivered to this address, which decides the tax. */
async function termsAt(
  deliverAddress: api.DeliverAddress,
  { id, params, request: { item, itemDetail, coupon }, paymentSummary }: Transaction,
  { dispatch, getState }: OperationContext,
) {
  const itemId = item?.id ?? ''
  const quote = makeSalesTaxRequest(
    getState(),
    { id, itemId, type: 'buy-now', isLocalCheckout: isLocalCheckout(params) },
    itemDetail ?? new api.ItemDetail(),
    coupon ? [coupon] : [],
  )
  const request = new api.SalesTaxRequest({ ...quote, addressMode, deliverAddress })
  const salesTax = (await dispatch(getSalesTax({ request })).unwrap()).salesTaxes[itemId]
  const summary = makePaymentSummary({ ...paymentSummary, salesTax: salesTax?.amount ?? 0 })
  const { consumeCredit, consumeBalance, amount: paymentAmount } = summary
  return { salesTax, consumeCredit, consumeBalance, paymentAmount }
}

const executeApplePayTransaction = createAsyncThunk(
  'checkout/executeApplePayTransaction',
  async (transaction: Transaction, context) => {
    const { id, params, request, invalidAddressMessage } = transaction
    context.dispatch(applepay_view.trackThunk({ id }))
    let terms: Partial<api.TransactionRequest> = {}
    const payment = ApplePay.requestPayment(request.deliverAddress ?? undefined, async (chosen) => {
      const priced = await termsAt(new api.DeliverAddress(chosen), transaction, context)
      terms = priced
      return priced.paymentAmount
    })
    const { nonce, address } = await openPaymentService(payment)
    if (![address.address1, address.city, address.prefecture, address.zipCode1].every((part) => part?.trim()))
      throw new Error(invalidAddressMessage)

    const deliverAddress = new api.DeliverAddress(address)
    const paid = new api.TransactionRequest({ ...request, ...terms, deliverAddress, braintreeNonce: nonce })
    return context.dispatch(sendCheckout({ id, params, request: paid }))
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
