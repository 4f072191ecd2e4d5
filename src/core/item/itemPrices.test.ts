import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { calculateEarning, calculateMaximumSellerShippingFee, chooseDeliveryFee } from './itemPrices'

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

const { BUYER, SELLER } = api.ShippingPayer.Id
const ways = { shippingClasses: [{ fee: 499 }, { fee: 799 }], localDeliveryItemInfoObjects: [{ deliveryPrice: 899 }] }

test.each([
  ['the buyer pays', { ...ways, shippingPayerId: BUYER }, 499, 4450],
  ['the seller pays, no way chosen', { ...ways, shippingPayerId: SELLER }, undefined, 3551],
  ['the seller pays the chosen way', { ...ways, shippingPayerId: SELLER }, 499, 3951],
  ['the chosen way is free', { ...ways, shippingPayerId: SELLER }, 0, 4450],
  ['shipping costs more than the sale', { ...ways, shippingPayerId: SELLER }, 5000, 0],
  ['the seller ships on their own', { shippingPayerId: SELLER, isShippingTevi: true }, 499, 4450],
])('what $50 earn when %s', (_, fields, selectedCost, earning) => {
  const shippingFee = calculateMaximumSellerShippingFee(api.ItemDetail.fromObject(fields), selectedCost)
  const salesFees = [{ calculatedFee: 500 }, { calculatedFee: 50 }]
  expect(calculateEarning({ price: 5000, salesFees, shippingFee })).toBe(earning)
})
