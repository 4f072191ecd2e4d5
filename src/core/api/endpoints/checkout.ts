/*
 * Opens and executes a checkout, and lists the warranty plans for an item.
 */
import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get, post, query } from '../endpoint'
import { ONE_MINUTE_TIMEOUT } from '../request'

export const getCheckoutOpen = endpoint({
  type: 'api/checkout/getCheckoutOpen',
  request: ({ request }: { request: api.CheckoutOpenRequest }) => query('/v1/checkout/open', request),
  response: () => api.CheckoutOpenResponse,
})

export const checkoutExecute = endpoint({
  type: 'api/checkout/checkoutExecute',
  // Not marked repeatable, so a lost answer doesn't lead to a second execution from here. It gets
  // a minute instead of the usual twenty seconds.
  request: ({ request }: { request: api.CheckoutExecuteRequest }) => post('/v1/checkout/execute', request),
  response: () => api.CheckoutExecuteResponse,
  timeout: ONE_MINUTE_TIMEOUT,
})

export const getAvailableWarrantyPlans = endpoint({
  type: 'api/checkout/getAvailableWarrantyPlans',
  // The argument is the bare item id, not an object.
  request: (itemId: string) => get(apiPath`/v1/warranty/${itemId}/availablePlans`),
  response: () => api.GetWarrantyAvailablePlansResponse,
})
