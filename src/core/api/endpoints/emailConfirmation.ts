/*
 * Asks for the confirmation email again, with a PUT that has no body.
 */
import { api } from '@/schema/api'
import { endpoint, put } from '../endpoint'

export const putEmailConfirmationResend = endpoint({
  type: 'api/email_confirmation/putEmailConfirmationResend',
  request: () => put('/v1/email_confirmation'),
  response: () => api.Empty,
})
