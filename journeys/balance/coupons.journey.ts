import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { checkOutLamp, orderPlaced, ordersOfItem, placeOrder } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { fill } from '../support/forms.ts'
import { journey } from '../support/journey.ts'
import { openRoute } from '../support/navigation.ts'

async function redeem(app: App, code: string) {
  await fill(app, { 'Promo code': code })
  await button(app, 'Apply').click()
}

journey('a promo code redeemed in a checkout lowers the total, once', async (app) => {
  const { page, control } = app
  await app.openAs('ana@example.com')
  const itemId = await checkOutLamp(app)
  await button(app, /^Coupon: /).click()

  await redeem(app, 'NOPE')
  await page.getByText('We don’t know this code').waitFor()
  expect(await button(app, 'Apply').isDisabled()).toBe(true)
  await redeem(app, 'NEXTDOOR')
  await page.getByText('Saved for another order').waitFor()
  await button(app, 'OK').click()
  await redeem(app, ' take20 ')
  await page.getByText('Your new coupon is ready.').waitFor()
  await redeem(app, 'TAKE20')
  await page.getByText('You have already used this code.').waitFor()
  await app.screenshot('balance/coupons')

  // The checkout has taken the best coupon by itself.
  const coupon = (name: string) => page.getByRole('group', { name })
  await coupon('Twenty for you').getByText('In use').waitFor()
  await coupon('Weekend treat').getByRole('button', { name: 'Apply coupon' }).click()
  await button(app, /^Coupon: \$5 off/).click()
  await coupon('Twenty for you').getByRole('button', { name: 'Apply coupon' }).click()
  await page.getByText('-$20.00').waitFor()
  await placeOrder(app)
  await orderPlaced(app)
  expect(await ordersOfItem(app, itemId)).toMatchObject([{ discount: 2000 }])
  await control.checkBooks()

  await app.open('/coupons')
  await page.getByRole('group', { name: 'From next door' }).waitFor()
  expect(await page.getByText('Twenty for you').count()).toBe(0)
  expect(await button(app, 'Apply coupon').count()).toBe(0)
})

journey('a code whose answer was lost shows its coupon after the next try', async (app) => {
  const { page, control } = app
  await app.openAs('ben@example.com', '/coupons')
  await page.getByText('No coupons right now').waitFor()
  await control.addFault({ kind: 'lose', path: '/v1/promotion/redeem' })
  await redeem(app, 'TAKE20')
  await expect.poll(async () => (await control.wallet('ben@example.com')).couponIds).toHaveLength(1)
  await page.getByRole('progressbar').waitFor({ state: 'detached' })
  await control.clearFaults()
  await button(app, 'Apply').click()
  await page.getByRole('group', { name: 'Twenty for you' }).waitFor()
})

journey('credits show their expiry, and a failed load is not "no credits"', async (app) => {
  const { page, control } = app
  await app.openAs('ana@example.com')
  await control.addFault({ kind: 'crash', path: '/v1/credit/history', times: 1 })
  await openRoute(app, 'Credits')
  await button(app, 'Try again').click()
  await page.getByText(/^\$5\.00 expires on \d/).waitFor()
  await page.getByText('Thanks for shopping with us').waitFor()
  await app.screenshot('balance/credits')
})
