import { api } from '@/schema/api'
import { endpoint, query } from '../endpoint'

export const getMyLikes = endpoint({
  type: 'api/likes/getMyLikes',
  request: ({ data }: { data: api.MyLikesRequest; instanceId?: string }) => query('/v1/likes/history', data),
  response: () => api.MyLikesResponse,
})
