import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const registerPushToken = endpoint({
  type: 'api/push/registerPushToken',
  request: ({ data }: { data: api.PushTokenRequest }) => post('/v1/push/token', data),
  response: () => api.PushTokenResponse,
})
