import { expect } from 'vitest'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, COVERS, expectRoute, expectRouteOpen, goBack, openCover, openRoute } from '../support/navigation.ts'

journey('tabs report their taps, and the dot on Sell goes for good with the first visit', async (app) => {
  await app.open()
  await app.page.getByRole('tab', { name: 'Sell, tab 3 of 5, new' }).waitFor()

  await bottomTab(app, 'Inbox').click()
  await expectRouteOpen(app, 'Inbox')
  await bottomTab(app, 'Sell').click()
  await expectRoute(app, 'Sell')
  await expect
    .poll(() => app.control.events({ eventId: 'footer_sell_tap' }))
    .toMatchObject([{ fields: { homeScreenType: 'InboxTab' } }])

  await app.open()
  await expect.poll(async () => (await app.control.events({ eventId: 'app_launch' })).length).toBe(2)
  await app.page.getByRole('tab', { name: 'Sell, tab 3 of 5', exact: true }).waitFor()
})

journey('the Inbox and Profile tabs count what waits for the user', async (app) => {
  await app.openAs('ana@example.com')
  await app.page.getByRole('tab', { name: /^Inbox, tab 4 of 5, \d+ new/ }).waitFor()
  await app.openAs('ben@example.com')
  await app.page.getByRole('tab', { name: /^Profile, tab 5 of 5, \d+ new/ }).waitFor()
  await app.screenshot('navigation/badges')
})

journey('a screen hides the tabs until it is left, and a modal or a sheet closes back onto it', async (app) => {
  await app.open()
  await bottomTab(app, 'Sell').click()

  await openRoute(app, 'Licenses')
  await app.page.getByRole('heading', { name: /Licenses/i }).waitFor()
  await bottomTab(app, 'Sell').waitFor({ state: 'hidden' })

  for (const name of COVERS) {
    await openCover(app, name)
    await (name === 'WebStack' ? button(app, 'Close').click() : app.page.keyboard.press('Escape'))
    await expectRoute(app, 'Licenses')
  }

  await goBack(app)
  await expectRoute(app, 'Sell')
  await bottomTab(app, 'Sell').waitFor()
})

journey('a route opened from inside a modal closes it and stands in the tab the user was in', async (app) => {
  await app.openAs('ana@example.com')
  await bottomTab(app, 'Sell').click()

  for (const covering of COVERS) {
    await openCover(app, covering)
    await openRoute(app, 'Licenses')
    await expectRoute(app, 'Licenses')
    await goBack(app)
    await expectRoute(app, 'Sell')
  }

  // This tab was never visited, and must still get its first screen.
  await openRoute(app, 'EditProfile')
  await expectRoute(app, 'EditProfile')
  await goBack(app)
  await expectRoute(app, 'Profile')
})

journey('a screen that cannot be drawn offers a retry and a way back', async (app) => {
  await app.open()
  // Without its parameters.
  await openRoute(app, 'News')
  await app.page.getByRole('button', { name: 'Try again' }).click()
  await goBack(app)
  await expectRoute(app, 'ForYou')
})

journey('screens under a modal or under a linked screen are not drawn until they are uncovered', async (app) => {
  const homeTab = app.page.getByRole('tab', { name: /^Home, tab 1/, includeHidden: true })
  const galleryList = app.page.getByTestId('gallery.pages')
  const drawn = () => Promise.all([homeTab, galleryList].map((part) => part.evaluate((node) => node.checkVisibility())))

  await app.open('/gallery/item-grid')
  await galleryList.waitFor({ state: 'attached' })
  await expect.poll(drawn).toEqual([false, false])
  await goBack(app)
  await expect.poll(drawn).toEqual([false, true])
  await app.page.getByRole('button', { name: 'Close' }).click()
  await bottomTab(app, 'Home').waitFor()
})
