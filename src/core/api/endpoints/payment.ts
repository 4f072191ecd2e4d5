import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { del, endpoint, get, isAuthenticated, post, put } from '../endpoint'

type MethodKey = Pick<api.PaymentMethod, 'method' | 'cardSequenceNo'>

export const getPaymentMethods = endpoint({
  type: 'api/payment/getPaymentMethods',
  request: () => get('/v1/payment/methods'),
  response: () => api.PaymentMethodResponse,
  condition: isAuthenticated,
})

export const addCard = endpoint({
  type: 'api/payment/addCard',
  request: ({ data }: { data: api.PaymentMethodAddCardRequest }) => post('/v1/payment/methods/card', data),
  response: () => api.PaymentMethodResponse,
})

export const addBraintreePayPal = endpoint({
  type: 'api/payment/addBraintreePayPal',
  request: ({ data }: { data: api.PaymentMethodAddBraintreePaypalRequest }) =>
    post('/v1/payment/methods/braintree_paypal', data),
  response: () => api.PaymentMethodResponse,
})

export const addBraintreeVenmo = endpoint({
  type: 'api/payment/addBraintreeVenmo',
  request: ({ data }: { data: api.PaymentMethodAddVenmoRequest }) => post('/v1/payment/methods/venmo', data),
  response: () => api.PaymentMethodResponse,
})

export const setQuadpayAsDefaultPaymentMethod = endpoint({
  type: 'api/payment/setQuadpayAsDefaultPaymentMethod',
  request: (message: api.PaymentMethodAddQuadpayRequest) => post('/v1/payment/methods/quadpay', message),
  response: () => api.PaymentMethodResponse,
})

export const setDefaultPaymentMethod = endpoint({
  type: 'api/payment/setDefaultPaymentMethod',
  request: ({ method, cardSequenceNo }: MethodKey) =>
    put(apiPath`/v1/payment/methods/${method}/${cardSequenceNo}/default`),
  response: () => api.PaymentMethodResponse,
})

export const deletePaymentMethod = endpoint({
  type: 'api/payment/deletePaymentMethod',
  request: ({ method, cardSequenceNo }: MethodKey) => del(apiPath`/v1/payment/methods/${method}/${cardSequenceNo}`),
  response: () => api.PaymentMethodResponse,
})

export const startCardVerification = endpoint({
  type: 'api/payment/startVerifyPaymentMethod',
  request: ({ cardSequenceNo }: { cardSequenceNo: string }) =>
    post(apiPath`/v1/payment/methods/card/${cardSequenceNo}/verification`),
  response: () => api.PaymentMethodResponse,
})

export const updateCardVerification = endpoint({
  type: 'api/payment/updateVerifyPaymentMethod',
  request: ({ cardSequenceNo, data }: { cardSequenceNo: string; data: api.UpdateCardVerificationRequest }) =>
    put(apiPath`/v1/payment/methods/card/${cardSequenceNo}/verification`, data),
  response: () => api.PaymentMethodResponse,
})
