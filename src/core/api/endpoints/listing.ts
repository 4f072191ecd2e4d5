import { api } from '@/schema/api'
import { endpoint, get } from '../endpoint'

export const getListingOpen = endpoint({
  type: 'api/listing/getListingOpen',
  request: () => get('/v1/listing/open'),
  response: () => api.ListingOpenResponse,
})
