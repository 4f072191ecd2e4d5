import type { OrderWish } from '../../backend/orders/orderControls.ts'
import type { App } from './app.ts'
import { button } from './find.ts'
import { pull } from './refresh.ts'

export const [ANA, BEN] = ['ana@example.com', 'ben@example.com']

export const dollars = (cents: number) => `$${(cents / 100).toFixed(2)}`

export const orderPage = ({ page }: App) => page.getByTestId('order-status')

/** Its spoken name goes on with "done", "now" or "to come". */
export const step = (app: App, title: string) => orderPage(app).getByRole('heading', { name: `${title}, ` })

/** A button of the open dialog or alert. */
export const answer = ({ page }: App, name: string) =>
  page.getByRole('dialog').or(page.getByRole('alertdialog')).getByRole('button', { name, exact: true }).last()

/** Ana buys a new listing of Ben's for $80. */
export async function buyLamp({ control }: App, wish: Partial<OrderWish> = {}) {
  const { id } = await control.listItem({ seller: BEN, name: 'Brass lamp', price: 8000 })
  return control.placeOrder({ buyer: ANA, itemIds: [id], ...wish })
}

export async function openOrder(app: App, email: string, { itemId }: { itemId: string }) {
  await app.openAs(email, `/order/${itemId}`)
  await orderPage(app).waitFor()
}

/** Pulls the page, which then shows the step. */
export async function findStep(app: App, title: string) {
  await pull(app)
  await step(app, title).waitFor()
}

export async function rate(app: App, stars: number, phrase?: string) {
  await button(app, `${stars} out of 5 stars`).click()
  if (phrase) await button(app, phrase).click()
  await submitRating(app)
}

export async function submitRating(app: App) {
  await app.page.getByRole('checkbox', { name: /Once I rate/ }).click()
  await button(app, 'Submit').dblclick()
}
