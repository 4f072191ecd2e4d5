/*
 * Declares the calls for transfers: their history, the data to start one, the direct deposit
 * request and its cancellation. Only the cancellation is marked repeatable; a deposit request
 * whose answer is lost fails and is not sent again.
 */
import { api } from '@/schema/api'
import { endpoint, get, post, query } from '../endpoint'

export const getTransferHistory = endpoint({
  type: 'api/transfer/getTransferHistory',
  request: () => get('/v1/transfer/histories'),
  response: () => api.GetTransferHistoriesResponse,
})

/**
 * The type says getInit, so look for that name and not the constant's in logged actions.
 */
export const postTransferInit = endpoint({
  type: 'api/transfer/getInit',
  request: () => query('/v1/transfer/init'),
  response: () => api.PostTransferInitResponse,
})

export const postCancelDirectDeposit = endpoint({
  type: 'api/transfer/cancel/directDeposit',
  request: ({ data }: { data: api.PostTransferCancelDirectDepositRequest }) =>
    post('/v1/transfer/cancel/direct_deposit', data),
  response: () => api.PostTransferCancelDirectDepositResponse,
  isRepeatable: true,
})

export const postDirectDepositRequest = endpoint({
  type: 'api/bills/request',
  request: (message: api.BillsRequest) => post('/v1/bills/request', message),
  response: () => api.BillsResponse,
})
