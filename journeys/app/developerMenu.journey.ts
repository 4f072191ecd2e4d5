import { existsSync } from 'node:fs'
import { describe, expect } from 'vitest'
import { folderOf } from '../../tools/bundle.ts'
import type { App } from '../support/app.ts'
import { checkOutLamp, orderPlaced, placeOrder } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { field } from '../support/forms.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, expectRoute, goBack, openRoute } from '../support/navigation.ts'
import { standInsOf } from '../support/standIns.ts'

const toggle = ({ page }: App, name: string) => page.getByRole('switch', { name, exact: true })
const row = ({ page }: App, name: string) => page.getByRole('group', { name, exact: true })

async function openMenu(app: App) {
  await bottomTab(app, 'Home').hover()
  await app.page.mouse.down()
  await expectRoute(app, 'Debug')
  await app.page.mouse.up()
}

/** A press that meets the menu's scrolling is cancelled, so the row is brought into view first. */
async function pressRow(app: App, name: string) {
  await button(app, name).hover()
  await button(app, name).click()
}

journey('with both bodies switched to JSON an item is bought, and the log shows its events', async (app) => {
  const { page } = app
  await app.openAs('ana@example.com')
  await openMenu(app)
  await toggle(app, 'Use JSON for Accept header').click()
  await toggle(app, 'Use JSON for Content-Type header').click()
  await row(app, 'Lorvex API PR').getByRole('button', { name: 'Check' }).click()
  await page.getByText(/Vendaro API endpoint: http/).waitFor()
  await app.screenshot('developer/menu')

  await app.open()
  const types = new Set<string | undefined>()
  page.on('response', (response) => {
    if (!response.url().includes('/v1/') || response.request().method() === 'OPTIONS') return
    types.add(response.request().headers()['content-type']).add(response.headers()['content-type']?.split(';')[0])
  })
  await checkOutLamp(app)
  await placeOrder(app)
  await orderPlaced(app)
  expect([...types]).toEqual(['application/json'])

  await app.open()
  await openMenu(app)
  await toggle(app, 'Enable event logger').click()
  await app.screenshot('developer/menu-lower')
  await app.open('/balance')
  const logger = page.getByTestId('event-logger')
  await logger.getByText('my_balance_page_view').waitFor()
  await logger.getByText('my_balance_page_view').hover()
  await page.mouse.down()
  await page.mouse.move(0, 600, { steps: 8 })
  await page.mouse.up()
  await expect.poll(async () => (await logger.boundingBox())?.x).toBe(0)
  await logger.getByText('my_balance_page_view').click()
  await logger.getByText('"eventId":"my_balance_page_view"').waitFor()
  await app.screenshot('developer/logger')
  await button(app, 'Hide').click()
  await logger.waitFor({ state: 'detached' })
})

journey(
  'an overridden experiment holds until its stored value is cleared; app-wide errors can be tried',
  async (app) => {
    const { page } = app
    const flag = 'app-intro-gift-card'
    const banner = page.getByRole('link', { name: /gift card/i })
    await app.control.setFlags({ overrides: { [flag]: 1 } })
    await app.openAs('ana@example.com')
    await openMenu(app)
    await pressRow(app, 'Experiments')
    await page.getByLabel(`${flag}: 1`).click()
    await field(app, flag).fill('2')
    await app.screenshot('developer/experiments')
    await field(app, flag).press('Enter')
    await page.getByLabel(`${flag}: 2`).waitFor()

    await app.open()
    await openRoute(app, 'Credits')
    await banner.waitFor()

    await app.open()
    await openMenu(app)
    await pressRow(app, 'All storage data')
    await row(app, 'experimentOverrides').getByRole('button', { name: 'Clear' }).click()
    await app.screenshot('developer/storage')
    await app.open()
    await openMenu(app)
    await pressRow(app, 'Experiments')
    await page.getByLabel(`${flag}: 1`).waitFor()

    await goBack(app)
    await pressRow(app, 'Global exceptions')
    await app.screenshot('developer/exceptions')
    await row(app, 'USER_SUSPENDED').getByRole('button', { name: 'Trigger' }).click()
    await page.getByText('Provide your Government ID').waitFor()
  },
)

journey('an uncaught error reaches the error service, once reports are switched on', async (app) => {
  await app.openAs('ana@example.com')
  await openMenu(app)
  await pressRow(app, 'JS Runtime Exception')
  await toggle(app, 'Report errors to Sentry (dev builds only)').click()
  await pressRow(app, 'JS Runtime Exception')
  await app.page.evaluate(() => void Promise.reject(new Error('Nobody handles this')))

  await expect.poll(() => app.pageErrors).toHaveLength(3)
  app.pageErrors.length = 0
  expect(await standInsOf(app).given('sentry.capture')).toMatchObject([
    { error: { message: expect.stringMatching(/^Exception test /) } },
    { error: { message: 'Nobody handles this' } },
  ])
})

// `npm test` and `npm run bundle web` make that bundle.
describe.runIf(existsSync(folderOf('web')))('in the production bundle', () => {
  journey(
    'a long press opens no menu, and what a menu has stored has no effect',
    async (app) => {
      const { page } = app
      const stored = { useJSONForAcceptHeader: 'true', eventLoggerEnabled: 'true', 'debug.lorvexApiPrNumber': '7' }
      await page.addInitScript((values) => void Object.assign(localStorage, values), stored)
      await app.openAs('ana@example.com')
      await bottomTab(app, 'Home').click({ delay: 1500 })

      const [request] = await Promise.all([page.waitForRequest('**/v1/**'), bottomTab(app, 'Likes').click()])
      expect(request.headers()).toMatchObject({ accept: 'application/protobuf' })
      expect(request.headers()).not.toHaveProperty('x-vendaro-pr')
      expect(await page.getByText('Developer menu').or(page.getByTestId('event-logger')).count()).toBe(0)
    },
    { folder: folderOf('web') },
  )
})
