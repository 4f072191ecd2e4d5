import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { features } from '../features.ts'
import { createBackend } from '../frame/backend.ts'
import { DAY, letTimePass } from '../frame/time.ts'
import { createItem } from '../items/items.ts'
import type { OrderStep } from '../orders/orderSteps.ts'
import { getOrder, listingOf } from '../orders/orders.ts'
import { playPurchase, playUpTo } from '../orders/playOrder.ts'
import { withBackend } from '../testing.ts'
import { ANA as ANAS_ID, BEN as BENS_ID } from '../users/sampleUsers.ts'
import { summary } from './blocks.ts'
import { orderViewOf } from './orderView.ts'
import { presentStep, stepInWords } from './presentStep.ts'

const backend = withBackend()
const [ANA, BEN] = ['ana@example.com', 'ben@example.com']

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

test('a seller without an address reads what silence will cost, and never how the buyer had paid', () => {
  const { db, runDue } = createBackend(features, ':memory:')
  const basics = { sellerId: BENS_ID, name: 'Lamp', photos: [], categoryId: 1, zipCode: '94103', price: 2000 }
  const itemId = createItem(db, { ...basics, shippingClassId: api.ShippingClass.ReservedId.TEVI })
  const { id } = playUpTo(db, playPurchase(db, ANAS_ID, [listingOf(db, itemId)]).id, 'return_requested')
  db.run('DELETE FROM addresses WHERE userId = ?', BENS_ID)
  const viewAs = (userId: number) => orderViewOf({ db, userId, url: (path) => path }, getOrder(db, id))
  expect(stepInWords(viewAs(BENS_ID))).toMatch(/Ana is refunded without sending it back/)
  expect(stepInWords(viewAs(ANAS_ID))).toMatch(/you get your money back/)

  letTimePass(db, 3 * DAY)
  runDue()
  expect(summary(viewAs(BENS_ID)).receiptItems).toEqual([])
  expect(presentStep(viewAs(BENS_ID)).actionButtons.map(({ button }) => button?.title)).toEqual(['View listing'])
})
