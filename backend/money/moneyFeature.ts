import { api } from '../../src/schema/api.ts'
import { type Feature, routeWithBody } from '../frame/routing.ts'
import { seal } from '../frame/signing.ts'
import { MAX_PRICE, MIN_PRICE, toSalesFees } from './money.ts'

/** Purpose of the sealed `feePayload`, which holds the `price` that the fees were worked out for. */
export const FEE_SEAL = 'sales fees'

export const moneyFeature: Feature = {
  routes: [
    routeWithBody('POST /v1/sell/smart_fee', api.SmartSalesFeeRequest, api.SmartSalesFeeResponse, ({ db }, request) => {
      const price = Math.max(0, request.sellItem?.price ?? 0)
      const feePayload = seal(db, FEE_SEAL, { price })
      return { fees: toSalesFees(price), minPrice: MIN_PRICE, maxPrice: MAX_PRICE, feePayload }
    }),
  ],
}
