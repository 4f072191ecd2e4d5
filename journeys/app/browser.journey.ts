import { expect } from 'vitest'
import { DESKTOP, PHONE } from '../support/app.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, expectRoute, openCover, openRoute, pressBackKey } from '../support/navigation.ts'
import { searchField } from '../support/searchBar.ts'
import { signOut } from '../support/signIn.ts'

journey(
  'with a mouse in a wide window the app stands phone-sized in the middle, and starts once',
  async ({ page, origin, control, screenshot }) => {
    await page.goto(`${origin}/search?keyword=lamp`)
    await page.frameLocator('iframe').getByRole('button', { name: 'Save this search' }).waitFor()
    expect(await page.locator('iframe').boundingBox()).toMatchObject({ x: 445, width: PHONE.width })
    await expect.poll(() => control.events({ eventId: 'app_launch' })).toHaveLength(1)
    await screenshot('browser/desk')

    await page.evaluate('history.back()')
    await page.frameLocator('iframe').getByRole('tab', { name: 'For you' }).click()
  },
  { viewport: DESKTOP },
)

journey('the browser’s back button is the phone’s back key: alert, sheet, screen, search field', async (app) => {
  await app.openAs('ana@example.com')
  await openRoute(app, 'Settings')
  await button(app, 'Sign out').dblclick()
  const alert = app.page.getByRole('alertdialog')
  await alert.waitFor()
  await pressBackKey(app)
  await alert.waitFor({ state: 'detached' })
  await expectRoute(app, 'Settings')

  await openCover(app, 'SavedSearchesSortBottomSheet')
  for (const below of ['Settings', 'ForYou']) {
    await pressBackKey(app)
    await expectRoute(app, below)
  }

  await searchField(app).click()
  await button(app, 'Go back').waitFor()
  await pressBackKey(app)
  await button(app, 'Go back').waitFor({ state: 'detached' })
  await bottomTab(app, 'Home').waitFor()
})

journey('a mouse drags a row of items, not the tab around it', async (app) => {
  await app.open()
  const tile = app.page.locator('img[src*="/img/photo/"][alt]:not([alt=""])').nth(2)
  await tile.hover()
  const before = await tile.boundingBox()
  // Together, or on a busy machine the pause between them would be a hold.
  await Promise.all([app.page.mouse.down(), app.page.mouse.move(20, (before?.y ?? 0) + 50, { steps: 5 })])
  await app.page.mouse.up()
  expect((await tile.boundingBox())?.x).toBeLessThan((before?.x ?? 0) - 100)
  await expectRoute(app, 'ForYou')
})

journey('a second window follows a sign-out in the first', async (app) => {
  await app.openAs('ana@example.com')
  const second = { ...app, page: await app.page.context().newPage() }
  await second.page.goto(app.origin)
  await bottomTab(second, 'Profile').waitFor()

  await Promise.all([second.page.waitForEvent('load', { timeout: 60_000 }), signOut(app)])
  await bottomTab(second, 'Profile').click()
  await button(second, 'Sign in').waitFor()
})
