/*
 * Checks the item grids behind Home's tabs: how they load, narrow, page on, fail and recover. The
 * journeys first prepare listings, follows or views, mostly through `control`, then open a tab and
 * compare its tile names with the backend's data and request log. Requests are counted by path,
 * since much of what is checked is that something is not loaded again. A crash fault is used up by
 * one request, so it is added right before the step that should fail.
 */
import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { scrollUntil } from '../support/composedPages.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, expectRoute, goBack, openRoute } from '../support/navigation.ts'
import { field } from '../support/signIn.ts'
import { expectTiles, tileNames, tilesOf, topTab } from '../support/tiles.ts'

const FOLLOWING = '/v1/me/following_items'
const MEETUP = '/v1/home/meetup'

/**
 * An empty grid gives undefined, so callers poll until the expected name has come.
 */
const firstName = async (app: App, grid: string) => (await tileNames(tilesOf(app, grid)))[0]

journey('Following shows what followed sellers list, narrowed by its chips', async (app) => {
  const { page, control } = app
  // Only the lamp carries this hashtag, so narrowing by it must leave exactly one tile.
  const lamp = await control.listItem({ seller: 'ben@example.com', name: 'Brass lamp', hashtags: ['onlyone'] })
  await control.listItem({ seller: 'cora@example.com', name: 'Not from a followed seller' })
  await app.openAs('ana@example.com')
  await topTab(app, 'Following').click()
  await expect.poll(() => firstName(app, 'following')).toBe('Brass lamp')
  await app.screenshot('home/following')

  await control.addFault({ kind: 'crash', path: FOLLOWING, times: 1 })
  await button(app, 'Sold').click()
  await button(app, 'Try again').click()
  // Names are read once and without waiting, so a tile marked as sold must be there first; until
  // then the former tiles could still be read.
  await tilesOf(app, 'following').getByText('Sold', { exact: true }).first().waitFor()
  expect(await tileNames(tilesOf(app, 'following'))).not.toContain('Brass lamp')

  await button(app, 'For sale').click()
  await button(app, 'Hashtags').click()
  await page.getByRole('checkbox', { name: /onlyone/ }).click()
  await button(app, 'Show results').click()
  await expectTiles(tilesOf(app, 'following'), ['Brass lamp'])
  // The six clicks since the tab opened, with the retry and the checkbox among them, leave only
  // three of these events.
  expect(await control.events({ eventId: 'following_search_facet_tap' })).toHaveLength(3)

  // The hashtag stays chosen when the chip changes. The lamp is not sold, so both conditions
  // together match nothing.
  await button(app, 'Sold').click()
  await page.getByText('No items right now').waitFor()
  await app.screenshot('home/following-no-items')
  await button(app, 'For sale').click()
  await tilesOf(app, 'following').getByRole('img', { name: 'Brass lamp' }).click()
  await expectRoute(app, 'ItemDetail', { itemId: lamp.id, source: { additionalSources: ['Home', 'Following'] } })
})

journey('Following goes on page by page', async (app) => {
  // The lamps are listed one after another so that their age follows their number. With the newest
  // first, Lamp 50 leads and Lamp 0 is the last of the 51, reached only by scrolling on.
  for (let n = 0; n < 51; n++) await app.control.listItem({ seller: 'ben@example.com', name: `Lamp ${n}` })
  await app.openAs('ana@example.com')
  await topTab(app, 'Following').click()
  await expect.poll(() => firstName(app, 'following')).toBe('Lamp 50')
  await scrollUntil(app, () => tilesOf(app, 'following').getByRole('img', { name: 'Lamp 0', exact: true }).isVisible())
})

journey('Following leads someone who follows nobody to the search bar', async (app) => {
  await app.openAs('new@example.com')
  await topTab(app, 'Following').click()
  await app.page.getByText('Follow sellers you like').waitFor()
  await app.screenshot('home/following-nobody')
  await button(app, 'Search items').click()
  await app.page.locator('input:focus').waitFor()
})

journey('Following loads anew after a follow and a block, and only then', async (app) => {
  const { page, control } = app
  await app.openAs('new@example.com')
  await topTab(app, 'Following').click()
  const nobody = page.getByText('Follow sellers you like')
  await nobody.waitFor()

  // Opens a profile above the Following tab, acts on it and comes back, so that afterwards the
  // same tab is seen again rather than a new start.
  const onProfile = async (userId: string, act: () => Promise<unknown>) => {
    await openRoute(app, 'PublicProfile', { userId })
    await act()
    await goBack(app)
  }
  const sellers = () => tilesOf(app, 'following').getByRole('img')
  await onProfile('1002', async () => {
    await button(app, 'Follow').click()
    await button(app, 'Not now').click()
    // The button changes its name once the follow has been taken up; going back earlier could show
    // the list before the change.
    await button(app, 'Following').waitFor()
  })
  await sellers().first().waitFor()

  const requests = async () => (await control.requests({ path: FOLLOWING })).length
  const before = await requests()
  // This visit changes nothing. It waits for the profile to be drawn, so that the equal count is
  // not just a matter of leaving too early.
  await onProfile('1003', () => button(app, 'Follow').waitFor())
  expect(await requests()).toBe(before)

  await onProfile('1002', async () => {
    await button(app, 'More options').click()
    await page.getByRole('menuitem', { name: 'Block user' }).click()
    await button(app, 'Confirm').click()
    await page.getByText('You blocked Ben Okafor').first().waitFor()
  })
  await nobody.waitFor()
})

journey('Meetup shows items near the chosen area and remembers it', async (app) => {
  const { page, control } = app
  const area = (text: RegExp) => page.getByRole('button', { name: text })
  const namesIn = async (zipCode: string) =>
    (await control.findItems({ status: 'ON_SALE' })).filter((item) => item.zipCode === zipCode).map(({ name }) => name)

  // The first load of the tab is made to fail, so the fault has to exist before the app opens.
  await control.addFault({ kind: 'crash', path: MEETUP, times: 1 })
  await app.open()
  await topTab(app, 'Meetup, new activity').click()
  await page.getByText(/load items near you/).waitFor()
  await button(app, 'Try again').click()
  await expect.poll(() => firstName(app, 'meetup')).toBeDefined()
  await app.screenshot('home/meetup')

  await area(/San Francisco, CA.*100 mi/).click()
  await button(app, '5 mi').click()
  await field(app, 'ZIP code').fill('60601')
  await app.screenshot('home/meetup-area')
  await field(app, 'ZIP code').press('Enter')
  // The crash is added after the ZIP code is entered and before the dialog closes, so the load
  // that follows the closing meets it.
  await control.addFault({ kind: 'crash', path: MEETUP, times: 1 })
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click()
  await button(app, 'Try again').hover()
  // While the load has failed the button can show only the ZIP code. The city's name appears after
  // the retry has succeeded.
  await area(/60601.*5 mi/).waitFor()
  await app.screenshot('home/meetup-failed')
  await button(app, 'Try again').click()
  await area(/Chicago, IL.*5 mi/).waitFor()
  // Each tile shown must be an item from the chosen ZIP code, while the grid may show fewer than
  // all of them.
  expect(await namesIn('60601')).toEqual(expect.arrayContaining(await tileNames(tilesOf(app, 'meetup'))))

  await app.open()
  // The exact name matters: at first the tab was called "Meetup, new activity", and after the
  // visit that addition must be gone.
  await page.getByRole('tab', { name: 'Meetup', exact: true }).click()
  await area(/Chicago, IL.*5 mi/).waitFor()
  await tilesOf(app, 'meetup').getByRole('img').first().click()
  await expectRoute(app, 'ItemDetail', { source: { additionalSources: ['Home', 'Meetup'] } })
})

/**
 * Records views by asking for the item details directly with the user's token, which is much
 * quicker than opening 70 screens. The requests run at once, so the order of the views is not
 * fixed and callers must not rely on it.
 */
async function viewManyItems({ backend, control }: App, email: string) {
  const headers = { Authorization: `Bearer ${(await control.signIn(email)).token.accessToken}` }
  const items = (await control.findItems({ status: 'ON_SALE' })).slice(0, 70)
  await Promise.all(items.map(({ id }) => fetch(`${backend.origin}/v1/item/${id}/details`, { headers })))
}

const FURTHER_PAGES = [
  { tab: 'Meetup', grid: 'meetup', path: MEETUP },
  { tab: 'Recently viewed', grid: 'history', path: '/v1/recently_viewed/items' },
]

for (const { tab, grid, path } of FURTHER_PAGES) {
  journey(`${tab} asks for a failed page again at the next end, and not before`, async (app) => {
    const { page, control } = app
    await viewManyItems(app, 'ana@example.com')
    await app.openAs('ana@example.com')
    await topTab(app, tab).click()
    await tilesOf(app, grid).first().hover()
    const first = await firstName(app, grid)
    // The first page has been drawn by now. Clearing the log removes its request, so the statuses
    // below belong to further pages alone.
    await control.clearLogs()
    await control.addFault({ kind: 'crash', path, times: 1 })
    const statuses = async () => (await control.requests({ path })).map(({ status }) => status)

    await scrollUntil(app, () => button(app, 'Try again').isVisible())
    // Scrolling back to the top and finding the same first tile shows that the failure neither
    // emptied the grid nor led to another request by itself.
    await page.mouse.wheel(0, -10_000)
    await expect.poll(() => firstName(app, grid)).toBe(first)
    expect(await statuses()).toEqual([500])
    await scrollUntil(app, async () => (await statuses()).includes(200))
  })
}

journey('Recently viewed keeps its later pages and its place on a return after minutes', async (app) => {
  const { page, control } = app
  const path = '/v1/recently_viewed/items'
  await viewManyItems(app, 'ana@example.com')
  await app.openAs('ana@example.com')
  await topTab(app, 'Recently viewed').click()
  // The search bar asks for the latest few by the same path.
  const pagesAsked = async () =>
    (await control.requests({ path })).filter(({ body }) => JSON.stringify(body).includes('"limit":50')).length
  const list = page.getByTestId('history')
  // The scroll position may be a fraction, so one point of slack is given: 1199.5 + 800 reaches
  // the end of a list 2000 high.
  const isAtEnd = () => list.evaluate((node) => node.scrollTop + node.clientHeight >= node.scrollHeight - 1)
  // The end of the first page is an end too, so a second request must also have been made before
  // the height means anything.
  await scrollUntil(app, async () => (await pagesAsked()) > 1 && (await isAtEnd()))
  await page.getByRole('progressbar').waitFor({ state: 'hidden' })
  const height = await list.evaluate((node) => node.scrollHeight)

  await bottomTab(app, 'Likes').click()
  // Two minutes go by on the clock while another tab is shown, enough to make the history stale on
  // the return.
  await page.clock.setSystemTime(Date.now() + 120_000)
  await bottomTab(app, 'Home').click()
  // The 70 viewed items take two pages of 50. The third request is the renewal on return; had the
  // second page been dropped, scrolling to the end would ask for a fourth.
  await expect.poll(pagesAsked).toBe(3)
  await scrollUntil(app, isAtEnd)
  expect(await list.evaluate((node) => node.scrollHeight)).toBeGreaterThanOrEqual(height)
  expect(await pagesAsked()).toBe(3)
})
