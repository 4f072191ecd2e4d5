import { expect } from 'vitest'
import { testIDs } from '../../src/design/testIDs.ts'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, expectRouteOpen, goBack, isRouteOpen, openRoute } from '../support/navigation.ts'
import { pull } from '../support/refresh.ts'

const [ANA, BEN, CORA] = ['ana@example.com', 'ben@example.com', 'cora@example.com'] as const

const text = ({ page }: App, words: string | RegExp) => page.getByText(words).last()
const removeButtons = (app: App) => button(app, 'Remove from cart')
const dollars = (cents: number) => `$${(cents / 100).toFixed(2)}`

async function openItemWithBothWays(app: App) {
  const items = await app.control.findItems({ status: 'ON_SALE', seller: BEN })
  const item = items.find(({ shippingClassId, localPartnerId }) => shippingClassId !== null && localPartnerId)
  if (!item) throw new Error('Ben has no item that is both shipped and delivered')
  await app.openAs(CORA, `/item/${item.id}`)
  await button(app, 'Add to cart').first().click()
  return item
}

journey('shipping leads into the cart and to more of the seller, and two items make a bundle', async (app) => {
  const { page, control } = app
  const first = await openItemWithBothWays(app)
  const second = await control.listItem({ seller: BEN, name: 'Hand-painted teapot', price: 8400 })
  await button(app, /Standard shipping/).dblclick()
  const sheet = page.getByRole('dialog', { name: 'Added to cart' })
  await sheet.getByRole('button', { name: /Hand-painted teapot/ }).click()

  await expectRoute(app, 'ItemDetail', { itemId: second.id })
  await button(app, 'Add to cart').first().dblclick()
  await sheet.getByText('You have 2 items from Ben Okafor in your cart').waitFor()
  await sheet.getByRole('button', { name: 'Go to cart' }).click()
  await text(app, 'Bundle of 2 items').waitFor()
  await text(app, dollars(first.price + second.price)).waitFor()
  expect(await control.requests({ method: 'POST', path: '/v1/cart/entries' })).toHaveLength(2)
  await expect
    .poll(() => control.events({ eventId: 'item_slide_up_modal_dismiss' }))
    .toMatchObject([{ fields: { source: ['new_item'] } }, { fields: { source: ['cart'] } }])

  await button(app, 'Make offer').click()
  await page.getByRole('dialog').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await control.makeOffer({
    buyer: CORA,
    itemIds: [first.id, second.id],
    price: Math.round((first.price + second.price) * 0.009) * 100,
  })
  await pull(app)
  await text(app, 'In a bundle offer').waitFor()
  await button(app, 'Check out').click()
  await button(app, 'Keep my offers').click()
  expect(await isRouteOpen(app, 'CheckoutStack')).toBe(false)
  await button(app, 'Keep my offers').waitFor({ state: 'detached' })
  await button(app, 'Check out').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Check out' }).click()
  await expectRouteOpen(app, 'CheckoutStack')
})

journey('local delivery goes past the cart', async (app) => {
  await openItemWithBothWays(app)
  await app.page
    .getByRole('dialog')
    .getByRole('button', { name: /Local delivery/ })
    .click()
  await expectRouteOpen(app, 'CheckoutStack')
  expect(await app.control.requests({ method: 'POST', path: '/v1/cart/entries' })).toEqual([])
})

journey('a full cart leads to the cart, and an item sold meanwhile is offered no longer', async (app) => {
  const { control } = app
  const { id } = await control.listItem({ seller: BEN, name: 'Hand-painted teapot' })
  await app.openAs(ANA, `/item/${id}`)
  await control.addFault({
    kind: 'refuse',
    code: 'INSUFFICIENT_STORAGE',
    method: 'POST',
    path: '/v1/cart/entries',
    times: 1,
  })
  await button(app, 'Add to cart').first().click()
  await app.page.getByRole('dialog').getByRole('button', { name: 'View cart' }).click()
  await text(app, 'Sold by Ben Okafor').waitFor()
  await goBack(app)

  await button(app, 'Add to cart').first().waitFor()
  await control.changeItem({ id, status: 'TRADING' })
  await button(app, 'Add to cart').first().click()
  await text(app, 'This item is no longer for sale.').waitFor()
  await button(app, 'OK').click()
  await app.page.getByTestId(testIDs.itemDetailScreen.statusBanner.ID).getByText('Sold').waitFor()
  await expect.poll(() => button(app, 'Add to cart').count()).toBe(0)
})

journey('the cart tells of failures and of what was sold, and a double press removes one item', async (app) => {
  const { control } = app
  await app.openAs(ANA)
  await control.addFault({ kind: 'crash', path: '/v1/cart/open', times: 1 })
  await openRoute(app, 'Cart')
  await button(app, 'Try again').click()
  await text(app, '3 people have this in their carts').waitFor()

  await control.addFault({ kind: 'drop', method: 'DELETE', path: '/v1/cart/entries', times: 1 })
  await removeButtons(app).last().click()
  await text(app, /couldn't remove this item/).waitFor()
  await text(app, /couldn't remove this item/).waitFor({ state: 'detached' })
  expect(await removeButtons(app).count()).toBe(3)

  // The second press comes the moment that the row has left, however busy the machine is.
  await removeButtons(app).evaluateAll(([, row, neighbour]: HTMLElement[]) => {
    new MutationObserver((_, observer) => {
      if (row?.isConnected) return
      observer.disconnect()
      neighbour?.click()
    }).observe(document.body, { childList: true, subtree: true })
    row?.click()
  })
  await expect.poll(() => removeButtons(app).count()).toBe(2)
  expect(await control.requests({ method: 'DELETE', path: '/v1/cart/entries' })).toHaveLength(2)

  await control.clearLogs()
  await goBack(app)
  await openRoute(app, 'Cart')
  await expect.poll(() => control.events({ eventId: 'cart_view' })).toHaveLength(1)
  const [view] = await control.events({ eventId: 'cart_view' })
  for (const id of (view?.fields.itemIds ?? []) as string[])
    await control.changeItem({ id, status: 'TRADING', buyer: CORA })
  await pull(app)
  await text(app, 'No longer available').waitFor()
  expect(await button(app, 'Check out').isDisabled()).toBe(true)
})

journey('a seller who often cancels can be asked first, or bought from all the same', async (app) => {
  const { id } = await app.control.listItem({ seller: 'dev@example.com', name: 'Hand-painted teapot' })
  const warning = app.page.getByRole('dialog').filter({ hasText: 'Check with the seller first' })
  await app.openAs(ANA, `/item/${id}`)
  await button(app, 'Add to cart').first().click()
  await warning.getByRole('button', { name: 'Message seller' }).click()
  await expectRoute(app, 'Chat', { itemId: id })
  await goBack(app)

  await button(app, 'Add to cart').first().click()
  await warning.getByRole('button', { name: 'Add to cart' }).click()
  await button(app, 'Go to cart').waitFor()
})
