import { api } from '@/schema/api'
import { endpoint, get } from '../endpoint'

export const getUserSales = endpoint({
  type: 'api/sales/getUserSales',
  request: () => get('/v1/user/sales'),
  response: () => api.GetUserSalesResponse,
})

export const getUserSalesHistory = endpoint({
  type: 'api/sales/getUserSalesHistory',
  request: () => get('/v1/user/sales/history'),
  response: () => api.GetUserSalesHistoryResponse,
})
