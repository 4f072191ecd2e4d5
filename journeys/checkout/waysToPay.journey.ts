import { expect } from 'vitest'
import { api } from '../../src/schema/api.ts'
import type { App } from '../support/app.ts'
import { callAs, checkOutLamp, orderPlaced, ordersOfItem, placeOrder } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, pressBackKey } from '../support/navigation.ts'
import { ANA, CORA } from '../support/offers.ts'

type Answer = 'Approve' | 'Cancel' | 'Fail'

const { Method } = api.PaymentMethod

async function checkOutWith(app: App, method: RegExp, buyer = ANA) {
  await app.openAs(buyer)
  const itemId = await checkOutLamp(app)
  await button(app, 'None').click()
  await button(app, /^Payment method/).click()
  await app.page.getByRole('radio', { name: method }).click({ position: { x: 30, y: 30 } })
  return itemId
}

async function connectThen(app: App, service: string, answer: Answer) {
  await button(app, new RegExp(`Connect.*${service}`)).click()
  await button(app, answer).click()
}

async function payThen(app: App, answer: Answer) {
  await button(app, 'Place order').click()
  await button(app, answer).click()
}

async function expectPaidBy(app: App, itemId: string, type: api.PaymentMethod.Method, executions: number) {
  await orderPlaced(app)
  expect(await ordersOfItem(app, itemId)).toMatchObject([{ method: { type } }])
  expect(await app.control.requests({ path: '/v1/transaction' })).toHaveLength(executions)
}

journey('Zip is cancelled, fails and buys', async (app) => {
  const itemId = await checkOutWith(app, /^zip/i)
  await payThen(app, 'Cancel')
  await app.page.getByText('Zip payment canceled').waitFor()
  await payThen(app, 'Fail')
  await app.page.getByText("Zip couldn't complete this payment.").waitFor()

  // Once Zip has approved, the purchase goes through, so the checkout can't be left any more.
  await app.control.addFault({ kind: 'hold', path: '/v1/payment/methods/quadpay' })
  await payThen(app, 'Approve')
  await expect.poll(() => app.control.requests({ path: '/v1/payment/methods/quadpay' })).toHaveLength(1)
  await pressBackKey(app)
  await app.control.clearFaults()
  await expectPaidBy(app, itemId, Method.QUADPAY, 1)
})

journey('Pay Later is cancelled, fails and buys', async (app) => {
  const itemId = await checkOutWith(app, /Pay Later/)
  await payThen(app, 'Cancel')
  await payThen(app, 'Fail')
  await app.page.getByText("We couldn't reach our payment service.").waitFor()
  await button(app, 'OK').click()
  await payThen(app, 'Approve')
  await expectPaidBy(app, itemId, Method.BRAINTREE_PAYPAL_CHECKOUT_FLOW, 1)
})

journey('PayPal is cancelled, fails and buys, and an expired connection leads to the other ways', async (app) => {
  const itemId = await checkOutWith(app, /PayPal$/, CORA)
  await connectThen(app, 'PayPal', 'Cancel')
  await connectThen(app, 'PayPal', 'Fail')
  await button(app, 'OK').click()
  await connectThen(app, 'PayPal', 'Approve')
  await placeOrder(app)
  await expectPaidBy(app, itemId, Method.BRAINTREE_PAYPAL, 1)

  await button(app, 'Continue shopping').click()
  await app.control.expirePaymentAccounts(CORA)
  // Her balance would cover it, but the last purchase's choice holds.
  await checkOutLamp(app)
  await placeOrder(app)
  await button(app, 'Change payment method').click()
  await expectRoute(app, 'PaymentMethodList')
})

journey('an expired Venmo account is connected again after a cancelled and a failed try, and buys', async (app) => {
  const itemId = await checkOutWith(app, /Venmo/)
  await connectThen(app, 'Venmo', 'Approve')
  await expectRoute(app, 'Checkout')
  await app.control.expirePaymentAccounts(ANA)

  await placeOrder(app)
  await connectThen(app, 'Venmo', 'Cancel')
  await connectThen(app, 'Venmo', 'Fail')
  await app.page.getByText("We couldn't connect your Venmo account.").waitFor()
  await button(app, 'OK').click()
  await placeOrder(app)
  await connectThen(app, 'Venmo', 'Approve')
  await placeOrder(app)
  await expectPaidBy(app, itemId, Method.VENMO, 3)
})

journey('a card asks for its security code, which goes out once and never as typed', async (app) => {
  const { page, control } = app
  const { addresses } = await callAs(app, ANA, 'GET /v1/address/deliver')
  const card = { addressId: addresses[0].id, braintreeNonce: 'sim.card.visa.0127.4403' }
  await callAs(app, ANA, 'POST /v1/payment/methods/card', card)
  const confirmWith = async (code: string) => {
    await placeOrder(app)
    const field = page.getByRole('textbox', { name: 'Security code' })
    expect(await field.inputValue()).toBe('')
    await field.pressSequentially(code)
    await button(app, 'Confirm code').click()
  }
  await app.openAs(ANA)
  const itemId = await checkOutLamp(app)

  await confirmWith('000')
  await page.getByText('That security code doesn’t match your card.').waitFor()
  await button(app, 'OK').click()
  const bodies: string[] = []
  page.on('request', (request) => bodies.push(request.postData() ?? ''))
  await confirmWith('7 3x7')
  await expectPaidBy(app, itemId, Method.CARD, 4)
  expect(bodies.filter((body) => body.includes('\u0003737'))).toEqual([])
  await control.checkBooks()
})
