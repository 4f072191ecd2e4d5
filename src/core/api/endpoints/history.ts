/*
 * Asks for the recently viewed items, with a POST that changes nothing and may be repeated.
 */
import { api } from '@/schema/api'
import { endpoint, query } from '../endpoint'

export const fetchRecentlyViewedItems = endpoint({
  type: '/api/history/fetchRecentlyViewedItems',
  request: ({ request }: { request: api.RecentlyViewedRequest }) => query('/v1/recently_viewed/items', request),
  response: () => api.RecentlyViewedResponse,
})
