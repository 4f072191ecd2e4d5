import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import type { OrderStep } from '../orders/orderSteps.ts'
import { withBackend } from '../testing.ts'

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
