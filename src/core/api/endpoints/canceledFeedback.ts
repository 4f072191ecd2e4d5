/*
 * Opens the feedback on a cancellation and submits what the buyer answers. Opening only asks and
 * may be repeated; submitting is a write that isn't marked repeatable.
 */
import { api } from '@/schema/api'
import { endpoint, post, query } from '../endpoint'

export const openCancelFeedback = endpoint({
  type: 'api/canceledFeedback/openCancelFeedback',
  request: ({ data }: { data: api.PostCancelFeedbackOpenRequest }) => query('/v1/canceled_feedback/open', data),
  response: () => api.PostCancelFeedbackOpenResponse,
})

export const submitBuyerCancelFeedback = endpoint({
  type: 'api/canceledFeedback/submitBuyerCancelFeedback',
  request: ({ data }: { data: api.BuyerCancelFeedbackRequest }) => post('/v1/canceled_feedback/feedback', data),
  response: () => api.Empty,
})
