/*
 * Asks the backend for a Braintree token, with a POST that may be repeated.
 */
import { api } from '@/schema/api'
import { endpoint, query } from '../endpoint'

export const getBraintreeToken = endpoint({
  type: 'api/braintree/getBraintreeToken',
  request: () => query('/v1/braintree/token'),
  response: () => api.BraintreeTokenResponse,
})
