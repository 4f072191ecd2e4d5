/*
 * Declares the sales tax lookup, whose request message is passed on unchanged.
 */
import { api } from '@/schema/api'
import { endpoint, query } from '../endpoint'

export const getSalesTax = endpoint({
  type: 'api/salesTax/getSalesTax',
  request: ({ request }: { request: api.SalesTaxRequest }) => query('/v1/sales_tax', request),
  response: () => api.SalesTaxResponse,
})
