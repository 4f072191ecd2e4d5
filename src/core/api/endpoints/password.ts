import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const resetPassword = endpoint({
  type: 'api/password/resetPassword',
  request: ({ data }: { data: api.PasswordResetRequest }) => post('/v1/password/reset', data),
  response: () => api.PasswordResetResponse,
})

export const resetUpdatePassword = endpoint({
  type: 'api/password/resetUpdatePassword',
  request: ({ data }: { data: api.PasswordResetUpdateRequest }) => post('/v1/password/reset/update', data),
  response: () => api.Empty,
})
