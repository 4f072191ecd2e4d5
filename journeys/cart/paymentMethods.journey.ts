import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { choice, chosen, field, fillCard } from '../support/forms.ts'
import { journey } from '../support/journey.ts'
import { openRoute } from '../support/navigation.ts'

async function openMethods(app: App) {
  await app.openAs('cora@example.com')
  await openRoute(app, 'PaymentMethodList')
}

journey(
  'a refused card keeps its entries; the added one is the default until it is deleted, also without an answer',
  async (app) => {
    const { page, control } = app
    await openMethods(app)
    await button(app, 'Add new card').click()
    await fillCard(app, '5555555555554444', '000')
    await button(app, 'Add card').click()
    await page.getByText('That security code doesn’t match your card.').waitFor()
    await button(app, 'OK').click()
    expect(await field(app, 'Card number').inputValue()).toBe('5555 5555 5555 4444')

    await field(app, 'Security code').fill('737')
    await button(app, 'Add card').dblclick()
    await chosen(app, /4444/).waitFor()
    expect(await control.requests({ method: 'POST', path: '/v1/payment/methods/card' })).toHaveLength(2)
    const kept = [
      await control.requests(),
      await control.events(),
      app.consoleLines,
      await page.evaluate('({ ...localStorage })'),
    ]
    expect(JSON.stringify(kept)).not.toMatch(/5555 ?5555/)

    await choice(app, /4444/).locator('..').getByRole('button', { name: 'Remove payment method' }).click()
    await control.addFault({ kind: 'lose', method: 'DELETE' })
    await button(app, 'Delete').click()
    await button(app, 'OK').click()
    await chosen(app, /1111/).waitFor()
    await choice(app, /Zip/).click({ position: { x: 20, y: 20 } })
    await chosen(app, /Zip/).waitFor()
  },
)

journey('PayPal and Venmo are connected after a cancellation, a failure and a missing app', async (app) => {
  const { page, control } = app
  async function connect(service: string, answer: string) {
    await button(app, `Connect ${service}`).click()
    await page.getByRole('alertdialog').getByRole('button', { name: answer }).click()
  }

  await openMethods(app)
  await choice(app, /PayPal/).click()
  await connect('PayPal', 'Cancel')
  await connect('PayPal', 'Fail')
  await page.getByText("We couldn't reach our payment service.").waitFor()
  await button(app, 'OK').click()
  await connect('PayPal', 'Approve')
  await button(app, 'Connect PayPal').waitFor({ state: 'detached' })
  await chosen(app, /PayPal/).waitFor()

  await choice(app, /Venmo/).click()
  await connect('Venmo', 'Not installed')
  await button(app, 'Pay another way').click()
  await connect('Venmo', 'Fail')
  await page.getByText(/couldn't connect your account/).waitFor()
  await connect('Venmo', 'Approve')
  await chosen(app, /@sample-buyer/).waitFor()
  expect(await control.requests({ method: 'POST', path: '/v1/payment/methods/*' })).toHaveLength(2)
})
