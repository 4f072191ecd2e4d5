/*
 * Walks through the main screens as a visitor, as a newcomer and as a user with a history. Likes
 * and messages are first written to the backend, so that the later screens have something to show.
 * On each screen the walk waits for a telling element, then for `look` to finish, before it moves
 * on.
 */
import type { App } from './app.ts'
import { callAs } from './checkout.ts'
import { button } from './find.ts'
import { bottomTab, openRoute } from './navigation.ts'
import { skipSavePrompt } from './savePrompt.ts'
import { searchFor } from './searchBar.ts'

const ANA = 'ana@example.com'

/** Opens one main screen after the other, and calls `look` once it has its content. */
export async function visitMainScreens(app: App, look: (screen: string) => Promise<void>) {
  const { page, control } = app
  const heading = (name: string | RegExp) => page.getByRole('heading', { name })
  // A button with a price in its name, such as "$120", is the sign that items have loaded.
  const tile = page.getByRole('button', { name: /\$\d/ })
  async function arrive(screen: string, sign: ReturnType<typeof heading>) {
    // A trial click waits until the element is visible, enabled, at rest and not covered, but does
    // not press it. So `look` gets a settled screen, and the walk stays where it is.
    await sign.first().click({ trial: true })
    await look(screen)
  }

  // The lamp serves many screens: its like fills Likes, its message the Inbox and the chat, and
  // its id opens the item and the checkout.
  const lamp = await control.listItem({ seller: 'ben@example.com', name: 'Brass lamp', price: 12_000 })
  await callAs(app, ANA, `POST /v1/item/${lamp.id}/like`)
  await control.writeMessages({ from: 'ben@example.com', to: ANA, itemId: lamp.id, texts: ['It comes with a bulb.'] })
  // Nothing here makes this order. The backend has to hold a delivered one of this buyer's
  // already, for the Order screen at the end.
  const [order] = await control.findOrders({ buyer: ANA, state: 'delivered' })

  await skipSavePrompt(app)
  await app.open()
  await arrive('Home of a visitor', tile)
  await openRoute(app, 'SignIn')
  await arrive('Sign-in', button(app, /email/i))

  await app.openAs('new@example.com')
  await bottomTab(app, 'Sell').click()
  await arrive('Sell of a newcomer', button(app, 'How to list'))

  await app.openAs(ANA)
  await arrive('Home', tile)
  await bottomTab(app, 'Likes').click()
  await arrive('Likes', tile)
  await bottomTab(app, 'Sell').click()
  await arrive('Sell', tile)
  await bottomTab(app, 'Inbox').click()
  await page.getByRole('tab', { name: /^Messages/ }).click()
  await arrive('Inbox', button(app, /It comes with a bulb/))
  await button(app, /It comes with a bulb/).click()
  await arrive('Chat', page.getByRole('textbox', { name: 'Write a message' }))

  await app.open()
  await searchFor(app, 'camera')
  // The screen on which the search starts can show prices too, so a tile alone would not prove
  // that the results are there.
  await button(app, 'Free shipping').waitFor()
  await arrive('Results', tile)
  await page.getByRole('textbox').click()
  // With the field in focus and emptied, the recent searches are expected in place of the results.
  await page.getByRole('textbox').clear()
  await arrive('Recent searches', heading('Recent searches'))
  await app.open(`/item/${lamp.id}`)
  await arrive('Item', button(app, 'Make offer'))
  await openRoute(app, 'Cart')
  await arrive('Cart', button(app, /^Check ?out/))
  await openRoute(app, 'CheckoutStack', { type: 'buy-now', itemId: lamp.id, delivery: { kind: 'standard' } })
  await arrive('Checkout', button(app, 'Place order'))
  await app.open('/sell')
  await arrive('Listing form', button(app, /^Title/))
  await app.open(`/order/${order?.itemId}`)
  await arrive('Order', button(app, /^Rate/))
}
