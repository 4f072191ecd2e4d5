/*
 * Declares two reads for sellers: the fees of a sale, which depend on a request message, and the
 * configuration of automatic price drops, which needs no argument.
 */
import { api } from '@/schema/api'
import { endpoint, get, query } from '../endpoint'

export const getSalesFees = endpoint({
  type: 'api/sell/getSalesFees',
  request: ({ data }: { data: api.SmartSalesFeeRequest }) => query('/v1/sell/smart_fee', data),
  response: () => api.SmartSalesFeeResponse,
})

export const getAutoPriceDropConfig = endpoint({
  type: 'api/autoPriceDrop/getAutoPriceDropConfig',
  request: () => get('/v1/auto_price_drop/config'),
  response: () => api.GetAutoPriceDropConfigResponse,
})
