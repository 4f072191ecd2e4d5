import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get, post } from '../endpoint'

export const getReviewFeedbackOptions = endpoint({
  type: 'api/review/getReviewFeedbackOptions',
  request: (itemId: string) => get(apiPath`/v1/review/options/${itemId}`),
  response: () => api.GetReviewFeedbackOptionsResponse,
})

export const postReview = endpoint({
  type: 'api/review/postReview',
  request: ({ itemId, data }: { itemId: string; data: api.PostReviewRequest }) =>
    post(apiPath`/v1/review/${itemId}`, data),
  response: () => api.Empty,
})
