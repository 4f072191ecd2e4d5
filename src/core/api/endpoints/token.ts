/*
 * Declares the read that fetches a Vendaro token without any argument.
 */
import { api } from '@/schema/api'
import { endpoint, get } from '../endpoint'

export const getVendaroToken = endpoint({
  type: 'api/token/getVendaroToken',
  request: () => get('/v1/token/vendaro'),
  response: () => api.VendaroTokenResponse,
})
