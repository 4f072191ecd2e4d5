import { api } from '@/schema/api'
import { endpoint, get, post } from '../endpoint'

export const getInstantPayCards = endpoint({
  type: 'api/instantPay/getInstantPayCards',
  request: () => get('/v1/instant_pay/cards'),
  response: () => api.InstantPayCardResponse,
})

export const addInstantPayCard = endpoint({
  type: 'api/instantPay/addInstantPayCard',
  request: (message: api.InstantPayCardAddRequest) => post('/v1/instant_pay/cards', message),
  response: () => api.InstantPayCardResponse,
})

export const setDefaultInstantPayCard = endpoint({
  type: 'api/instantPay/setDefaultInstantPayCard',
  request: (message: api.InstantPayCardSetDefaultRequest) => post('/v1/instant_pay/cards/default', message),
  response: () => api.InstantPayCardResponse,
})

export const deleteInstantPayCard = endpoint({
  type: 'api/instantPay/deleteInstantPayCard',
  request: (message: api.InstantPayCardDeleteRequest) => post('/v1/instant_pay/cards/delete', message),
  response: () => api.InstantPayCardResponse,
})

export const requestInstantPayTransfer = endpoint({
  type: 'api/instantPay/requestInstantPayTransfer',
  // The request names no card, so the one on the screen must still be the default.
  request: ({ data }: { data: api.PostInstantPayTransferRequest; cardId?: string }) =>
    post('/v1/instant_pay/transfer', data),
  shown: ({ cardId }) => (cardId ? { id: cardId } : undefined),
  response: () => api.Empty,
})

export const getInstantPayFee = endpoint({
  type: 'api/instantPay/getInstantPayFee',
  request: () => get('/v1/instant_pay/fee'),
  response: () => api.InstantPayFeeResponse,
})
