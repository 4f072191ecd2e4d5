/*
 * Checks that a buyer's decline of a counteroffer clears the offer from the item's page, whether
 * it arrives in time or too late. Ben lists a lamp, Ana offers 6000 and Ben counters with 9000;
 * the same app then signs in as Ana, who declines.
 */
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { createCounterOffer } from '@/core/api/endpoints/offer'
import { refreshItemDetails } from '@/core/item/itemOperations'
import { makeSelectBottomBar } from '@/core/item/itemSelectors'
import { api } from '@/schema/api'
import { chatDeclineOffer } from './chatOperations'

const [ANA, BEN] = ['ana@example.com', 'ben@example.com']

// One second after the counteroffer the decline should succeed; after 24 * 3600 = 86,400 seconds,
// a full day, it should be rejected.
test.each([
  ['fulfilled', 1],
  ['rejected', 24 * 3600],
])('after an answer to a counteroffer is %s, the item’s page invites a new offer', async (outcome, seconds) => {
  const app = await startTestApp({ signedInAs: BEN })
  const { id: itemId } = await app.control.listItem({ seller: BEN, name: 'Lamp', price: 10_000 })
  const { id: offerId } = await app.control.makeOffer({ buyer: ANA, itemIds: [itemId], price: 6000 })
  const request = new api.CounterOfferRequest({ price: 9000 })
  await app.dispatch(createCounterOffer({ itemId, offerId, seenPrice: 6000, request })).unwrap()

  await app.signIn(ANA)
  await app.dispatch(refreshItemDetails(itemId))
  const hasValidOffer = () => makeSelectBottomBar()(app.getState(), { itemId })?.hasValidOffer
  // Without this check the final false could pass for an offer that never showed.
  expect(hasValidOffer()).toBe(true)
  await app.control.passTime(seconds)
  const chat = { itemId, guestId: '1001', message: new api.ChatMessage(), currentUserIsSeller: false }
  const { meta } = await app.dispatch(chatDeclineOffer({ ...chat, offerId, seenPrice: 9000 }))
  expect(meta.requestStatus).toBe(outcome)
  // Polled because chatDeclineOffer starts the item's refresh without waiting for it.
  await expect.poll(hasValidOffer).toBe(false)
})
