import { api } from '@/schema/api'
import { endpoint, get, post } from '../endpoint'

export const fetchMfaOptInStatus = endpoint({
  type: 'api/mfa/fetchMfaOptInStatus',
  request: () => get('/v1/user/mfa/opt_in_status'),
  response: () => api.GetUserMFAOptInStatusResponse,
})

export const postMfaOptInStatus = endpoint({
  type: 'api/mfa/postMfaOptInStatus',
  request: (message: api.PostUserMFAOptInStatusRequest) => post('/v1/user/mfa/opt_in_status', message),
  response: () => api.Empty,
})
