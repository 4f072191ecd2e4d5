import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const getBraintreeToken = endpoint({
  type: 'api/braintree/getBraintreeToken',
  request: () => post('/v1/braintree/token'),
  response: () => api.BraintreeTokenResponse,
})
