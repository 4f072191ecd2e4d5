/*
 * Puts a lamp up for sale and likes items through the API, and types the price of an offer in the
 * app.
 */
import type { App } from './app.ts'
import { callAs } from './checkout.ts'
import { button } from './find.ts'

export const ANA = 'ana@example.com'
export const BEN = 'ben@example.com'
export const CORA = 'cora@example.com'

/**
 * The price is in cents, so 4000 is $40.
 */
export const listLamp = ({ control }: App, price = 4000) => control.listItem({ seller: BEN, name: 'Brass lamp', price })

export const priceField = ({ page }: App) => page.getByRole('textbox', { name: 'Your offer' })

/** The button wakes only once the typed price has settled. */
export async function namePrice(app: App, price: string, submit = 'Next') {
  await priceField(app).fill(price)
  // The click itself waits for the button to be enabled, so no pause is needed after the typing.
  await button(app, submit).click()
}

export const likeAs = (app: App, email: string, itemId: string) => callAs(app, email, `POST /v1/item/${itemId}/like`)
