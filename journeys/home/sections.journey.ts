import { expect } from 'vitest'
import { api } from '../../src/schema/api.ts'
import type { App } from '../support/app.ts'
import { eventsOf, heading, onHomePages, scrollTo, scrollUntil, toasts } from '../support/composedPages.ts'
import { button } from '../support/find.ts'
import { whileAway } from '../support/foreground.ts'
import { journey } from '../support/journey.ts'
import { alertButton, setTitle } from '../support/listingForm.ts'
import { bottomTab, expectRoute, goBack, openRoute } from '../support/navigation.ts'
import { pull } from '../support/refresh.ts'
import { tilesOf } from '../support/tiles.ts'

const text = ({ page }: App, words: string | RegExp) => page.getByText(words, { exact: true }).filter({ visible: true })
const searches = async ({ control }: App) => (await control.requests({ path: '/v1/search' })).map(({ body }) => body)
const expectEvents = (app: App, eventId: string, fields: object[]) =>
  expect.poll(() => eventsOf(app, eventId), { timeout: 20_000 }).toMatchObject(fields)

async function openSellTab(app: App, email: string) {
  await app.openAs(email)
  await bottomTab(app, 'Sell').click()
}

journey('a seller turns from the balance to the goal and edits it; a wanted brand opens its sales', async (app) => {
  await openSellTab(app, 'ben@example.com')
  await expectEvents(app, 'home_sell_stats_balance_view', [{}])
  expect(await eventsOf(app, 'home_sell_stats_goals_view')).toEqual([])

  await text(app, 'Balance').hover()
  await app.page.mouse.wheel(390, 0)
  await expectEvents(app, 'home_sell_stats_goals_view', [{}])
  await app.page.getByRole('slider', { name: /2 of 2/ }).waitFor()
  await app.screenshot('sections/goal')
  await button(app, 'Edit goal').click()
  await expectRoute(app, 'GoalsCreation')
  await expectEvents(app, 'home_sell_stats_goals_edit_tap', [{}])

  await openSellTab(app, 'ben@example.com')
  await text(app, 'Balance').waitFor()
  await scrollTo(app, 'Brands that sell fast')
  await heading(app, 'Brands that sell fast').locator('xpath=following::*[@role="button"]').first().click()
  await expectRoute(app, 'SearchResult', {
    criteria: { brandId: [expect.any(Number)], status: ['SOLD_OUT', 'TRADING'] },
    searchType: api.TrackRequest.SearchType.SEARCH_HOME,
  })
})

journey('a notice reports its kind, and a button without an action only reports', async (app) => {
  await onHomePages(app, ({ contents }) => {
    for (const notice of contents?.noticeBannerContents ?? []) {
      notice.kind = api.HomeNoticeBannerContent.Kind.Kind_HIGH_VOLUME_SELLER_OVERDUE
      notice.buttons.push(new api.DesignSystem.Button({ title: 'Later' }))
    }
  })
  await openSellTab(app, 'ana@example.com')
  const overdue = { informBanner: 'INFORM_BANNER_TYPE_OVERDUE' }
  await expectEvents(app, 'inform_banner_view', [overdue])
  await button(app, 'Later').click()
  await expectEvents(app, 'inform_banner_click', [overdue])

  const [tab] = await Promise.all([app.page.context().waitForEvent('page'), button(app, 'Open the tax center').click()])
  await tab.waitForURL(/mypage\/taxcenter/)
})

journey(
  'a newcomer looks through the steps, and a listing from a template leaves nothing behind when discarded',
  async (app) => {
    await openSellTab(app, 'new@example.com')
    await text(app, /^Take a few photos/).waitFor()
    await button(app, '4').click()
    await text(app, /^Ship it, and/).waitFor()
    expect(await text(app, /^Take a few photos/).count()).toBe(0)

    await scrollTo(app, 'How it works')
    await Promise.all([app.page.context().waitForEvent('page'), button(app, 'How to list').click()])
    await Promise.all([app.page.context().waitForEvent('page'), text(app, 'List it').click()])
    await expectEvents(app, 'deeplink_tap', [{}, {}])
    await expectEvents(app, 'home_component_tap', [{ componentId: 'how-it-works' }])

    await button(app, 'List yours').first().click()
    await button(app, /^Category, .+, /).waitFor()
    await setTitle(app, 'Red kite')
    await whileAway(app, () => expect.poll(() => app.control.requests({ path: '/v1/draft_items' })).toHaveLength(1))
    await button(app, 'Close').first().click()
    await alertButton(app, 'Discard').click()
    await expect.poll(() => app.control.requests({ path: '/v1/draft_items/delete' })).toMatchObject([{ status: 200 }])
  },
)

journey('the endless grid asks for one page at a time, retries, and survives a look at an item', async (app) => {
  await app.control.addFault({ kind: 'crash', path: '/v1/search', times: 1 })
  await openSellTab(app, 'new@example.com')
  await text(app, /^Take a few photos/).waitFor()
  await scrollTo(app, 'Need ideas?')
  await button(app, 'Try again').click()
  await tilesOf(app, 'endless').first().waitFor()
  await scrollTo(app, 'Need ideas?')
  await tilesOf(app, 'endless').nth(6).waitFor()
  expect(await searches(app)).toHaveLength(2)
  expect((await searches(app))[1]).toMatchObject({ limit: 100 })

  await scrollUntil(app, async () => (await searches(app)).length > 2)
  expect((await searches(app))[2]).toMatchObject({ startKey: expect.any(String), initRequestTime: expect.any(String) })

  await scrollUntil(app, async () => (await searches(app)).length > 3)

  // This deep, the rows on screen are drawn only if the grid knows where it stands in the page.
  const rowOnScreen = () =>
    tilesOf(app, 'endless').evaluateAll((rows) =>
      rows.map((row) => row.getBoundingClientRect().top).find((top) => top > 200 && top < 600),
    )
  await expect.poll(rowOnScreen, { timeout: 20_000 }).toBeDefined()
  await app.page.mouse.click(195, ((await rowOnScreen()) ?? 0) + 60)
  await expectRoute(app, 'ItemDetail', { source: { additionalSources: ['HomeTitleContent', 'Need ideas?'] } })
  await Promise.all([app.page.waitForResponse(/\/v1\/home\?/), goBack(app)])
  await expectRoute(app, 'Sell')
  await expect.poll(rowOnScreen, { timeout: 20_000 }).toBeDefined()
  expect(await searches(app)).toHaveLength(4)
})

journey('the buyer’s cards and coupons report being seen and tapped', async (app) => {
  await app.openAs('ana@example.com')
  await heading(app, 'Picked for you').waitFor()
  await scrollTo(app, 'Waiting for you')
  await expectEvents(app, 'buy_portal_transactions_view', [{}])
  await expectEvents(app, 'buy_portal_promotions_view', [{}, {}])

  await text(app, 'Weekend treat').click()
  await expectRoute(app, 'Coupons')
  await expectEvents(app, 'buy_portal_promotions_tap', [{}])
})

journey('Home’s picture leads to its featured page, which fails, recovers and reports taps', async (app) => {
  const path = '/v1/featured_page/slow-sundays'
  await app.control.addFault({ kind: 'crash', path, times: 1 })
  await app.open()
  await text(app, /^See all \d+ finds$/).click()
  await button(app, 'Try again').click()
  await heading(app, 'Sound for slow Sundays').waitFor()
  await expectEvents(app, 'featured_page_view', [{ featuredPageId: 'slow-sundays', componentIds: { length: 6 } }])

  await app.control.addFault({ kind: 'crash', path, times: 1 })
  await pull(app)
  await toasts(app).waitFor()

  await button(app, 'Guitars').click()
  await expectRoute(app, 'SearchResult', { searchType: api.TrackRequest.SearchType.SEARCH_FEATURED_PAGE })
  await expectEvents(app, 'featured_page_item_tap', [
    { title: 'Sound for slow Sundays', displayName: 'Shop by category', componentId: 'kinds' },
  ])
})

journey('each news screen shows its own article, and a missing one leads back', async (app) => {
  const first = heading(app, 'Furniture now comes to your door')
  await app.open('/news/1')
  await first.waitFor()
  const link = app.page.getByRole('link', { name: 'sell your own furniture' })
  const [tab] = await Promise.all([app.page.context().waitForEvent('page'), link.click()])
  await tab.waitForURL(/sell\/local-furniture/)
  await tab.close()

  await openRoute(app, 'News', { newsId: '2' })
  await heading(app, 'Three habits that keep every deal safe').waitFor()
  await goBack(app)
  await first.waitFor()

  await openRoute(app, 'News', { newsId: 'gone' })
  await app.page.getByRole('alertdialog').getByText('This article is no longer available.').waitFor()
  await button(app, 'OK').click()
  await expectRoute(app, 'News', { newsId: '1' })
  await first.waitFor()
})
