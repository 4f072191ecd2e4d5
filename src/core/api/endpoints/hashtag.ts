import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const relatedHashtags = endpoint({
  type: 'api/getRelatedHashtags',
  request: ({ request }: { request: api.GetRelatedHashtagsRequest }) => post('/v1/hashtag/get_related', request),
  response: () => api.GetRelatedHashtagsResponse,
})
