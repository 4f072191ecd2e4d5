/*
 * Runs offer and price-drop requests against the app that startTestApp builds, whose control
 * object sets up items and offers and reads offers back. The first test follows one offer through
 * refused answers, a counteroffer and an automatic acceptance; the second lets a price proposal go
 * stale before it is used. Amounts are in cents, so 6000 appears in the message as $60.00.
 */
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { dropItemPrice, getItemPriceDrop } from '@/core/api/endpoints/item'
import { acceptOfferAsSeller, createCounterOffer, declineOffer } from '@/core/api/endpoints/offer'
import { api } from '@/schema/api'

const [ANA, BEN] = ['ana@example.com', 'ben@example.com']

test('an offer is answered only for the price that was on the screen', async () => {
  const app = await startTestApp({ signedInAs: BEN })
  const { id: itemId } = await app.control.listItem({ seller: BEN, name: 'Lamp', price: 10_000 })
  const { id: offerId } = await app.control.makeOffer({ buyer: ANA, itemIds: [itemId], price: 6000 })
  const state = async () => (await app.control.findOffers(itemId)).map(({ price, status }) => [price, status])
  // The offer stands at 6000, so a seen price of 8000 is out of date. Later calls spread this
  // object and replace seenPrice with the current one.
  const old = { itemId, offerId, seenPrice: 8000 }
  const request = new api.CounterOfferRequest({ price: 9000 })

  for (const answer of [acceptOfferAsSeller, declineOffer, createCounterOffer])
    await expect(app.dispatch(answer({ ...old, request })).unwrap()).rejects.toThrow('it’s $60.00 now')
  // A refused answer must leave both the price and the status as they were.
  expect(await state()).toEqual([[6000, api.Offer.Status.OFFER_PENDING]])

  // The second is a repeat after a lost answer.
  for (const _ of 'ab') await app.dispatch(createCounterOffer({ ...old, seenPrice: 6000, request })).unwrap()
  expect(await state()).toEqual([[9000, api.Offer.Status.OFFER_PENDING]])

  // The minimum of 8000 lies below the 8500 offered next, so that counteroffer is accepted at
  // once.
  await app.control.setOfferRules({ itemId, rules: { minPrice: 8000, autoAccept: true, autoCounter: false } })
  await app.signIn(ANA)
  const lower = new api.CounterOfferRequest({ price: 8500 })
  // On the second pass the offer no longer stands at 9000, yet the repeat must resolve and leave a
  // single accepted offer.
  for (const _ of 'ab') await app.dispatch(createCounterOffer({ ...old, seenPrice: 9000, request: lower })).unwrap()
  expect(await state()).toEqual([[8500, api.Offer.Status.OFFER_ACCEPTED]])
})

test('a price drops only to what was on the screen, whatever another phone has been shown since', async () => {
  const app = await startTestApp({ signedInAs: BEN })
  const { id: itemId } = await app.control.listItem({ seller: BEN, name: 'Lamp', price: 10_000 })
  const proposal = () => app.dispatch(getItemPriceDrop({ itemId })).unwrap()
  const { droppedPrice } = await proposal()
  // The second proposal is made for a price of 2000, so the droppedPrice kept from the first one
  // no longer holds.
  await app.control.changeItem({ id: itemId, price: 2000 })
  await proposal()
  await expect(app.dispatch(dropItemPrice({ itemId, droppedPrice })).unwrap()).rejects.toThrow('has changed')
  await app.dispatch(dropItemPrice({ itemId, droppedPrice: 1800 })).unwrap()
})
