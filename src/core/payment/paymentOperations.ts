import { getBraintreeToken } from '@/core/api/endpoints/braintree'
import { addInstantPayCard } from '@/core/api/endpoints/instantPay'
import { addBraintreePayPal, addBraintreeVenmo, addCard, setDefaultPaymentMethod } from '@/core/api/endpoints/payment'
import { formatName } from '@/core/format/contact'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { AppDispatch, AppState } from '@/core/store/types'
import { encrypt } from '@/platform/adyen'
import { Braintree, type Card } from '@/platform/braintree'
import { buildSettings } from '@/platform/buildSettings'
import { getKountSessionId } from '@/platform/kount'
import { api } from '@/schema/api'
import { illegalState, throwError } from '@/util/illegalState'
import { Logger } from '@/util/logger'
import { withTimeout } from '@/util/withTimeout'
import type { AddCardType } from './paymentContexts'
import { filterValidPaymentMethods } from './paymentMethods'
import { askPaymentService, openPaymentService, UNSEEN_WORK_LIMIT_MS } from './paymentServices'

type Store = { dispatch: AppDispatch; getState: () => AppState }
type NewCard = Card & { addressId: number }
type Authorization = { nonce: string; braintreeDeviceData: string }

/** Every step that talks to the processor gets a token of its own. */
export const fetchClientToken = async (dispatch: AppDispatch) => (await dispatch(getBraintreeToken()).unwrap()).token

/** A purchase goes on without the fraud check, with an empty id. */
export const tryKountSessionId = () =>
  withTimeout(getKountSessionId(), UNSEEN_WORK_LIMIT_MS).catch((error: Error) => {
    Logger.warn(`Failed to get kountSessionId before checkout - ${error.message}`)
    return ''
  })

async function getAddCardParameters({ addressId, ...card }: NewCard, { dispatch, getState }: Store) {
  const address = getState().entity.deliverAddresses[addressId] ?? throwError(illegalState('paymentOperations.ts'))
  const token = await fetchClientToken(dispatch)
  const { number, cvv: cvc, expiration } = card
  const cardData = {
    holderName: formatName(address),
    number,
    cvc,
    expiryMonth: expiration.month,
    expiryYear: expiration.year,
  }

  const [braintreeDeviceData, { nonce }, encryptedCardData, kountSessionId] = await Promise.all([
    askPaymentService(Braintree.collectDeviceData(token)),
    askPaymentService(Braintree.tokenizeCard(card, token)),
    askPaymentService(encrypt(cardData, buildSettings.ADYEN_CSE_PUBLIC_KEY)),
    tryKountSessionId(),
  ])
  return { encryptedCardData, braintreeDeviceData, braintreeNonce: nonce, kountSessionId }
}

export const addPaymentCard = createAsyncThunk(
  'payment/addPaymentCard',
  async ({ type, ...card }: NewCard & { type: AddCardType }, store) => {
    const fields = { ...(await getAddCardParameters(card, store)), addressId: card.addressId }
    if (type === 'instantPay')
      await store.dispatch(addInstantPayCard(new api.InstantPayCardAddRequest(fields))).unwrap()
    else await store.dispatch(addCard({ data: new api.PaymentMethodAddCardRequest(fields) })).unwrap()
  },
)

async function authorize(
  dispatch: AppDispatch,
  startFlow: typeof Braintree.startPayPalVaultFlow,
): Promise<Authorization> {
  const token = await fetchClientToken(dispatch)
  const { nonce } = await openPaymentService(startFlow(token))
  return { nonce, braintreeDeviceData: await askPaymentService(Braintree.collectDeviceData(token)) }
}

export const addPayPal = createAsyncThunk('payment/addPayPal', async (_, { dispatch }) => {
  const authorization = await authorize(dispatch, Braintree.startPayPalVaultFlow)
  return dispatch(addBraintreePayPal({ data: new api.PaymentMethodAddBraintreePaypalRequest(authorization) }))
})

export const getAddVenmoParameters = createAsyncThunk('payment/getAddVenmoParameters', (_, { dispatch, getState }) =>
  authorize(dispatch, (token) => Braintree.startVenmoFlow(token, { skipApp: getState().debug.skipVenmoAppEnabled })),
)

export const addVenmo = createAsyncThunk('payment/addVenmo', (authorization: Authorization, { dispatch }) =>
  dispatch(addBraintreeVenmo({ data: new api.PaymentMethodAddVenmoRequest(authorization) })),
)

export const setDefaultEmulatedQuadpay = createAsyncThunk('payment/setDefaultEmulatedQuadpay', (_, store) => {
  const methods = filterValidPaymentMethods(store.getState().entity.paymentMethods)
  const zip = methods.find(({ type }) => type === api.PaymentMethod.Method.QUADPAY)
  return store.dispatch(setDefaultPaymentMethod(zip ?? throwError(illegalState('paymentOperations.ts'))))
})
