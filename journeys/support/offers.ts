import type { App } from './app.ts'
import { button } from './find.ts'

export const ANA = 'ana@example.com'
export const BEN = 'ben@example.com'
export const CORA = 'cora@example.com'

export const listLamp = ({ control }: App, price = 4000) => control.listItem({ seller: BEN, name: 'Brass lamp', price })

export const priceField = ({ page }: App) => page.getByRole('textbox', { name: 'Your offer' })

/** The button wakes only once the typed price has settled. */
export async function namePrice(app: App, price: string, submit = 'Next') {
  await priceField(app).fill(price)
  await button(app, submit).click()
}

export async function likeAs({ control, backend }: App, email: string, itemId: string) {
  const headers = { Authorization: `Bearer ${(await control.signIn(email)).token.accessToken}` }
  await fetch(`${backend.origin}/v1/item/${itemId}/like`, { method: 'POST', headers })
}

/** Presses the checkout's button and answers its question. */
export async function confirmCheckout(app: App, title: 'Send offer' | 'Place order') {
  await button(app, title).click()
  await button(app, 'Yes').click()
}

export const ordersOf = async ({ control }: App, itemId: string) =>
  (await control.findOrders()).filter(({ itemIds }) => itemIds.includes(itemId))
