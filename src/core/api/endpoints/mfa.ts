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
  isRepeatable: true,
})

export const mfaAssess = endpoint({
  type: 'api/mfa/assess',
  request: (message: api.MFAAssessRequest) => post('/v1/mfa/assess', message),
  response: () => api.MFAAssessResponse,
})

export const mfaSend = endpoint({
  type: 'api/mfa/send',
  request: (message: api.MFASendRequest) => post('/v1/mfa/send', message),
  response: () => api.MFASendResponse,
})

export const mfaVerify = endpoint({
  type: 'api/mfa/verify',
  request: (message: api.MFAVerifyRequest) => post('/v1/mfa/verify', message),
  response: () => api.MFAVerifyResponse,
})

export const mfaResend = endpoint({
  type: 'api/mfa/mfaResend',
  request: ({ data }: { data: api.MfaResendRequest }) => post('/v1/mfa/resend', data),
  response: () => api.Empty,
})
