import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { chooseDeliveryFee } from './itemPrices'

const anywhere = new api.Coupon({ returnValue: 700 })
const localOnly = new api.Coupon({ returnValue: 200, isOnlyValidForLocal: true })

test.each([
  ['the cheaper way', { local: 500, standard: 700 }, undefined, 500, 0],
  ['a free way', { local: 500, standard: 0 }, undefined, 0, 0],
  ['no way of delivery', {}, undefined, undefined, 0],
  ['a coupon for any way', { local: 500, standard: 700 }, anywhere, 500, 700],
  ['a local coupon, although shipping is cheaper', { local: 500, standard: 300 }, localOnly, 500, 200],
  ['a local coupon without local delivery', { standard: 300 }, localOnly, 300, 0],
])('the delivery fee beside the price: %s', (_, fees, coupon, shippingPrice, shippingCouponDiscount) => {
  expect(chooseDeliveryFee(fees, coupon)).toEqual({ shippingPrice, shippingCouponDiscount })
})
