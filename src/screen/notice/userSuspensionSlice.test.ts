import { expect, test } from 'vitest'
import { APIError } from '@/core/api/apiError'
import { checkoutExecute } from '@/core/api/endpoints/checkout'
import {
  acceptOfferAsSeller,
  buyerAcceptOffer,
  createCounterOffer,
  declineOffer,
  validateOfferToLikersPrice,
} from '@/core/api/endpoints/offer'
import { api } from '@/schema/api'
import { type UserSuspensionState, userSuspensionSlice } from './userSuspensionSlice'

const earlier: UserSuspensionState = { itemIds: ['m0'], source: 'offer_to_likers' }

function afterRefusal(typePrefix: string, arg: object, code: api.Error.Code = api.Error.Code.USER_SUSPENDED) {
  const payload = new APIError('refused', new api.Error({ code }))
  return userSuspensionSlice.reducer(earlier, { type: `${typePrefix}/rejected`, payload, meta: { arg } })
}

const checkout = api.CheckoutExecuteRequest.fromObject({
  executionLineItem: { lineItem: { checkoutItemsContent: { items: [{ id: 'm2' }, { id: 'm1' }] } } },
})
const acceptance = api.BuyerAcceptRequest.fromObject({ transactionRequest: { item: { id: 'm1' } } })

test.each([
  [acceptOfferAsSeller.typePrefix, { itemId: 'm1' }, 'offer_accept', ['m1']],
  [buyerAcceptOffer.typePrefix, { request: acceptance }, 'offer_accept', ['m1']],
  [buyerAcceptOffer.typePrefix, { request: new api.BuyerAcceptRequest() }, 'offer_accept', ['m0']],
  [createCounterOffer.typePrefix, { itemId: 'm1' }, 'counter_offer_make', ['m1']],
  [validateOfferToLikersPrice.typePrefix, { request: { itemId: 'm1' } }, 'offer_to_likers', ['m1']],
  [checkoutExecute.typePrefix, { request: checkout }, 'checkout', ['m2', 'm1']],
  [checkoutExecute.typePrefix, { request: new api.CheckoutExecuteRequest() }, 'checkout', ['m0']],
  ['listing/listItem', {}, 'listing', ['m0']],
])('a suspension met by %s is remembered', (typePrefix, arg, source, itemIds) => {
  expect(afterRefusal(typePrefix, arg)).toEqual({ source, itemIds })
})

test('other codes and other operations change nothing', () => {
  expect(afterRefusal(acceptOfferAsSeller.typePrefix, { itemId: 'm1' }, api.Error.Code.NOT_FOUND)).toBe(earlier)
  expect(afterRefusal(declineOffer.typePrefix, { itemId: 'm1' })).toBe(earlier)
})
