/*
 * Checks the rules of orders on the database itself, without routes: what is paid, earned and
 * refunded, which steps fit which state, and what happens when nobody does anything. Each test
 * gets a `market` of its own, buys with `playPurchase`, brings the order to a state with
 * `playUpTo` and takes single steps with `moveOrder`. Time only moves through `pass`, which also
 * runs what has become due. `faultsInBooks` then tells whether charges, balances and items still
 * agree with the orders.
 */
import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { findItemChat, messagesOf } from '../chat/chats.ts'
import { features } from '../features.ts'
import { createBackend } from '../frame/backend.ts'
import { DAY, HOUR, letTimePass } from '../frame/time.ts'
import { toItem } from '../items/itemMessages.ts'
import { createItem, type NewItem } from '../items/items.ts'
import { createOffer, findOffer } from '../offers/offers.ts'
import { block } from '../users/blocks.ts'
import { ANA, BEN, CORA } from '../users/sampleUsers.ts'
import { creditOf } from '../wallet/credits.ts'
import { balanceOf, couponsOf } from '../wallet/wallet.ts'
import { faultsInBooks } from './books.ts'
import { makeLabel, payableClassIds } from './labels.ts'
import { moveOrder } from './orderSteps.ts'
import { getOrder, isInProgress, listingOf, type OrderRow, type OrderState, ordersOf } from './orders.ts'
import type { Purchase } from './placeOrder.ts'
import { playPurchase, playUpTo, STEPS_TO } from './playOrder.ts'

const { ON_SALE, STOP } = api.Item.Status
const { SELLER } = api.ShippingPayer.Id
const { CARD } = api.PaymentMethod.Method
const { TEVI } = api.ShippingClass.ReservedId
/**
 * The null takes away the shipping class that `list` gives to an item by default.
 */
const NEARBY = { shippingClassId: null, localPartnerId: 1 }
/**
 * Ids of coupons that Ana holds in the sample data.
 */
const [FIVE_OFF, FOUR_OFF_SHIPPING, SIX_OFF_LOCAL, FIFTEEN_OFF] = [315, 316, 317, 318]

/** Ana has $42.50 and $5 credit and pays 8 % tax. Class 1 costs $4.99, class 2 $7.49, class 3 $8.99. */
function market() {
  // Each in-memory database is a new one, so no test sees the purchases of another.
  const { db, runDue } = createBackend(features, ':memory:')
  // Prices are in cents. What a test passes to `list` overrides these values.
  const basics = { sellerId: BEN, name: 'Lamp', photos: [], categoryId: 1, zipCode: '94103', price: 2000 }
  const list = (item: Partial<NewItem> = {}) =>
    listingOf(db, createItem(db, { ...basics, shippingClassId: 2, ...item }))
  // Everything that a purchase can take from Ana, so that two snapshots are equal only if nothing
  // was spent or all of it came back. Charges count less what was refunded, and the coupon ids are
  // sorted because a coupon that was given back may come in another place.
  const wallet = () => ({
    balance: balanceOf(db, ANA),
    credit: creditOf(db, ANA),
    coupons: couponsOf(db, ANA)
      .map(({ id }) => id)
      .sort(),
    charged: db.number('SELECT sum(amount - refunded) FROM charges WHERE userId = ?', ANA),
  })
  // Shifting the time alone moves no order. The deadlines only take effect when the due work runs.
  const pass = (seconds: number) => {
    letTimePass(db, seconds)
    runDue()
  }
  return { db, list, wallet, pass }
}

/**
 * One purchase: the items, which share a seller, what the buyer chose, and those fields of the
 * order that matter for the case.
 */
type Group = [items: Partial<NewItem>[], choices: Partial<Purchase>, expected: object]

/**
 * In the first case, 2000 plus 749 for shipping is taxed with 220, which makes 2969; the credit
 * pays 500 and the card 2469. The second order finds no credit left: 1005 + 749 + 140 = 1894, of
 * which 1000 comes from the balance and 894 from the card. A shipping coupon is taken off before
 * tax, 8 % of 2349 being 188, while an item coupon leaves the tax at 220.
 */
const CASES: Record<string, Group[]> = {
  'two sellers: the credit goes into the first order': [
    [[{}], {}, { shipping: 749, tax: 220, total: 2969, credit: 500, charged: 2469, earnings: 1750 }],
    [
      [{ sellerId: CORA, price: 1005 }],
      { balance: 1000 },
      { tax: 140, credit: 0, balance: 1000, charged: 894, earnings: 854 },
    ],
  ],
  'a bundle at an offered price, in one heavier parcel': [
    [
      [{}, { price: 3000 }],
      { price: 4500 },
      { shippingClassId: 3, shipping: 899, tax: 432, total: 5831, earnings: 4000 },
    ],
  ],
  'a shipping coupon lowers the tax, an item coupon doesn’t': [
    [[{}], { couponId: FOUR_OFF_SHIPPING }, { discount: 400, tax: 188, total: 2537, earnings: 1750 }],
    [[{}], { couponId: FIVE_OFF }, { discount: 500, tax: 220, total: 2469, earnings: 1750 }],
  ],
  'a coupon above the price is cut to it': [
    [[{ price: 300 }], { couponId: FIFTEEN_OFF }, { discount: 300, tax: 84, total: 833, earnings: 220 }],
  ],
  'credit and balance above the total': [
    [
      [{ price: 300, shippingClassId: 0 }],
      { balance: 4250 },
      { total: 324, credit: 324, balance: 0, charged: 0, method: null },
    ],
    [[{}], { balance: 4250 }, { total: 2969, credit: 176, balance: 2793, charged: 0 }],
  ],
  'the seller pays, but never more than the sale earns': [
    [[{ shippingPayerId: SELLER }], {}, { shipping: 0, tax: 160, total: 2160, sellerShipping: 749, earnings: 1001 }],
    [[{ shippingPayerId: SELLER, price: 500 }], {}, { total: 540, sellerShipping: 400, earnings: 0 }],
  ],
  'local delivery with its coupon': [[[NEARBY], { couponId: SIX_OFF_LOCAL }, { shipping: 799, tax: 176, total: 2375 }]],
}

function buyAll({ db, list }: ReturnType<typeof market>, groups: Group[]) {
  // The purchases must run in this order, as each finds what the one before has left. In the case
  // with credit and balance, the first takes 324 of the 500 credit, so the second gets 176 and
  // needs 2793 from the balance.
  return groups.map(([items, choices]) => playPurchase(db, ANA, items.map(list), choices))
}

test.each(Object.entries(CASES))('%s: paid and earned', (_, groups) => {
  const sample = market()
  const { db } = sample
  const orders = buyAll(sample, groups)
  expect(orders).toMatchObject(groups.map(([, , expected]) => expected))
  for (const { id, sellerId, earnings } of orders) {
    // Read anew for each order, since the sellers can differ.
    const before = balanceOf(db, sellerId)
    playUpTo(db, id, 'completed')
    // The order is completed already, so this is a repeat and must not book the earnings a second
    // time.
    moveOrder(db, id, 'rateAsSeller')
    expect(balanceOf(db, sellerId) - before).toBe(earnings)
  }
  expect(faultsInBooks(db)).toEqual([])
})

test.each(Object.entries(CASES))('%s: refunded', (_, groups) => {
  const sample = market()
  const before = sample.wallet()
  // All the orders are placed before the first is undone. The first is cancelled and the second
  // returned, so both ways to a refund are tried where a case has two orders.
  for (const [index, { id }] of buyAll(sample, groups).entries()) {
    playUpTo(sample.db, id, index === 0 ? 'cancelled' : 'returned')
    // A repeat again: the money, the credit and the coupon may come back only once.
    moveOrder(sample.db, id, index === 0 ? 'cancel' : 'receiveReturn')
  }
  expect(sample.wallet()).toEqual(before)
  expect(faultsInBooks(sample.db)).toEqual([])
})

test('a shipping coupon above the fee takes off the fee and no more', () => {
  const { db, list } = market()
  db.run('UPDATE coupons SET value = 900 WHERE id = ?', FOUR_OFF_SHIPPING)
  const order = playPurchase(db, ANA, [list({ shippingClassId: 1 })], { couponId: FOUR_OFF_SHIPPING })
  // The coupon of 900 is cut to the fee of 499. That leaves only the price to be taxed, 160 on
  // 2000, and a total of 2160.
  expect(order).toMatchObject({ shipping: 499, discount: 499, tax: 160, total: 2160 })
})

test.each<[string, Partial<Purchase>, RegExp]>([
  ['a declined card', { payer: { type: CARD, lastFour: '0002' } }, /declined/],
  ['a missing security code', { payer: { type: CARD, lastFour: '0127' } }, /enter your card’s security code/],
  ['a wrong security code', { payer: { type: CARD, lastFour: '0127' }, securityCode: 'sim.cvv.wrong' }, /match/],
  ['an unverified card', { payer: { type: CARD, lastFour: '0341' } }, /verify/],
  ['more balance than there is', { balance: 9000 }, /balance is too low/],
  ['a local coupon for a parcel', { couponId: SIX_OFF_LOCAL }, /coupon/],
  ['an old checksum', { checksums: {} }, /has changed/],
  ['other figures', { agreed: { consumeCredit: 500, consumeBalance: 0, paymentAmount: 1 } }, /total has changed/],
])('%s buys nothing and costs nothing', (_, choices, message) => {
  const { db, list, wallet } = market()
  // At this price 9529 is still to be paid after the coupon and the credit. A balance of 9000
  // would thus be used in full, and isn't just cut to a smaller total.
  const [item, before] = [list({ price: 9000 }), wallet()]
  // Coupon and balance are chosen in each row that doesn't set its own, so that a purchase that
  // fails has something to lose.
  expect(() => playPurchase(db, ANA, [item], { couponId: FIVE_OFF, balance: 100, ...choices })).toThrow(message)
  // A purchase can fail after some of its parts are done, so both the wallet and the item have to
  // be as before.
  expect([wallet(), listingOf(db, item.id).status]).toEqual([before, ON_SALE])
})

test('a repeated purchase gets the first order; other buyers and blocked ones are refused', () => {
  const { db, list, wallet } = market()
  const item = list()
  // The elements are evaluated from left to right, so `paid` is the wallet after the first
  // purchase.
  const [first, paid] = [playPurchase(db, ANA, [item]), wallet()]
  expect([playPurchase(db, ANA, [item]).id, wallet()]).toEqual([first.id, paid])
  expect(() => playPurchase(db, CORA, [item])).toThrow('This item is no longer for sale')
  // With several items the message has to name the one that is gone, which here is not the first.
  expect(() => playPurchase(db, CORA, [list({ name: 'Teapot' }), item])).toThrow(`“${item.name}” is no longer for sale`)
  block(db, BEN, CORA)
  // A new item, so that the refusal comes from the block and not from an earlier sale.
  expect(() => playPurchase(db, CORA, [list()])).toThrow(/can’t buy from/)
})

test('a seller can’t choose a label that costs more than the sale earns', () => {
  const { db, list } = market()
  const order = playPurchase(db, ANA, [list({ shippingPayerId: SELLER, price: 800 })])
  // Fees take 130 of the 800, which leaves 670 for a label. Class 1 at 499 fits, and class 3 at
  // 899 doesn't. Class 2 at 749 is above it too, but stays payable as the one the item was sold
  // with: the seller's share is cut to what the sale earns.
  const [light, own, dear] = [1, 2, 3]
  expect(payableClassIds(order)).toEqual(expect.arrayContaining([light, own]))
  expect(payableClassIds(order)).not.toContain(dear)
  expect(() => makeLabel(db, order, dear)).toThrow(/more than you earn/)
  makeLabel(db, order, light)
  // 670 less the 499 for the lighter class. Making the label is also what takes the order from
  // `paid` to `ready`.
  expect(getOrder(db, order.id)).toMatchObject({ state: 'ready', earnings: 171 })
})

test('a withdrawn request leads back, a step out of turn is refused, and only a buyer’s cancellation relists', () => {
  const { db, list } = market()
  const [kept, dropped] = [playPurchase(db, ANA, [list()]), playPurchase(db, ANA, [list()])]
  playUpTo(db, kept.id, 'ready')
  moveOrder(db, kept.id, 'requestCancel', { cancelledBy: 'buyer' })
  // `deliver` only fits a `shipped` order. The refusal changes nothing, so the request can still
  // be withdrawn.
  expect(() => moveOrder(db, kept.id, 'deliver')).toThrow(/changed/)
  moveOrder(db, kept.id, 'withdrawCancel')
  // The order is `ready` again, from where nothing can be withdrawn. It passes as a repeat only
  // because `stateBefore` is still `cancel_requested`.
  expect(moveOrder(db, kept.id, 'withdrawCancel')).toMatchObject({ state: 'ready', cancelledBy: null })
  moveOrder(db, kept.id, 'cancel', { cancelledBy: 'seller' })
  moveOrder(db, dropped.id, 'cancel', { cancelledBy: 'buyer' })
  // `statusAfterRefund` goes by `cancelledBy`: what the seller cancelled is stopped, and what the
  // buyer cancelled can be sold again at once.
  expect([kept, dropped].map(({ itemId }) => listingOf(db, itemId).status)).toEqual([STOP, ON_SALE])
})

test('what the carrier has taken along can’t be canceled any more', () => {
  const { db, list } = market()
  const { id } = playUpTo(db, playPurchase(db, ANA, [list()]).id, 'ready')
  moveOrder(db, id, 'requestCancel', { cancelledBy: 'buyer', cancelReasonId: '21' })
  // Shipping overrides the request and clears who asked and why. Otherwise a delivered order would
  // still carry a reason for cancelling.
  expect(moveOrder(db, id, 'ship')).toMatchObject({ state: 'shipped', cancelledBy: null, cancelReasonId: null })
  expect(() => moveOrder(db, id, 'cancel')).toThrow(/changed/)
})

test('wherever an item appears, its parties see what was paid for it, and others the list price', () => {
  const { db, list } = market()
  const pricesFor = (userId: number, ids: string[]) =>
    ids.map((id) => toItem({ db, userId, url: (path) => path }, listingOf(db, id)).price)
  const single = playPurchase(db, ANA, [list()], { price: 1500 })
  const bundle = playPurchase(db, ANA, [list(), list({ price: 3000 })], { price: 4500 })
  // A bundle has a listing of its own, `itemId`, beside those of its parts, `itemIds`.
  const ids = [single.itemId, bundle.itemId, ...bundle.itemIds]
  // The 4500 was agreed for the bundle as a whole, so only its own listing shows it. The parts
  // keep their list prices, even for buyer and seller.
  expect(pricesFor(ANA, ids)).toEqual([1500, 4500, 2000, 3000])
  expect(pricesFor(BEN, ids)).toEqual([1500, 4500, 2000, 3000])
  expect(pricesFor(CORA, [single.itemId])).toEqual([2000])
})

test('a sale accepts its offer and denies the others; what is left expires after a day', () => {
  const { db, list, pass } = market()
  const [item, other] = [list(), list()]
  const offer = (buyerId: number, ...itemIds: string[]) =>
    createOffer(db, { type: api.Offer.Type.TYPE_PERSONAL, buyerId, sellerId: BEN, itemIds, price: 1500 })
  // The second offer is for both items, the third only for the one that stays unsold.
  const offers = [offer(ANA, item.id), offer(CORA, other.id, item.id), offer(CORA, other.id)]
  // The same offer made again is the one already there, not a second one.
  expect(offer(ANA, item.id).id).toBe(offers[0]?.id)
  expect(playPurchase(db, ANA, [item], { offer: offers[0] }).price).toBe(1500)
  pass(DAY)
  const { OFFER_ACCEPTED, OFFER_DENIED, OFFER_EXPIRED } = api.Offer.Status
  // The offer for both items can't be met once one of them is sold, so it is denied. The last has
  // nothing to do with the sale and just runs out.
  expect(offers.map(({ id }) => findOffer(db, id)?.status)).toEqual([OFFER_ACCEPTED, OFFER_DENIED, OFFER_EXPIRED])
  expect(messagesOf(db, findItemChat(db, item.id, ANA)?.id ?? 0)).toHaveLength(2)
})

/**
 * `then` is the state after the silence; `fields` are what else the order should say by then, such
 * as who counts as the one who cancelled.
 */
type Silence = [state: OrderState, days: number, then: OrderState, item?: Partial<NewItem>, fields?: Partial<OrderRow>]

// The days repeat those of `DEADLINES` on purpose, so a change there has to be made here as well.
// A late parcel is the seller's doing, but a pickup that didn't happen is nobody's.
test.each<Silence>([
  ['paid', 7, 'cancelled', {}, { cancelledBy: 'seller' }],
  ['ready', 7, 'cancelled', {}, { cancelledBy: 'seller' }],
  ['ready', 7, 'cancelled', NEARBY, { cancelledBy: null }],
  ['cancel_requested', 3, 'cancelled', {}, { cancelledBy: 'buyer' }],
  ['shipped', 21, 'cancelled', {}, { cancelledBy: null }],
  ['delivered', 3, 'buyer_rated'],
  ['buyer_rated', 3, 'completed'],
  ['return_requested', 17, 'delivered'],
  ['return_shipped', 14, 'returned'],
])('%s for %i days becomes %s, and in the end nobody’s money is held', (state, days, then, item, fields) => {
  const { db, list, pass } = market()
  const { id } = playUpTo(db, playPurchase(db, ANA, [list(item)]).id, state)
  // An hour short of the deadline nothing may have happened yet; the next hour reaches it.
  pass(days * DAY - HOUR)
  expect(getOrder(db, id).state).toBe(state)
  pass(HOUR)
  // `moveOrder` sets `isByItself` to false unless it is told otherwise, so true shows that the
  // deadline took the step and not a person.
  expect(getOrder(db, id)).toMatchObject({ state: then, isByItself: true, ...fields })
  // Some orders have deadlines left. One whose return lapsed is `delivered` again and still needs
  // both ratings, three days each, so thirty days are enough for any of them to end.
  pass(30 * DAY)
  expect([isInProgress(getOrder(db, id)), faultsInBooks(db)]).toEqual([false, []])
})

test('a buyer’s own times end their order with the last of them, before the week is over', () => {
  const { db, list, pass } = market()
  const { id, local } = playPurchase(db, ANA, [list(NEARBY)])
  // `dueOf` counts from the creation to the start of the latest window, not to its end: a driver
  // can't be booked for a time that has begun.
  pass((local?.windows.at(-1)?.from ?? 0) - HOUR)
  expect(getOrder(db, id).state).toBe('paid')
  pass(HOUR)
  expect(getOrder(db, id)).toMatchObject({ state: 'cancelled', cancelledBy: null })
})

test.each(['paid', 'ready'] as const)(
  'a request to cancel can’t be withdrawn once the buyer’s own times, or the booked one, have passed: %s',
  (state) => {
    const { db, list, pass } = market()
    const { id, local } = playPurchase(db, ANA, [list(NEARBY)])
    // A `ready` order has a booked pickup. A `paid` one has none yet, so the last of the buyer's
    // times counts.
    const { to = 0 } = playUpTo(db, id, state).pickup ?? local?.windows.at(-1) ?? {}
    // The request has to come while the order still stands. A `paid` one ends by itself at the
    // start of the last window, so this holds as long as a window is shorter than three hours.
    pass(to - 3 * HOUR)
    moveOrder(db, id, 'requestCancel', { cancelledBy: 'buyer' })
    pass(3 * HOUR)
    // The state would allow it, and the three days to answer the request aren't over. It is
    // `isTooLateToKeep` that refuses, as the order would go back to a pickup that can't take
    // place.
    expect(() => moveOrder(db, id, 'withdrawCancel')).toThrow(/changed/)
  },
)

test('a silent seller’s return goes to the default address, else where it came from, else nowhere', () => {
  const { db, list, pass } = market()
  const returned = (item?: Partial<NewItem>) => playUpTo(db, playPurchase(db, ANA, [list(item)]).id, 'return_requested')
  const moved = returned()
  // Changed after the return was asked for: the address is looked up when the seller's days are
  // over, not when the request is made.
  db.run("UPDATE addresses SET address1 = '9 New Street' WHERE userId = ?", BEN)
  pass(3 * DAY)
  const [sent, own] = [returned(), returned({ shippingClassId: TEVI })]
  // Now there is no default address. `sent` still has the one its parcel came from, but `own` has
  // none, so its buyer is refunded without sending anything back.
  db.run('DELETE FROM addresses WHERE userId = ?', BEN)
  pass(3 * DAY)
  // `moved` keeps the address it was given, although the seller has deleted it since.
  expect([moved, sent, own].map(({ id }) => getOrder(db, id))).toMatchObject([
    { state: 'return_requested', returnAddress: { address1: '9 New Street' } },
    { state: 'return_requested', returnAddress: sent.senderAddress },
    { state: 'returned', returnAddress: null },
  ])
})

test('a return is asked for once, and its parcel counts even after it was withdrawn', () => {
  const { db, list } = market()
  const { id } = playUpTo(db, playPurchase(db, ANA, [list()]).id, 'delivered')
  // A `delivered` order accepts a return parcel only if a return was requested before, which
  // `hasDroppedReturn` reads from `stateBefore`.
  expect(() => moveOrder(db, id, 'shipReturn')).toThrow(/changed/)
  moveOrder(db, id, 'requestReturn')
  moveOrder(db, id, 'withdrawReturn')
  // The state is `delivered` as it was the first time, but the dropped request is remembered.
  // Otherwise a buyer could put off the end of the order again and again.
  expect(() => moveOrder(db, id, 'requestReturn')).toThrow(/changed/)
  expect(moveOrder(db, id, 'shipReturn').state).toBe('return_shipped')
})

test('the sample data is true, and the check notices when it isn’t', () => {
  const { db, wallet, pass } = market()
  // Runs what is due in the sample data, which must not upset its books either.
  pass(1)
  expect(faultsInBooks(db)).toEqual([])
  expect(wallet()).toMatchObject({ balance: 4250, credit: 500 })
  for (const side of ['buyer', 'seller'] as const) {
    // Ana has to have an order in every state on both sides, so that each can be looked at with
    // one account.
    expect(new Set(ordersOf(db, ANA, side).map(({ state }) => state))).toEqual(new Set(Object.keys(STEPS_TO)))
  }
  // The test of the rating route counts on this number when it expects 26.
  expect(db.number('SELECT count(*) FROM reviews WHERE userId = ?', BEN)).toBe(25)

  // Written past `moveOrder`, which would keep orders, charges and items in step. Each line breaks
  // one rule, a refund without its order and an item on sale though it is in one, so exactly two
  // faults are expected.
  db.run('UPDATE charges SET refunded = 1 WHERE id = 1')
  db.run('UPDATE items SET status = ? WHERE id = (SELECT itemId FROM orders WHERE id = 2)', ON_SALE)
  expect(faultsInBooks(db)).toHaveLength(2)
})
