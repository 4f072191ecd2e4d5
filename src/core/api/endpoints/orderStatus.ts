import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get } from '../endpoint'

export const getOrderStatusDetails = endpoint({
  type: 'api/orderStatus/getOrderStatusDetail',
  request: ({ id }: { id: string }) => get(apiPath`/v1/order_status/item/${id}`),
  response: () => api.GetOrderStatusResponse,
})
