/*
 * Declares the call that posts a contact request to support; success brings no data.
 */
import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const postContact = endpoint({
  type: 'api/support/postContact',
  request: (request: api.ContactRequest) => post('/v1/support/contact', request),
  response: () => api.Empty,
})
