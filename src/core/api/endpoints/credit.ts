/*
 * Reads the current credit and its history. The first type is a prefix of the second, so reducers
 * must match whole types.
 */
import { api } from '@/schema/api'
import { endpoint, get } from '../endpoint'

export const getCurrentCredit = endpoint({
  type: 'api/credit',
  request: () => get('/v1/credit'),
  response: () => api.GetCreditResponse,
})

export const getCreditHistory = endpoint({
  type: 'api/credit/history',
  request: () => get('/v1/credit/history'),
  response: () => api.GetCreditsHistoryResponse,
})
