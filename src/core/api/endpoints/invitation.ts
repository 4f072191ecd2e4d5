import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const verifyInvitationCode = endpoint({
  type: 'api/invitation/verifyInvitationCode',
  request: ({ data }: { data: api.PostValidateInviteCodeRequest }) => post('/v1/invitation/validate_invite_code', data),
  response: () => api.PostValidateInviteCodeResponse,
})

export const postInvitation = endpoint({
  type: 'api/invitation/postInvitation',
  request: ({ data }: { data: api.InvitationRequest }) => post('/v1/invitation', data),
  response: () => api.Empty,
})
