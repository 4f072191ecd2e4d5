import { api } from '@/schema/api'
import { apiPath } from '../apiPath'
import { endpoint, get } from '../endpoint'

interface OrderQuery {
  itemId: string
  checksum?: string
  useBalanceAmount?: number
  offerPrice?: number
  couponId?: number
}

export const getOrder = endpoint({
  type: 'api/order/getOrder',
  request: ({ itemId, checksum, useBalanceAmount, offerPrice, couponId }: OrderQuery) =>
    get(apiPath`/v1/order/${itemId}`, { checksum, useBalanceAmount, offer_price: offerPrice, coupon_id: couponId }),
  response: () => api.OrderResponse,
})

export const getOrderReceipt = endpoint({
  type: 'api/order/getOrderReceipt',
  request: ({ itemId }: { itemId: string }) => get(apiPath`/v1/order/receipt/${itemId}`),
  response: () => api.GetOrderReceiptResponse,
})
