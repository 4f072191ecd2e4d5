/*
 * Declares the call that posts tracking data; its answer carries nothing.
 */
import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const track = endpoint({
  type: 'api/track/track',
  request: ({ data }: { data: api.TrackRequest }) => post('/v1/track', data),
  response: () => api.Empty,
})
