import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get, post, query } from '../endpoint'

/** An answer to an offer counts only for the price that the user saw. */
type OfferAnswer = { offerId: string; seenPrice: number }

const shown = ({ seenPrice }: OfferAnswer) => ({ price: seenPrice })

export const validateOfferPrice = endpoint({
  type: 'api/offer/validateOfferPrice',
  request: ({ request }: { request: api.ValidateOfferPriceRequest }) => query('/v1/offer/validate', request),
  response: () => api.ValidateOfferPriceResponse,
})

export const createOffer = endpoint({
  type: 'api/offer/createOffer',
  request: ({ request }: { request: api.CreateOfferRequest }) => post('/v1/offer', request),
  response: () => api.CreateOfferResponse,
})

export const createSellerOffer = endpoint({
  type: 'api/offer/createSellerOffer',
  request: ({ request }: { request: api.CreateSellerOfferRequest }) => post('/v1/offer/seller', request),
  response: () => api.Empty,
})

export const createCounterOffer = endpoint({
  type: 'api/offer/createCounterOffer',
  request: ({ offerId, request }: OfferAnswer & { itemId: string; request: api.CounterOfferRequest }) =>
    post(apiPath`/v1/offer/${offerId}/counter`, request),
  shown,
  response: () => api.Empty,
})

export const acceptOfferAsSeller = endpoint({
  type: 'api/offer/acceptOfferAsSeller',
  request: ({ offerId }: OfferAnswer & { itemId: string }) => post(apiPath`/v1/offer/${offerId}/accept`),
  shown,
  response: () => api.Empty,
})

export const buyerAcceptOffer = endpoint({
  type: 'api/offer/buyerAcceptOffer',
  request: ({ request }: { request: api.BuyerAcceptRequest }) => post('/v1/offer/buyer_accept', request),
  response: () => api.TransactionResponse,
})

export const declineOffer = endpoint({
  type: 'api/offer/declineOffer',
  request: ({ offerId }: OfferAnswer) => post(apiPath`/v1/offer/${offerId}/decline`),
  shown,
  response: () => api.Empty,
})

export const validateItemOfferabilityToLikers = endpoint({
  type: 'api/offer/validateItemOfferabilityToLikers',
  request: ({ itemId }: { itemId: string }) => get(apiPath`/v1/offer/likers/${itemId}/check`),
  response: () => api.Empty,
})

export const validateOfferToLikersPrice = endpoint({
  type: 'api/offer/validateOfferToLikersPrice',
  request: ({ request }: { request: api.ValidateOfferToLikerPriceRequest }) =>
    query('/v1/offer/likers/limits', request),
  response: () => api.ValidateOfferToLikerPriceResponse,
})

export const validateOfferAgainstW9Requirements = endpoint({
  type: 'api/offer/validateOfferAgainstW9Requirements',
  request: ({ itemId, price }: { itemId: string; price: number }) =>
    get(apiPath`/v1/offer/likers/${itemId}/w9`, { price }),
  response: () => api.Empty,
})

export const createOfferToLikers = endpoint({
  type: 'api/offer/createOfferToLikers',
  request: ({ request }: { request: api.CreateOfferToLikersRequest }) => post('/v1/offer/likers', request),
  response: () => api.CreateOfferToLikersResponse,
})
