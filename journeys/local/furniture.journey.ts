import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { callAs, ordersOfItem, placeOrder } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { choice, chosen, field } from '../support/forms.ts'
import { journey } from '../support/journey.ts'
import { checkOutLocally, listLocally, next, pressEach, timeChips } from '../support/local.ts'
import { expectRoute, goBack, isRouteOpen, openRoute, pressBackKey } from '../support/navigation.ts'
import { CORA } from '../support/offers.ts'
import { ANA, openOrder, step } from '../support/orders.ts'
import { signIn } from '../support/signIn.ts'

const TERMS = '/v1/local/item/*/order'

const tick = ({ page }: App, name: string) => page.getByRole('checkbox', { name })

async function sellerUpToTimes(app: App) {
  await button(app, 'Schedule pickup').click()
  await next(app, 'LocalDeliveryDetailsLocation')
  await tick(app, "There's an elevator").click()
  await next(app, 'LocalDeliveryDetailsTimeFrame')
}

journey('a sofa is bought through the details flow, and its seller confirms a time', async (ana) => {
  const { control, page } = ana
  const { id: itemId } = await listLocally(ana, CORA, 'Velvet sofa')
  await ana.open(`/item/${itemId}`)
  await button(ana, 'Buy now').click()
  await button(ana, 'Go to checkout').click()
  await signIn(ana)
  await button(ana, 'Add details').click({ trial: true })
  expect(await button(ana, 'Place order').isDisabled()).toBe(true)
  await ana.screenshot('local/furniture-checkout')

  await button(ana, 'Add details').click()
  await button(ana, 'Next').click({ trial: true })
  await ana.screenshot('local/details-contact')
  const asked = (await control.requests({ path: TERMS })).length
  await next(ana, 'LocalDeliveryDetailsLocation')
  await tick(ana, 'There are stairs').click()
  await button(ana, 'More flights of stairs').click()
  await field(ana, 'Anything else they should know?').fill('Narrow door')
  await ana.screenshot('local/details-location')
  await next(ana, 'LocalDeliveryDetailsHelpers')
  await choice(ana, /^Two helpers/).click()
  await ana.screenshot('local/details-helpers')
  await next(ana, 'LocalDeliveryDetailsTimeFrame')
  await pressEach(timeChips(ana), 6, 0)
  expect(await button(ana, 'Next').isDisabled()).toBe(true)
  await ana.screenshot('local/details-times')

  for (const route of ['Helpers', 'Location', 'BuyerContact']) {
    await pressBackKey(ana)
    await expectRoute(ana, `LocalDeliveryDetails${route}`)
  }
  await expect.poll(() => button(ana, 'Next').count()).toBe(1)
  for (const route of ['Location', 'Helpers', 'TimeFrame']) await next(ana, `LocalDeliveryDetails${route}`)
  await pressEach(timeChips(ana), 1)
  await next(ana, 'LocalDeliveryDetailsReview')
  expect(await control.requests({ path: TERMS })).toHaveLength(asked)
  await button(ana, 'Confirm details').click({ trial: true })
  await ana.screenshot('local/details-review')
  await button(ana, 'Confirm details').dblclick()

  await button(ana, 'Edit details').click()
  await expectRoute(ana, 'LocalDeliveryDetailsReview')
  await button(ana, 'Confirm details').click()
  await expectRoute(ana, 'Checkout')
  await button(ana, 'Place order').click({ trial: true })
  await ana.screenshot('local/furniture-confirmed')
  await placeOrder(ana)
  await expect.poll(() => ordersOfItem(ana, itemId)).toHaveLength(1)
  await page.getByText('What happens next').waitFor()
  const [order] = await ordersOfItem(ana, itemId)
  const notes = '2 flights of stairs\n\nNotes: Narrow door'
  expect(order).toMatchObject({
    localPartnerId: 2,
    shipping: 4900,
    local: { helpers: 2, notes, windows: { length: 3 } },
  })

  const cora = await ana.secondPhone()
  await openOrder(cora, CORA, { itemId })
  await sellerUpToTimes(cora)
  await pressEach(choice(cora, /[ap]m$/), 0, 2)
  await cora.screenshot('local/details-seller-times')
  await next(cora, 'LocalDeliveryDetailsReview')
  await button(cora, 'Confirm details').click({ trial: true })
  await cora.screenshot('local/details-seller-review')
  await button(cora, 'Confirm details').dblclick()
  await step(cora, 'Pickup planned').waitFor()
  expect((await ordersOfItem(cora, itemId))[0]?.pickup).toMatchObject({
    ...order?.local?.windows[2],
    notes: 'Elevator',
  })
  expect(await control.requests({ method: 'POST', path: '/v1/local/*/*/*' })).toHaveLength(1)
})

journey('another address takes the confirmation away, and the earlier answers stay', async (app) => {
  const { id } = await listLocally(app, CORA, 'Velvet sofa')
  await app.openAs(ANA)
  await checkOutLocally(app, id, { type: 'create-offer', price: 10_000 })
  await button(app, 'Add details').click()
  for (const route of ['Location', 'Helpers', 'TimeFrame']) await next(app, `LocalDeliveryDetails${route}`)
  await pressEach(timeChips(app), 0, 1, 2)
  await next(app, 'LocalDeliveryDetailsReview')
  await button(app, 'Confirm details').click()

  await button(app, 'Edit details').click()
  await button(app, 'Edit: Phone number').click()
  await button(app, 'Edit: Address').click()
  await choice(app, /New York/).click()
  await chosen(app, /New York/).waitFor()
  await goBack(app)
  await expectRoute(app, 'LocalDeliveryDetailsBuyerContact')
  await app.page
    .getByRole('alert')
    .getByText(/can't deliver this item to this address/)
    .last()
    .waitFor()
  expect(await button(app, 'Next').isDisabled()).toBe(true)
  await app.screenshot('local/details-unserved')

  await button(app, 'Edit: Address').click()
  await choice(app, /San Francisco/).click()
  await chosen(app, /San Francisco/).waitFor()
  for (const route of ['LocalDeliveryDetailsBuyerContact', 'LocalDeliveryDetailsReview', 'Checkout']) {
    await pressBackKey(app)
    await expectRoute(app, route)
  }
  await button(app, 'Add details').click()
  for (const route of ['Location', 'Helpers', 'TimeFrame', 'Review']) await next(app, `LocalDeliveryDetails${route}`)
  await button(app, 'Confirm details').click()
  await button(app, 'Send offer').click()
  await button(app, 'Yes').click()
  await expect.poll(() => app.control.findOffers(id)).toMatchObject([{ local: { helpers: 1, windows: { length: 3 } } }])

  const [offer] = await app.control.findOffers(id)
  await callAs(app, CORA, `POST /v1/offer/${offer?.id}/accept`)
  expect(await ordersOfItem(app, id)).toMatchObject([{ total: offer?.shown?.total, local: { helpers: 1 } }])
})

journey('a seller with no time cancels from the details flow', async (app) => {
  const { id } = await listLocally(app, CORA, 'Velvet sofa')
  const order = await app.control.placeOrder({ buyer: ANA, itemIds: [id] })
  await openOrder(app, CORA, order)
  await sellerUpToTimes(app)
  await choice(app, /not available/).click()
  await next(app, 'LocalDeliveryDetailsSellerCancelOrder')
  await button(app, 'Never mind').click()
  await chosen(app, /not available/).waitFor()
  await next(app, 'LocalDeliveryDetailsSellerCancelOrder')
  await button(app, 'Cancel order').last().click({ trial: true })
  await app.screenshot('local/details-cancel')
  await button(app, 'Cancel order').last().dblclick()
  await expectRoute(app, 'OrderCancellationSuccess')
  expect(await ordersOfItem(app, id)).toMatchObject([{ state: 'cancelled', cancelReasonId: '16' }])
  expect(await app.page.getByRole('alertdialog').count()).toBe(0)
  await app.control.checkBooks()
})

journey('a chat’s sheet leads to the checkout, and the details flow gets over a failed load', async (app) => {
  const { id: itemId } = await listLocally(app, CORA, 'Velvet sofa')
  await app.openAs(ANA, `/item/${itemId}`)
  await button(app, 'Buy now').waitFor()
  await openRoute(app, 'LocalDeliveryBottomSheet', { itemId })
  await button(app, 'Next').click({ trial: true })
  await app.screenshot('local/how-it-works')
  await button(app, 'Next').dblclick()
  await button(app, 'Add details').click({ trial: true })
  expect(await isRouteOpen(app, 'LocalDeliveryBottomSheet')).toBe(false)

  await app.control.addFault({ kind: 'crash', path: TERMS })
  await button(app, 'Add details').click()
  await button(app, 'Try again').waitFor()
  await app.control.clearFaults()
  await button(app, 'Try again').click()
  await next(app, 'LocalDeliveryDetailsLocation')
})
