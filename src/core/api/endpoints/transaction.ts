/*
 * Declares the calls that move a purchase along: buying, cancelling, marking as shipped and
 * handling a return. Cancelling comes in two forms, one direct and one that is only requested and
 * can be undone. Each call posts its message, and none is marked repeatable, so a lost answer ends
 * in an error and not in a second purchase.
 */
import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const postTransaction = endpoint({
  type: 'api/transaction/postTransaction',
  request: ({ request }: { request: api.TransactionRequest }) => post('/v1/transaction', request),
  response: () => api.TransactionResponse,
})

export const cancelTransaction = endpoint({
  type: 'api/transaction/cancelTransaction',
  request: (message: api.PostTransactionCancelRequest) => post('/v1/transaction/cancel', message),
  response: () => api.PostTransactionCancelResponse,
})

export const requestCancelTransaction = endpoint({
  type: 'api/transaction/requestCancelTransaction',
  // Takes the same message class as cancelTransaction, so the path alone tells a request from a
  // cancellation.
  request: (message: api.PostTransactionCancelRequest) => post('/v1/transaction/request_cancel', message),
  response: () => api.Empty,
})

export const undoRequestCancelTransaction = endpoint({
  type: 'api/transaction/undoRequestCancelTransaction',
  request: (message: api.PostTransactionCancelUndoRequest) => post('/v1/transaction/request_cancel/undo', message),
  response: () => api.Empty,
})

export const postShippedTransaction = endpoint({
  type: 'api/transaction/postShippedTransaction',
  request: (message: api.PostTransactionShippedRequest) => post('/v1/transaction/shipped', message),
  response: () => api.Empty,
})

export const receiveReturnTransaction = endpoint({
  type: 'api/transaction/receiveReturnTransaction',
  request: (message: api.PostTransactionReturnReceivedRequest) => post('/v1/transaction/return/received', message),
  response: () => api.Empty,
})

export const undoReturnTransaction = endpoint({
  type: 'api/transaction/undoReturnTransaction',
  request: (message: api.PostTransactionReturnUndoRequest) => post('/v1/transaction/return/undo', message),
  response: () => api.Empty,
})

export const confirmAddressReturnTransaction = endpoint({
  type: 'api/transaction/confirmAddressReturnTransaction',
  // The address is not part of the message; it is here for shown to read.
  request: ({ data }: { data: api.PostTransactionReturnConfirmAddressRequest; address?: api.DeliverAddress }) =>
    post('/v1/transaction/return/confirm_address', data),
  // isDefault is fixed to false before the checksum is taken, so the same address gives the same
  // If-Match whether or not the user's copy is marked as default. Without an address the result is
  // undefined and no header is set.
  shown: ({ address }) => address && { ...address, isDefault: false },
  response: () => api.Empty,
})
