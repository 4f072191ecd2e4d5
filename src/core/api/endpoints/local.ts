import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get, patch, post } from '../endpoint'

interface ItemOrderQuery {
  itemId: string
  isOffer?: boolean
  offerPrice?: number
  /** Not sent: tells the reducers which checkout asked. */
  checkoutId?: string
}

export const getAvailablePartners = endpoint({
  type: 'api/local/getAvailablePartners',
  request: ({ zipCode }: { zipCode: string }) => get('/v1/local/availablePartners', { zipCode }),
  response: () => api.GetLocalAvailablePartnersResponse,
})

export const getItemOrderInfo = endpoint({
  type: 'api/local/getItemOrderInfo',
  request: ({ itemId, isOffer, offerPrice }: ItemOrderQuery) =>
    get(apiPath`/v1/local/item/${itemId}/order`, { is_offer: isOffer, offerPrice }),
  response: () => api.GetLocalItemOrderResponse,
})

export const getAvailableLocalPickupTimes = endpoint({
  type: 'api/local/getAvailableLocalPickupTimes',
  request: ({ orderId }: { orderId: string }) => get(apiPath`/v1/local/transaction/${orderId}/availablePickupTimes`),
  response: () => api.GetLocalTransactionAvailablePickupTimesResponse,
})

type Pickup = {
  orderId: string
  data: api.PostLocalTransactionConfirmPickupTimeRequest
  /** Where the driver is expected. */
  address?: api.DeliverAddress
}

export const postConfirmedLocalPickupTime = endpoint({
  type: 'api/local/postConfirmedLocalPickupTime',
  request: ({ orderId, data }: Pickup) => post(apiPath`/v1/local/transaction/${orderId}/confirmPickupTime`, data),
  shown: ({ address }) => address,
  response: () => api.PostLocalTransactionConfirmPickupTimeResponse,
})

export const getLocalItemsEligible = endpoint({
  type: 'api/local/getLocalItemsEligible',
  request: (query: { sort_by?: string; pageId?: number } = {}) =>
    get('/v1/local/items/eligible', { sort_by: 'shipping_fee', ...query }),
  response: () => api.GetLocalItemsEligibleResponse,
})

export const patchBulkApplyLocal = endpoint({
  type: 'api/local/patchBulkApplyLocal',
  request: ({ req }: { req: api.PatchLocalItemsRequest }) => patch('/v1/local/items', req),
  response: () => api.Empty,
})
