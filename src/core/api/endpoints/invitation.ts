import { api } from '@/schema/api'
import { endpoint, get, post, query } from '../endpoint'

export const verifyInvitationCode = endpoint({
  type: 'api/invitation/verifyInvitationCode',
  request: ({ data }: { data: api.PostValidateInviteCodeRequest }) =>
    query('/v1/invitation/validate_invite_code', data),
  response: () => api.PostValidateInviteCodeResponse,
})

export const postInvitation = endpoint({
  type: 'api/invitation/postInvitation',
  request: ({ data }: { data: api.InvitationRequest }) => post('/v1/invitation', data),
  response: () => api.Empty,
})

export const postInviteEmail = endpoint({
  type: 'api/invitation/postInviteEmail',
  request: ({ data }: { data: api.SendInviteEmailRequest }) => post('/v1/invitation/send_invite_email', data),
  response: () => api.SendInviteEmailResponse,
})

export const getInvitationUrl = endpoint({
  type: 'api/invitation/getInvitationURL',
  request: () => get('/v1/invitation/iv_url'),
  response: () => api.GetIvUrlResponse,
})

export const getInvitationStatus = endpoint({
  type: 'api/invitation/getInvitationStatus',
  request: () => get('/v1/invitation/status'),
  response: () => api.InvitationStatusPageResponse,
})
