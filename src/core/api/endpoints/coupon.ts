/*
 * Lists the user's coupons and redeems a promotion. Redeeming isn't marked repeatable, so it isn't
 * sent again when its answer gets lost.
 */
import { api } from '@/schema/api'
import { endpoint, get, post } from '../endpoint'

export const getMyCoupons = endpoint({
  type: 'api/coupon/getMyCoupons',
  request: () => get('/v1/coupon'),
  response: () => api.CouponResponse,
})

export const redeemPromotion = endpoint({
  type: 'api/promotion/redeemPromotion',
  request: ({ request }: { request: api.RedeemPromotionRequest }) => post('/v1/promotion/redeem', request),
  response: () => api.RedeemPromotionResponse,
})
