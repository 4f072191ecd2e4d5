import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const getMyLikes = endpoint({
  type: 'api/likes/getMyLikes',
  request: ({ data }: { data: api.MyLikesRequest; instanceId?: string }) => post('/v1/likes/history', data),
  response: () => api.MyLikesResponse,
})
