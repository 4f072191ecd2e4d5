/*
 * Reads, opens and changes the cart. All four calls share one queue, so a read dispatched after an
 * add waits for its turn behind it. A new call whose answer carries the cart has to name that
 * queue too, or an older cart could arrive last.
 */
import { api } from '@/schema/api'
import { del, endpoint, get, post, query } from '../endpoint'

// Each answer is the whole cart, so they must arrive in the order of the calls.
const queue = () => 'cart'

export const getCartEntries = endpoint({
  type: '/api/cart/getCartEntries',
  request: () => get('/v1/cart/entries'),
  response: () => api.GetCartEntriesResponse,
  queue,
})

export const openCart = endpoint({
  type: '/api/cart/openCart',
  request: () => query('/v1/cart/open', new api.CartOpenRequest({ isServerSideCart: true })),
  response: () => api.CartOpenResponse,
  queue,
})

export const addToCart = endpoint({
  type: '/api/cart/addToCart',
  request: ({ data }: { data: api.PostCartEntriesRequest }) => post('/v1/cart/entries', data),
  response: () => api.PostCartEntriesResponse,
  queue,
})

export const removeFromCart = endpoint({
  type: '/api/cart/removeFromCart',
  // The entries to remove travel in the body of the DELETE, not in its path.
  request: ({ data }: { data: api.DeleteCartEntriesRequest }) => del('/v1/cart/entries', data),
  response: () => api.DeleteCartEntriesResponse,
  queue,
})
