import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { callAs } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { whileAway } from '../support/foreground.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, expectRoute, openRoute } from '../support/navigation.ts'
import { field, submitLogin } from '../support/signIn.ts'
import { standInsOf } from '../support/standIns.ts'

/**
 * With `disabled: false`, a switch isn't found while it is disabled, so a click waits until it can
 * be used.
 */
const setting = ({ page }: App, topic: string, name: string, checked: boolean) =>
  page.getByRole('group', { name: topic, exact: true }).getByRole('switch', { name, checked, disabled: false })

const method = ({ page }: App, name: string, checked: boolean) =>
  page.getByTestId('notificationsDeliveryMethods').getByRole('switch', { name, checked, disabled: false })

journey('notification switches are as set after a restart, and a refused one comes back', async (app) => {
  const { page, control } = app
  const standIns = standInsOf(app)
  // The argument is the state to look for, not the one to set: `likes(true).click()` turns the
  // switch off.
  const likes = (checked: boolean) => setting(app, 'Likes on your items', 'Push notifications', checked)
  await app.openAs('ana@example.com', '/notification-settings')
  await standIns.set('notifications.requestPermission', 'refuse')

  // Turning a delivery method off turns it off for the topics as well.
  await method(app, 'Email', true).click()
  await setting(app, 'Likes on your items', 'Email', false).waitFor()
  // The other direction: turning on text messages for one topic turns on the method itself.
  await setting(app, 'Order updates', 'Text messages', false).click()
  await method(app, 'Text messages', true).waitFor()
  await likes(true).click()
  await likes(false).waitFor()
  // Switching pushes off needs no permission, so the phone mustn't have been asked yet.
  expect(await standIns.given('notifications.requestPermission')).toEqual([])

  // Only the next save is refused. The switch has to return to off, and the attempt asks for the
  // permission once.
  await control.addFault({ kind: 'refuse', method: 'PUT', path: '/v1/notification/settings', times: 1 })
  await likes(false).click()
  await page.getByText('That didn’t work. Please try again.').waitFor()
  await likes(false).waitFor()
  expect(await standIns.given('notifications.requestPermission')).toHaveLength(1)

  // The restart shows what was really saved: the refused change is absent, the two earlier ones
  // are there.
  await app.open('/notification-settings')
  await likes(false).waitFor()
  await method(app, 'Email', false).waitFor()
  await setting(app, 'Order updates', 'Text messages', true).waitFor()
  // The permission was refused before, so switching on now leads to the phone's settings.
  await likes(false).click()
  await expect.poll(() => standIns.given('appSettings.open')).toHaveLength(1)
})

journey('the banner about pushes goes when they have been allowed in the phone’s settings', async (app) => {
  const standIns = standInsOf(app)
  await app.openAs('ana@example.com')
  await standIns.set('notifications.requestPermission', 'refuse')
  await bottomTab(app, 'Inbox').click()
  await app.page.getByRole('tab', { name: /^Messages/ }).click()
  await button(app, 'Turn on').click()
  await button(app, 'Open settings').click()
  await expect.poll(() => standIns.given('appSettings.open')).toHaveLength(1)

  // The permission changes while the app is in the background, and the banner has to notice on
  // return, without a press.
  await whileAway(app, () => standIns.set('notifications.getPermission', { answer: 'authorized' }))
  await button(app, 'Open settings').waitFor({ state: 'detached' })
})

/** Whether a tab can be pressed in the bar's first frame, when the finger may still be on the footer before it. */
const doesTabTakePressAtFirst = ({ page }: App) =>
  page.evaluate<boolean>(`new Promise((resolve) => {
    function look() {
      const tab = document.querySelector('[role=tab][aria-label^="Sell, tab"]')
      const { x, y, width, height } = tab.getBoundingClientRect()
      if (height === 0) requestAnimationFrame(look)
      else resolve(tab.contains(document.elementFromPoint(x + width / 2, y + height / 2)))
    }
    look()
  })`)

// The finger that presses "Update" twice may come down on the tab bar that takes the footer's
// place. So the journey checks both that one save is sent and that the bar takes no press in its
// first frame.
journey('name, text and photo are as set after a restart, and others see them', async (app) => {
  const { page, control } = app
  await page.context().grantPermissions(['camera'])
  await app.openAs('ben@example.com')
  await bottomTab(app, 'Profile').click()
  await button(app, 'Edit profile').click()
  await field(app, 'Display name').fill('Ben’s Attic')
  await field(app, 'About you').fill('Old cameras, new homes.')
  await button(app, 'Change photo').click()
  await expectRoute(app, 'Camera')
  await button(app, 'Take photo').click()
  await button(app, 'Use photo').click()
  await page.getByRole('img', { name: 'Your new photo' }).waitFor()
  // Started before the press and awaited only after it, because the bar's first frame would be
  // over by the time a later call reached the page. Until then the tab has height 0 and the script
  // looks again at each frame.
  const takesPressAtFirst = doesTabTakePressAtFirst(app)
  await button(app, 'Update').dblclick()
  await expectRoute(app, 'Profile')
  expect(await takesPressAtFirst).toBe(false)
  expect(await control.requests({ method: 'PUT', path: '/v1/profile' })).toHaveLength(1)

  await app.open()
  await openRoute(app, 'EditProfile')
  expect(await field(app, 'Display name').inputValue()).toBe('Ben’s Attic')
  expect(await field(app, 'About you').inputValue()).toBe('Old cameras, new homes.')
  // Nothing differs from the saved profile, so there is nothing to update.
  expect(await button(app, 'Update').isDisabled()).toBe(true)

  const ana = await app.secondPhone()
  const [item] = await control.findItems({ seller: 'ben@example.com', status: 'ON_SALE' })
  await ana.openAs('ana@example.com', `/item/${item?.id}`)
  const seller = ana.page.getByRole('button', { name: /^Ben’s Attic/ })
  await seller.scrollIntoViewIfNeeded()
  // The source has to point to an upload, which shows that the new photo has reached another
  // user's phone.
  await expect.poll(() => seller.locator('img').first().getAttribute('src')).toContain('/img/upload/')
})

journey('a name whose save went unanswered can be put back', async (app) => {
  const { page, control } = app
  await app.openAs('ben@example.com')
  await openRoute(app, 'EditProfile')
  const name = await field(app, 'Display name').inputValue()
  // The answer to the first save is lost, so the app can't know whether "Bem" was stored.
  await control.addFault({ kind: 'lose', path: '/v1/profile', times: 1 })
  // The second round types the original name. It equals what the form first loaded, yet it must be
  // sent, or "Bem" could remain in the backend.
  for (const typed of ['Bem', name]) {
    await field(app, 'Display name').fill(typed)
    await button(app, 'Update').click()
    if (typed !== name) await button(app, 'OK').click()
  }
  await page.getByText('Edit profile').waitFor()
  // Asks the backend itself, since the screen alone wouldn't prove what was stored.
  expect((await callAs(app, 'ben@example.com', 'GET /v1/users/self')).user.name).toBe(name)
})

journey('once an account is deleted, Home says so', async (app) => {
  await app.openAs('new@example.com')
  await openRoute(app, 'EditAccount')
  await button(app, 'Delete account').click()
  await app.page.getByRole('checkbox', { name: 'Something else' }).click()
  await button(app, 'Delete account').click()
  await button(app, 'Delete').click()
  await app.page.getByText('Your account has been deleted.').waitFor()
  await expectRoute(app, 'ForYou')
})

// Ana is kept by her balance, the new seller by an open order. Once that order is cancelled the
// seller can go, and the rest checks what remains: no sign-in and no items on sale, but Ana's chat
// and order still open.
journey('an account with a balance or an open order stays; one without is gone for good', async (app) => {
  const { page, control } = app
  const ana = await app.secondPhone()
  await ana.openAs('ana@example.com')
  await openRoute(ana, 'EditAccount')
  await button(ana, 'Delete account').click()
  await ana.page.getByText('You still have $42.50').waitFor()
  await button(ana, 'Transfer balance').click()
  await expectRoute(ana, 'TransferBalance')

  const list = (name: string) => control.listItem({ seller: 'new@example.com', name, price: 4000 })
  // The boots get an order and the lamp a message, so that the deleted account leaves one of each
  // behind.
  const [boots, lamp] = [await list('Red boots'), await list('Brass lamp')]
  const order = await control.placeOrder({ buyer: 'ana@example.com', itemIds: [boots.id] })
  await control.writeMessages({
    from: 'ana@example.com',
    to: 'new@example.com',
    itemId: lamp.id,
    texts: ['Still there?'],
  })
  await app.openAs('new@example.com')
  await openRoute(app, 'EditAccount')
  await button(app, 'Delete account').click()
  await page.getByText('once all your orders are complete').waitFor()

  // With its only open order cancelled, the account may be deleted.
  await control.moveOrder({ id: order.id, step: 'cancel' })
  await button(app, 'Delete account').click()
  await page.getByRole('checkbox', { name: 'I have another account' }).click()
  // A plain refusal comes first: nothing has been deleted, and the reason chosen above still
  // serves for the next try.
  await control.addFault({ kind: 'refuse', path: '/v1/me/delete', times: 1 })
  await button(app, 'Delete account').click()
  await button(app, 'Delete').click()
  await button(app, 'OK').click()
  // Now the answer is lost, so the account may be gone without the app knowing. The try after this
  // one must still end in the message of success.
  await control.addFault({ kind: 'lose', path: '/v1/me/delete', times: 1 })
  await button(app, 'Delete account').click()
  await button(app, 'Delete').click()
  await page.getByText('Check your connection').waitFor()
  await button(app, 'OK').click()
  await button(app, 'Delete account').click()
  await button(app, 'Delete').click()
  await page.getByText('Your account has been deleted.').waitFor()
  await button(app, 'OK').click()
  await bottomTab(app, 'Profile').click()
  await button(app, 'Sign in').click()
  await page.getByTestId('signInTopScreen.loginButton').click()
  // The password was right before, so the refusal shows that the account is gone.
  await submitLogin(app, 'new@example.com')
  await page.getByText('This email address and password don’t match.').waitFor()

  const onSale = await control.findItems({ status: 'ON_SALE' })
  // The seller's id comes from the lamp, as the account can no longer be looked up by signing in.
  expect(onSale.filter(({ sellerId }) => sellerId === lamp.sellerId)).toEqual([])

  // Ana placed the order, so its `buyerId` is her own id, which makes her the guest of this chat.
  await openRoute(ana, 'Chat', { itemId: lamp.id, guestId: String(order.buyerId), chatSource: 0 })
  await ana.page.getByText('Still there?').waitFor()
  await ana.page.getByText('the other account no longer exists').waitFor()
  // The order must still open for the buyer, though its seller no longer exists.
  await openRoute(ana, 'OrderStatus', { itemId: boots.id })
  await button(ana, /^Red boots/).waitFor()
})
