import { api } from '@/schema/api'
import { del, endpoint, get, post } from '../endpoint'

export const getCartEntries = endpoint({
  type: '/api/cart/getCartEntries',
  request: () => get('/v1/cart/entries'),
  response: () => api.GetCartEntriesResponse,
})

export const openCart = endpoint({
  type: '/api/cart/openCart',
  request: () => post('/v1/cart/open', new api.CartOpenRequest({ isServerSideCart: true })),
  response: () => api.CartOpenResponse,
})

export const addToCart = endpoint({
  type: '/api/cart/addToCart',
  request: ({ data }: { data: api.PostCartEntriesRequest }) => post('/v1/cart/entries', data),
  response: () => api.PostCartEntriesResponse,
})

export const removeFromCart = endpoint({
  type: '/api/cart/removeFromCart',
  request: ({ data }: { data: api.DeleteCartEntriesRequest }) => del('/v1/cart/entries', data),
  response: () => api.DeleteCartEntriesResponse,
})
