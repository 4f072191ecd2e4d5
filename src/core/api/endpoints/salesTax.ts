import { api } from '@/schema/api'
import { endpoint, post } from '../endpoint'

export const getSalesTax = endpoint({
  type: 'api/salesTax/getSalesTax',
  request: ({ request }: { request: api.SalesTaxRequest }) => post('/v1/sales_tax', request),
  response: () => api.SalesTaxResponse,
})
