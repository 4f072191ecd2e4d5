import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const getSalesFees = endpoint({
  type: 'api/sell/getSalesFees',
  request: ({ data }: { data: api.SmartSalesFeeRequest }) => post('/v1/sell/smart_fee', data),
  response: () => api.SmartSalesFeeResponse,
})
