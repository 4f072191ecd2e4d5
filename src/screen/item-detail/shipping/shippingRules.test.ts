import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { discountedFeesForBuyer, isQuadpayEligible } from './shippingRules'

const bothWays = { standardShippingInfo: { feeForBuyer: 500 }, localDeliveryInfo: { feeForBuyer: 900 } }

test.each([
  ['no coupon', undefined, { standard: 500, local: 900 }],
  ['a coupon larger than one fee', { returnValue: 700 }, { standard: 0, local: 200 }],
  ['a local-only coupon', { returnValue: 300, isOnlyValidForLocal: true }, { standard: 500, local: 600 }],
])('the fees with %s', (_, coupon, fees) => {
  expect(discountedFeesForBuyer(bothWays, coupon && new api.Coupon(coupon))).toEqual(fees)
})

test.each([
  (banners: object[]) => ({ serviceBannerContents: banners }),
  (banners: object[]) => ({ itemPriceCTAContents: [{}, { banners }] }),
  (banners: object[]) => ({ shippingPaymentsContents: [{ shippingBanners: banners }] }),
  (banners: object[]) => ({ sellerInfoContents: [{ banners }] }),
])('an installment banner counts wherever it stands (%#)', (withBanners) => {
  const isEligible = (type: string) => isQuadpayEligible(api.ItemDetailContents.fromObject(withBanners([{ type }])))
  expect([isEligible('Type_QUADPAY'), isEligible('Type_WEB')]).toEqual([true, false])
})
