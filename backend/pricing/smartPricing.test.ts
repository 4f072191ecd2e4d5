/*
 * Runs smart pricing against an in-memory backend whose clock is moved by hand. `market` lists one
 * lamp and returns helpers to pass time, run what is due and make offers. The tests follow the
 * lamp's price over the weeks and read the outbox to see who was told of a drop.
 */
import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { features } from '../features.ts'
import { createBackend } from '../frame/backend.ts'
import { DAY, letTimePass } from '../frame/time.ts'
import { changeItem, createItem, getItem } from '../items/items.ts'
import { defaultTermsOf, makeBuyerOffer } from '../offers/bargaining.ts'
import { block } from '../users/blocks.ts'
import { ANA, BEN, CORA } from '../users/sampleUsers.ts'
import { changePricedItem } from './priceDrops.ts'

function market(price: number, smartPricingFloor: number, shippingPayerId = api.ShippingPayer.Id.BUYER) {
  const { db, runDue } = createBackend(features, ':memory:')
  const lamp = { sellerId: BEN, name: 'Lamp', photos: [], categoryId: 1, zipCode: '94103', shippingClassId: 2 }
  const itemId = createItem(db, { ...lamp, price, smartPricingFloor, shippingPayerId })
  // Days add up over calls, and the due work runs once per call, after the whole span has passed.
  // Several missed weeks are therefore caught up in a single run.
  function priceAfter(days: number) {
    letTimePass(db, days * DAY)
    runDue()
    return getItem(db, itemId).price
  }
  const offer = (price: number) =>
    makeBuyerOffer(db, { buyerId: ANA, itemIds: [itemId], price, ...defaultTermsOf(db, ANA) })
  return { db, itemId, priceAfter, offer }
}

test('a smart price drops every week, in whole dollars, down to its floor', () => {
  // 90% of 4,450 is 4,005, cut to 4,000, and a week later 3,600. The last 14 days hold two drops:
  // to 3,200, then to 2,850, because the floor stops the step to 2,800.
  const { priceAfter } = market(4450, 2850)
  expect([6, 1, 6, 1, 14].map(priceAfter)).toEqual([4450, 4000, 4000, 3600, 2850])
})

test('a smart price stops while it would not cover the delivery that its seller pays, and goes on week by week', () => {
  // The step from 900 to 800 is refused while the seller pays for delivery. The 22 days are three
  // weeks and a day, so after the switch to the buyer only six more days are needed for the next
  // drop. The refused weeks are not made up for.
  const { db, itemId, priceAfter } = market(1200, 500, api.ShippingPayer.Id.SELLER)
  expect([7, 7, 7, 22].map(priceAfter)).toEqual([1000, 900, 900, 900])
  changeItem(db, getItem(db, itemId), { shippingPayerId: api.ShippingPayer.Id.BUYER })
  expect([0, 6, 7].map(priceAfter)).toEqual([900, 800, 700])
})

test('a drop waits for an open offer above the new price', () => {
  const { priceAfter, offer } = market(4000, 2000)
  // The offer of 3,800 is above the next price of 3,600, so the drop due on day 7 is held back. It
  // comes through in the last run, for which no time passes.
  priceAfter(6.5)
  offer(3800)
  expect([0.5, 1, 0].map(priceAfter)).toEqual([4000, 4000, 3600])
})

test('a raise silences only the drops that lead back to the former price', () => {
  const { db, itemId, priceAfter } = market(4000, 2800)
  changeItem(db, getItem(db, itemId), { price: 4500 })
  db.insert('likes', { itemId, userId: ANA, created: 0 })
  db.insert('push_tokens', { token: 'phone', userId: ANA })
  // From 4,500 the first drop leads to 4,000, the price before the raise, and is silent. The last
  // 14 days bring two drops in one run, and both are told because each is dated to its own week.
  expect([7, 7, 14].map(priceAfter)).toEqual([4000, 3600, 2800])
  expect(getItem(db, itemId).originalPrice).toBe(4000)
  expect(db.column("SELECT text FROM outbox WHERE text LIKE 'Lamp is%'")).toEqual(
    ['$36.00', '$32.00', '$28.00'].map((price) => `Lamp is ${price} now.`),
  )
})

test('whoever likes an item hears of one drop a day, also when its price was raised in between', () => {
  const { db, itemId } = market(4000, 2000)
  db.insert('likes', { itemId, userId: ANA, created: 0 })
  db.insert('push_tokens', { token: 'phone', userId: ANA })
  // The row is read again for each change, as `changePricedItem` compares against it. The drop to
  // 3,500 falls on the same day as the one to 3,600 and stays silent.
  for (const price of [3600, 4000, 3500]) changePricedItem(db, getItem(db, itemId), { price })
  expect(db.column("SELECT text FROM outbox WHERE text LIKE 'Lamp is%'")).toEqual(['Lamp is $36.00 now.'])
})

test('a drop is told to those who like the item, but not across a block', () => {
  const { db, itemId, priceAfter } = market(4000, 2000)
  // Both users like the lamp and have a phone, so the block is the only difference between them.
  for (const userId of [ANA, CORA]) {
    db.insert('likes', { itemId, userId, created: 0 })
    db.insert('push_tokens', { token: `phone ${userId}`, userId })
  }
  block(db, CORA, BEN)
  priceAfter(7)
  expect(db.column("SELECT recipient FROM outbox WHERE text LIKE 'Lamp is%'")).toEqual([String(ANA)])
})
