/*
 * Reads one featured page by its id, which `apiPath` puts into the path in encoded form.
 */
import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get } from '../endpoint'

export const getFeaturedPage = endpoint({
  type: '/api/featured_page/getFeaturedPage',
  request: ({ id }: { id: string }) => get(apiPath`/v1/featured_page/${id}`),
  response: () => api.FeaturedPageResponse,
})
