/*
 * Reads, saves and deletes the bank account. Both writes pass along what the screen showed as
 * saved, and both may be sent again when the answer gets lost.
 */
import { api } from '@/schema/api'
import { del, endpoint, get, post } from '../endpoint'

/** What the screen showed as saved; empty for none. */
type OnScreen = { seen?: Partial<api.BankAccount> }

/**
 * Gives undefined when the caller leaves `seen` out.
 */
const shown = ({ seen }: OnScreen) => seen

export const getBankAccount = endpoint({
  type: 'api/bankAccount/getBankAccount',
  request: () => get('/v1/bank_account'),
  response: () => api.GetBankAccountResponse,
})

export const addBankAccount = endpoint({
  type: 'api/bankAccount/addBankAccount',
  request: ({ data }: OnScreen & { data: api.SaveBankAccountRequest }) => post('/v1/bank_account', data),
  shown,
  response: () => api.SaveBankAccountResponse,
  isRepeatable: true,
})

export const deleteBankAccount = endpoint({
  type: 'api/bankAccount/deleteBankAccount',
  // The request needs nothing from the argument; it is declared so that callers can hand `seen` to
  // `shown`.
  request: (_: OnScreen) => del('/v1/bank_account'),
  shown,
  response: () => api.Empty,
  isRepeatable: true,
})
