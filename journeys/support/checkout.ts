/*
 * Sets up purchases through the API and walks the checkout by its buttons. A journey lists a lamp
 * and opens its checkout, may add a card, places the order and waits for the confirmation. The
 * orders can then be looked up in the backend.
 */
import type { App } from './app.ts'
import { button } from './find.ts'
import { fill, fillCard } from './forms.ts'
import { expectRoute, openRoute } from './navigation.ts'

/**
 * 12_000 cents become "$120.00", and 123_456 become "$1,234.56".
 */
export const dollars = (cents: number) => (cents / 100).toLocaleString('en-US', { style: 'currency', currency: 'USD' })

/** A call of the API as that user, in JSON. */
export async function callAs({ control, backend }: App, email: string, signature: string, body?: object) {
  // "POST /v1/item/5/like" splits at the space into the method and the path. Each call signs in
  // anew for its token, and a successful answer has to be JSON even where the caller ignores it.
  const [method, path] = signature.split(' ')
  const json = 'application/json'
  const { token } = await control.signIn(email)
  const headers = { Authorization: `Bearer ${token.accessToken}`, 'Content-Type': json, Accept: json }
  const response = await fetch(backend.origin + path, { method, headers, body: body && JSON.stringify(body) })
  if (!response.ok) throw new Error(`${signature}: ${await response.text()}`)
  return response.json()
}

/** Ben lists a lamp, and the signed-in user goes to its checkout. */
export async function checkOutLamp(app: App, args: object = {}) {
  const { id } = await app.control.listItem({ seller: 'ben@example.com', name: 'Brass lamp', price: 12_000 })
  // `args` comes last, so it can replace the type or the delivery as well as add to them.
  await openRoute(app, 'CheckoutStack', { type: 'buy-now', itemId: id, delivery: { kind: 'standard' }, ...args })
  return id
}

/** With a street, the card is billed to a new address there. */
export async function addCard(app: App, number: string, street?: string) {
  await button(app, /^Payment method/).click()
  await button(app, 'Add new card').click()
  await fillCard(app, number)
  if (street) {
    await button(app, /118 Alder Street/)
      .last()
      .click()
    await button(app, 'Add new address').click()
    await fill(app, { 'First name': 'Ana', 'Last name': 'Rivera', 'Street address': street, 'ZIP code': '94607' })
    // No step here picks the state, so saving waits until the form shows CA.
    await button(app, 'State, CA').waitFor()
    await button(app, 'Save').click()
    await button(app, new RegExp(street)).waitFor()
  }
  await button(app, 'Add card').click()
  await expectRoute(app, 'Checkout')
  // Back on the checkout, a number that ends in 4242 has to turn up as "4242" in the payment row.
  // Until then the new card is not the one shown there.
  await button(app, new RegExp(`^Payment method.*${number.slice(-4)}`)).waitFor()
}

export async function placeOrder(app: App) {
  await button(app, 'Place order').click()
  await button(app, 'Yes').click()
}

export const orderPlaced = ({ page }: App) => page.getByRole('heading', { name: 'Your order is placed' }).waitFor()

export const ordersOfItem = async ({ control }: App, itemId: string) =>
  (await control.findOrders()).filter(({ itemIds }) => itemIds.includes(itemId))
