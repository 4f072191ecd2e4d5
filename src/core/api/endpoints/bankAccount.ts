import { api } from '@/schema/api'
import { del, endpoint, get, post } from '../endpoint'

export const getBankAccount = endpoint({
  type: 'api/bankAccount/getBankAccount',
  request: () => get('/v1/bank_account'),
  response: () => api.GetBankAccountResponse,
})

export const addBankAccount = endpoint({
  type: 'api/bankAccount/addBankAccount',
  request: ({ data }: { data: api.SaveBankAccountRequest }) => post('/v1/bank_account', data),
  response: () => api.SaveBankAccountResponse,
})

export const deleteBankAccount = endpoint({
  type: 'api/bankAccount/deleteBankAccount',
  request: () => del('/v1/bank_account'),
  response: () => api.Empty,
})
