import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get, post } from '../endpoint'

export const relatedHashtags = endpoint({
  type: 'api/getRelatedHashtags',
  request: ({ request }: { request: api.GetRelatedHashtagsRequest }) => post('/v1/hashtag/get_related', request),
  response: () => api.GetRelatedHashtagsResponse,
})

export const getHashtagSummary = endpoint({
  type: 'api/hashtag/getHashtagSummary',
  request: ({ hashtag }: { hashtag: string }) => get(apiPath`/v1/hashtag/${hashtag}/summary`),
  response: () => api.GetHashtagSummaryResponse,
})

export const followHashtag = endpoint({
  type: 'api/hashtag/follow',
  request: ({ hashtag }: { hashtag: string }) => post(apiPath`/v1/hashtag/${hashtag}/follow`),
  response: () => api.Empty,
})

export const unFollowHashtag = endpoint({
  type: 'api/hashtag/unfollow',
  request: ({ hashtag }: { hashtag: string }) => post(apiPath`/v1/hashtag/${hashtag}/unfollow`),
  response: () => api.Empty,
})
