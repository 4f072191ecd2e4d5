import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const fetchRecentlyViewedItems = endpoint({
  type: '/api/history/fetchRecentlyViewedItems',
  request: ({ request }: { request: api.RecentlyViewedRequest }) => post('/v1/recently_viewed/items', request),
  response: () => api.RecentlyViewedResponse,
})
