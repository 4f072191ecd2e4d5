import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { features } from '../features.ts'
import { createBackend } from '../frame/backend.ts'
import { DAY, letTimePass } from '../frame/time.ts'
import { setItemStatus } from '../items/itemStatus.ts'
import { createItem, type NewItem } from '../items/items.ts'
import { FAKE_REASON, NO_QUESTIONS_REASON } from '../orders/cancelRules.ts'
import { moveOrder, type OrderStep } from '../orders/orderSteps.ts'
import { getOrder, listingOf, type OrderRow } from '../orders/orders.ts'
import type { Purchase } from '../orders/placeOrder.ts'
import { playPurchase, playUpTo } from '../orders/playOrder.ts'
import { withBackend } from '../testing.ts'
import { ANA as ANAS_ID, BEN as BENS_ID } from '../users/sampleUsers.ts'
import { FORMER_MEMBER } from '../users/users.ts'
import { summary } from './blocks.ts'
import { orderViewOf } from './orderView.ts'
import { presentStep, stepInWords } from './presentStep.ts'
import { shippingBlock } from './shippingBlock.ts'

const backend = withBackend()
const [ANA, BEN] = ['ana@example.com', 'ben@example.com']
const { TEVI } = api.ShippingClass.ReservedId

test.each<[wantedBy: string, steps: OrderStep[], isReusable: boolean]>([
  ['the buyer', ['requestCancel', 'cancel'], true],
  ['the seller', ['cancel'], false],
])(
  'after a cancellation by %s the page promises no coupon of an item off sale, and names the seller no more',
  async (_, steps, isReusable) => {
    const { control } = backend
    const item = (await control.findItems({ seller: BEN, status: 'ON_SALE' })).find(({ couponId }) => couponId)
    const { id, itemId } = await control.placeOrder({
      buyer: ANA,
      itemIds: [item?.id ?? ''],
      couponId: item?.couponId ?? 0,
    })
    const { token } = await control.signIn(ANA)
    const page = async () =>
      (await backend.call(`GET /v1/order_status/item/${itemId}`, api.GetOrderStatusResponse, { token })).contents
    expect((await page())?.userContents[0]?.sellerDisclosedInfo?.email?.string).toBe(BEN)

    for (const step of steps) await control.moveOrder({ id, step })
    const contents = await page()
    expect(contents?.summaryContents[0]?.footerText?.string).toBe(
      isReusable ? 'You can use your coupon again.' : undefined,
    )
    expect(contents?.userContents[0]?.sellerDisclosedInfo).toBeNull()
  },
)

test('what got lost is never for sale again, and its seller finds the order and what the label covers', async () => {
  const { control } = backend
  const items = [await control.listItem({ seller: BEN, name: 'Monitor', price: 30_000 })]
  items.push(await control.listItem({ seller: BEN, name: 'Cable' }))
  const itemIds = items.map(({ id }) => id)
  const { id, itemId } = await control.placeOrder({ buyer: ANA, itemIds, state: 'shipped' })
  await control.moveOrder({ id, step: 'loseParcel' })

  const { token } = await control.signIn(BEN)
  for (const one of itemIds) {
    const body = new api.PostActivateItemsRequest({ itemIds: [one] })
    expect((await backend.refusal('POST /v1/items/activate', { token, body })).status).toBe(404)
  }
  const completed = `GET /v1/profile/selling?tab=${api.ProfileSellingTab.Kind.Kind_COMPLETED}`
  const { contents } = await backend.call(completed, api.GetMyTransactionsResponse, { token })
  expect(contents?.itemListContents[0]?.itemIds).toContain(itemId)
  const page = await backend.call(`GET /v1/order_status/item/${itemId}`, api.GetOrderStatusResponse, { token })
  expect(JSON.stringify(page.contents?.timelineContents)).toContain('Your label covers up to $200.00.')
})

/** Orders of Ana's from Ben, as each of them reads about them. */
function market() {
  const { db, runDue } = createBackend(features, ':memory:')
  const basics = { sellerId: BENS_ID, name: 'Lamp', photos: [], categoryId: 1, zipCode: '94103', price: 2000 }
  const viewAs = (userId: number, { id }: OrderRow) =>
    orderViewOf({ db, userId, url: (path) => path }, getOrder(db, id))
  return {
    db,
    buy: (count = 1, delivery: Partial<NewItem> = { shippingClassId: 2 }, choices: Partial<Purchase> = {}) => {
      const items = Array.from({ length: count }, () => listingOf(db, createItem(db, { ...basics, ...delivery })))
      return playPurchase(db, ANAS_ID, items, choices)
    },
    pass(seconds: number) {
      letTimePass(db, seconds)
      runDue()
    },
    viewAs,
    read: (order: OrderRow) => [ANAS_ID, BENS_ID].map((userId) => stepInWords(viewAs(userId, order))),
  }
}

test('why an order ended is told from its own record, whatever becomes of its item later', () => {
  const { db, buy, read } = market()
  const [bundle, single] = [buy(2), buy()]
  moveOrder(db, bundle.id, 'cancel', { cancelReasonId: FAKE_REASON })
  for (const words of read(bundle)) expect(words).toContain('found that one of the items isn’t authentic')

  moveOrder(db, single.id, 'cancel', { cancelledBy: 'buyer', cancelReasonId: NO_QUESTIONS_REASON })
  setItemStatus(db, listingOf(db, single.itemId), api.Item.Status.ADMIN_CANCEL)
  const [toBuyer, toSeller] = read(single)
  expect(toBuyer).toContain('canceled as you asked')
  expect(toSeller).not.toContain('authentic')
})

test('a seller reads what became of the items, and a buyer of no refund where nothing was paid', () => {
  const { db, buy, read } = market()
  const bundle = buy(3)
  const [first = ''] = bundle.itemIds
  moveOrder(db, bundle.id, 'cancel', { cancelledBy: 'seller', cancelReasonId: '1' })
  expect(read(bundle)[1]).toMatch(/refunded. 3 items are inactive under “Listings”.$/)
  setItemStatus(db, listingOf(db, first), api.Item.Status.ON_SALE)
  expect(read(bundle)[1]).toMatch(/1 item is for sale again. 2 items are inactive under “Listings”.$/)

  db.run('UPDATE orders SET total = 0 WHERE id = ?', bundle.id)
  expect(read(bundle)[0]).toBe('Order canceled. Ben had to cancel.')
})

test.each<[lostBy: string, Partial<NewItem>, advice: RegExp]>([
  ['our carrier', { shippingClassId: 2 }, /refunded. Your label covers up to \$20.00. Contact us to claim it.$/],
  ['the seller’s own carrier', { shippingClassId: TEVI }, /refunded. Ask your carrier about its coverage.$/],
  ['a driver', { shippingClassId: null, localPartnerId: 1 }, /refunded. Contact us about the loss.$/],
])('what %s lost, its seller is told how to claim', (_, delivery, advice) => {
  const { db, buy, read } = market()
  const order = playUpTo(db, buy(1, delivery).id, 'shipped')
  moveOrder(db, order.id, 'loseParcel')
  expect(read(order)[1]).toMatch(advice)
})

test('of a return that its seller never confirmed, nobody reads that it came back, or that it didn’t', () => {
  const { db, buy, pass, read, viewAs } = market()
  const order = playUpTo(db, buy().id, 'return_shipped')
  pass(14 * DAY)
  const [toBuyer, toSeller] = read(order)
  expect(toBuyer).toMatch(/^Refunded. Ben didn’t confirm that the return arrived. \$29.69 went back/)
  expect(toSeller).toMatch(/inactive under “Listings”. If the parcel never arrived, contact us about the loss.$/)
  const buttons = presentStep(viewAs(BENS_ID, order)).actionButtons.map(({ button }) => button?.title)
  expect(buttons).toEqual(['Put up for sale', 'View listing', 'Contact us'])
})

test('a buyer finds below the total what paid it', () => {
  const { buy, viewAs } = market()
  const lines = summary(viewAs(ANAS_ID, buy(1, undefined, { balance: 1000 }))).receiptItems
  expect(lines.map(({ name, price }) => [name, price]).slice(3)).toEqual([
    ['Total', 2969],
    ['Credits', 500],
    ['Balance', 1000],
    ['Card ****1111', 1469],
  ])
})

test('a seller reads where a return will go before confirming it, and the buyer not yet', () => {
  const { db, buy, viewAs } = market()
  const order = playUpTo(db, buy().id, 'return_requested')
  db.run("UPDATE addresses SET address1 = '9 New Street' WHERE userId = ?", BENS_ID)
  const shownTo = (userId: number) => {
    const view = viewAs(userId, order)
    const { title, deliverAddressId = '' } = shippingBlock(view)?.arrivalAddress ?? {}
    return [title, view.records.dataSet.deliverAddresses[deliverAddressId]?.address1]
  }
  expect(shownTo(BENS_ID)).toEqual(['Return to', '9 New Street'])
  expect(shownTo(ANAS_ID)).toEqual(['Deliver to', order.address.address1])
})

test('of a deleted account the other side reads no address any more, and still its own', () => {
  const { db, buy, viewAs, read } = market()
  const returned = playUpTo(db, buy().id, 'returned')
  const orders = [playUpTo(db, buy().id, 'completed'), returned]
  const shownTo = (userId: number) =>
    orders.map((order) => {
      const view = viewAs(userId, order)
      shippingBlock(view)
      return Object.values(view.records.dataSet.deliverAddresses).map((address) => address?.firstName)
    })
  expect([shownTo(ANAS_ID), shownTo(BENS_ID)]).toEqual([
    [['Ana'], ['Ben']],
    [['Ana', 'Ben'], ['Ben']],
  ])
  db.run('UPDATE users SET isDeleted = 1, name = ?', FORMER_MEMBER)
  expect([shownTo(ANAS_ID), shownTo(BENS_ID)]).toEqual([
    [['Ana'], []],
    [['Ben'], ['Ben']],
  ])
  expect(read(returned)[0]).toContain(`${FORMER_MEMBER} has it back`)
})

test('a seller without an address reads what silence will cost, and never how the buyer had paid', () => {
  const { db, buy, pass, viewAs, read } = market()
  const order = playUpTo(db, buy(1, { shippingClassId: TEVI }).id, 'return_requested')
  db.run('DELETE FROM addresses WHERE userId = ?', BENS_ID)
  expect(read(order)).toEqual([
    expect.stringContaining('you get your money back'),
    expect.stringContaining('Ana is refunded without sending it back'),
  ])

  pass(3 * DAY)
  expect(read(order)[1]).toMatch(/Ana has been refunded. Ana doesn’t have to send it back.$/)
  const view = viewAs(BENS_ID, order)
  expect(summary(view).receiptItems).toEqual([])
  expect(presentStep(view).actionButtons.map(({ button }) => button?.title)).toEqual(['View listing'])
})
