/*
 * Drives the Home screen in a browser and compares what it shows with what the backend was asked
 * and which events were logged. A journey gets an `app`: its page takes clicks and scrolls, while
 * `app.control` sets up failures and reads back requests and events. Faults have to be added
 * before the step whose request they should meet, and a held answer stays out until
 * `releaseAnswers` is called. Requests and events arrive some time after a click, so they are
 * mostly polled; a plain `expect` on a count or a position comes after a wait that has settled the
 * screen.
 */
import { expect } from 'vitest'
import { testIDs } from '../../src/design/testIDs.ts'
import type { api } from '../../src/schema/api.ts'
import { PHONE } from '../support/app.ts'
import { eventsOf, heading, onHomePages, scrollTo, scrollUntil, toasts } from '../support/composedPages.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, currentRoute, expectRoute, expectRouteOpen, goBack, openRoute } from '../support/navigation.ts'
import { pull } from '../support/refresh.ts'
import { searchField } from '../support/searchBar.ts'
import { tilesOf, topTab } from '../support/tiles.ts'

const ANA = 'ana@example.com'
const FURTHER_PAGES = '/v1/home/recommended_items'

journey('the first start shows a skeleton, then the backend’s tabs and its sections in their order', async (app) => {
  // `splice(7)` drops every id from the eighth on, so seven tiles remain and fill rows of three as
  // 3, 3 and 1. With more ids the short last row checked below would not come within the first
  // three rows.
  await onHomePages(app, ({ contents }) =>
    contents?.itemLists.find(({ title }) => title === 'New arrivals')?.itemIds.splice(7),
  )
  // The hold must be in place before the app opens, or the tabs could arrive before the skeleton
  // has been seen and photographed.
  await app.control.addFault({ kind: 'hold', path: '/v1/home/tabs', times: 1 })
  await app.open()
  await app.page.getByRole('progressbar', { name: 'Loading' }).waitFor()
  await app.screenshot('home/skeleton')
  // The held request has to have reached the backend before the release, and there must be just
  // one.
  await expect.poll(() => app.control.requests({ path: '/v1/home/tabs' })).toHaveLength(1)
  await app.control.releaseAnswers()

  await heading(app, 'Popular right now').waitFor()
  const tabs = await app.page.getByRole('tablist').first().getByRole('tab').all()
  expect(await Promise.all(tabs.map((tab) => tab.getAttribute('aria-label')))).toEqual([
    'For you',
    'Categories',
    expect.stringContaining('Meetup'),
  ])

  await scrollTo(app, 'New arrivals')
  // `evaluateAll` reads whatever rows exist at that moment without waiting, which is why the
  // caller polls it.
  const tilesPerRow = () =>
    tilesOf(app, 'home').evaluateAll((rows) => rows.slice(0, 3).map((row) => row.children.length))
  await expect.poll(tilesPerRow).toEqual([3, 3, 1])
  // Only these three headings are kept, in page order, so sections between them may change without
  // breaking the check.
  const order = ['Trending hashtags', 'New arrivals', 'Top searches']
  const titles = async () =>
    (await app.page.getByRole('heading').allTextContents()).filter((title) => order.includes(title))
  await expect.poll(titles).toEqual(order)
  expect(await app.control.requests({ path: '/v1/home' })).toHaveLength(1)
})

journey('scrolling on asks for further pages one at a time and repeats no tile', async (app) => {
  const pages: api.HomeResponse[] = []
  await onHomePages(app, (page) => pages.push(page))
  // Holding the next page keeps its spinner on screen long enough to scroll to it, and would bring
  // a second request to light if further scrolling sent one.
  await app.control.addFault({ kind: 'hold', path: FURTHER_PAGES, times: 1 })
  await app.open()
  await heading(app, 'Popular right now').waitFor()
  expect(await app.control.requests({ path: FURTHER_PAGES })).toEqual([])

  const spinner = app.page.getByRole('progressbar').last()
  // A spinner without a box counts as y 844, which is not below 844, so scrolling goes on. At y
  // 900 it goes on too, and at y 800 it stops.
  await scrollUntil(app, async () => (await spinner.isVisible()) && ((await spinner.boundingBox())?.y ?? 844) < 844)
  expect(await app.control.requests({ path: FURTHER_PAGES })).toHaveLength(1)

  // The crash is added while the earlier request is still held, so no request that follows the
  // release can get ahead of it.
  await app.control.addFault({ kind: 'crash', path: FURTHER_PAGES, times: 1 })
  await app.control.releaseAnswers()
  await scrollUntil(app, () => button(app, 'Try again').isVisible())
  await button(app, 'Try again').click()
  await scrollUntil(app, async () => pages.length >= 4)

  // The last list of each page is the one that grows. A page without contents adds nothing, and a
  // repeated id would make the set smaller than the array.
  const itemIds = pages.flatMap(({ contents }) => contents?.itemLists.at(-1)?.itemIds ?? [])
  expect(new Set(itemIds).size).toBe(itemIds.length)
  // A row is identified by the joined addresses of its pictures. Rows without pictures give an
  // empty string and are dropped, since two of them would look like a repeat.
  const photos = await tilesOf(app, 'home').evaluateAll((rows) =>
    rows.map((row) => [...row.querySelectorAll('img')].map(({ src }) => src).join()).filter(Boolean),
  )
  expect(new Set(photos).size).toBe(photos.length)
})

journey(
  'without the backend a pull keeps the tiles, and a start offers a retry that brings everything back',
  async (app) => {
    await app.open()
    await heading(app, 'Popular right now').waitFor()
    await app.setBackendReachable(false)
    await pull(app)
    await toasts(app).waitFor()
    // `waitFor` has seen a toast by now, so this count checks that the failed pull is told once
    // and not several times.
    expect(await toasts(app).count()).toBe(1)
    expect(await heading(app, 'Popular right now').isVisible()).toBe(true)

    // This second start happens with the backend still out of reach, so the retry button must
    // appear without any answer from it.
    await app.open()
    await button(app, 'Try again').waitFor()
    await app.screenshot('home/failed')
    await app.setBackendReachable(true)
    await button(app, 'Try again').click()
    await heading(app, 'Popular right now').waitFor()
    await topTab(app, 'Categories').waitFor()
    expect(await toasts(app).count()).toBe(0)
  },
)

journey('recently viewed lists three opened items newest first', async (app) => {
  const items = (await app.control.findItems({ status: 'ON_SALE' })).slice(0, 3)
  await app.openAs('new@example.com')
  await topTab(app, 'Recently viewed').click()
  await button(app, 'Search items').click()
  // The focus moves some time after the click, so the active element is asked for repeatedly.
  await expect.poll(() => app.page.evaluate(() => document.activeElement?.tagName)).toBe('INPUT')

  for (const { id } of items) {
    await app.open(`/item/${id}`)
    // Each item's details must have been answered before the next item opens. Otherwise two views
    // could be recorded in either order, and the reversed list expected below would not be
    // certain.
    await expect
      .poll(() => app.control.requests({ path: `/v1/item/${id}/details` }))
      .toContainEqual(expect.objectContaining({ status: 200 }))
  }
  await goBack(app)
  await topTab(app, 'Recently viewed').click()
  // Pictures without a text, or with an empty one, are left out, so only the item names are
  // compared.
  const names = () =>
    tilesOf(app, 'history')
      .locator('img')
      .evaluateAll((photos) => photos.map((photo) => photo.getAttribute('alt')).filter(Boolean))
  await expect.poll(names).toEqual(items.map(({ name }) => name).reverse())
})

journey('the position among the recently viewed survives opening an item', async (app) => {
  await app.openAs(ANA)
  await topTab(app, 'Recently viewed').click()
  // `nth(4)` is the fifth row, far enough down that returning to the top would be noticed. The
  // pattern `/./` takes only pictures that have a name.
  const photos = tilesOf(app, 'history').nth(4).getByRole('img', { name: /./ })
  // A click on a tile that still slides in would scroll the list by itself.
  await photos.first().hover()
  // Until the list has measured its rows, it is too short to scroll that far.
  const scrollToMiddle = (photo: Element) => {
    photo.scrollIntoView({ block: 'center' })
    return photo.getBoundingClientRect().top
  }
  // The poll repeats the scroll itself, not just the measurement, so a list that grows meanwhile
  // is scrolled again until the photo's top is in the upper half.
  await expect.poll(() => photos.first().evaluate(scrollToMiddle)).toBeLessThan(PHONE.height / 2)
  const topOf = async (name: string | null) =>
    (
      await tilesOf(app, 'history')
        .getByRole('img', { name: name ?? '', exact: true })
        .first()
        .boundingBox()
    )?.y
  // The neighbor has to come after the opened item. With three tiles in a row, the fifth row holds
  // positions 12 to 14: when 12 moves to 0, positions 0 to 11 become 1 to 12, while 13 and 14 keep
  // their places.
  const [opened, neighbor] = [await photos.first().getAttribute('alt'), await photos.last().getAttribute('alt')]
  const before = await topOf(neighbor)

  await photos.first().click()
  await expectRoute(app, 'ItemDetail', { source: { additionalSources: ['Home', 'RecentlyViewed'] } })
  // Matching against an array also fixes its length, so a second details request would fail here.
  await expect.poll(() => app.control.requests({ path: '/v1/item/*/details' })).toMatchObject([{ status: 200 }])
  await goBack(app)
  await expectRoute(app, 'RecentlyViewed')
  // The opened item moves to the front, and those behind it stay where they were.
  await expect.poll(() => topOf(opened)).toBeLessThan(0)
  expect(await topOf(neighbor)).toBe(before)
  expect(await eventsOf(app, 'recently_viewed_item_tap')).toHaveLength(1)
})

journey('leaving Home reports the sections that were seen and no others', async (app) => {
  await app.open()
  await app.page
    .getByTestId(testIDs.components.ItemTile('rail').ID ?? '')
    .first()
    .click()
  await expectRoute(app, 'ItemDetail', {
    source: { additionalSources: ['HomeHorizontalItemList', 'Popular right now'] },
  })
  await expect.poll(() => eventsOf(app, 'home_item_tap')).toMatchObject([{ componentId: 'picked' }])

  await goBack(app)
  await expectRoute(app, 'ForYou')
  await bottomTab(app, 'Sell').click()
  // More than one impression report may exist by now, so the latest one is read, after the switch
  // to Sell.
  await expect
    .poll(async () => (await eventsOf(app, 'home_component_impression')).at(-1)?.componentIds)
    .toContain('picked')
  // The top searches were never scrolled into view in this journey, so no report, early or late,
  // may name them.
  for (const { componentIds } of await eventsOf(app, 'home_component_impression'))
    expect(componentIds).not.toContain('top-searches')
})

journey('a hashtag’s chip loads its items, and after a failure offers to try again', async (app) => {
  await app.open()
  await heading(app, 'Popular right now').waitFor()
  await scrollTo(app, 'Trending hashtags')
  // The crash is added just before the tap on the second chip. The two search requests expected
  // below are that failure and its retry, so showing the section itself must not have asked for
  // any.
  await app.control.addFault({ kind: 'crash', path: '/v1/search', times: 1 })
  const chip = app.page.getByRole('tab', { name: /^#/ }).nth(1)
  await chip.click()
  await app.page.getByText(/We couldn't load items for #/).waitFor()
  await app.screenshot('home/hashtag-failed')
  await button(app, 'Try again').click()
  await expect
    .poll(() => app.control.requests({ path: '/v1/search' }))
    .toMatchObject([{ status: 500 }, { status: 200 }])
  // The answer is logged before the tiles are drawn, so the spinner's end is waited for before the
  // retry button is counted.
  await expect.poll(() => app.page.getByRole('progressbar').count()).toBe(0)
  expect(await button(app, 'Try again').count()).toBe(0)
})

journey('categories lead from a department to the search in one of its groups', async (app) => {
  await app.open('/home?tab=browse')
  await button(app, 'Men').click()
  await heading(app, 'Men').waitFor()
  await goBack(app)
  await expect.poll(() => heading(app, 'Men').count()).toBe(0)
  // Men has been opened and left by now, so the single crash is kept for Women.
  await app.control.addFault({ kind: 'crash', path: '/v1/home/browse', times: 1 })
  await button(app, 'Women').click()
  // Hovering waits until the button is visible and has stopped moving, so the screenshot is not
  // taken in mid transition.
  await button(app, 'Try again').hover()
  await app.screenshot('home/category-failed')
  await button(app, 'Try again').click()
  await button(app, 'Shoes').click()
  await expectRoute(app, 'SearchResult', { criteria: { categoryId: [102] } })
})

journey(
  'the tooltip leads to Sell once; then the cart reminder takes its place until the cart was opened',
  async (app) => {
    // Home comes up below the link's page, beside its place.
    await app.openAs(ANA, '/search?keyword=lamp')
    await goBack(app)
    const tooltip = app.page.getByText('Have something to sell?')
    await tooltip.waitFor()
    const { x = 0, width = 0 } = (await tooltip.boundingBox()) ?? {}
    // The tooltip's centre must be the screen's: x 100 and width 190 give 195. With zero digits
    // the difference has to stay under half a point.
    expect(x + width / 2).toBeCloseTo(PHONE.width / 2, 0)
    const firstTab = await topTab(app, 'For you').boundingBox()
    // Scrolling the tooltip into view must not shift the tabs, which would happen if it lay inside
    // something that can scroll.
    await tooltip.evaluate((element) => element.scrollIntoView({ block: 'start' }))
    expect(await topTab(app, 'For you').boundingBox()).toEqual(firstTab)

    await topTab(app, 'Liked items').click()
    // The tooltip goes away on another tab but is not used up by that: it can still be clicked
    // after the return.
    await tooltip.waitFor({ state: 'detached' })
    await topTab(app, 'For you').click()
    await tooltip.click()
    await expectRoute(app, 'Sell')

    await app.open()
    await app.page.getByText(/items in your cart/).click()
    await expectRoute(app, 'Cart')
    await goBack(app)
    await heading(app, 'Picked for you').waitFor()
    // Counting does not wait, so the heading before it shows that Home is drawn again.
    expect(await app.page.getByText(/items in your cart|Have something to sell/).count()).toBe(0)
  },
)

journey('the tooltip goes half a minute after it was first seen, whatever has covered it since', async (app) => {
  const { page } = app
  // The clock has to be installed before the app loads, so that the app's timers are the ones that
  // `fastForward` moves.
  await page.clock.install()
  await app.openAs(ANA, '/search?keyword=lamp')
  await button(app, 'Go back').waitFor()
  // These 31 seconds pass while the search page covers Home. The tooltip still appears afterwards,
  // so its time starts when it is first seen and not when Home is loaded.
  await page.clock.fastForward(31_000)
  await goBack(app)
  const tooltip = page.getByText('Have something to sell?')
  await tooltip.waitFor()
  await page.clock.fastForward(28_000)
  await searchField(app).click()
  await tooltip.waitFor({ state: 'detached' })
  await goBack(app)
  // The 28 seconds before the search and these 2 make 30. The reminder can come only if the time
  // under the search page has counted as well.
  await page.clock.fastForward(2_000)
  await page.getByText(/items in your cart/).waitFor()
})

journey('Sell confirms saved items each time it is asked to, and starts a listing', async (app) => {
  await app.openAs('ben@example.com')
  // Two rounds with the same route and parameter show that closing clears the request for the
  // dialog, both by button and by key.
  for (const close of [() => button(app, 'Got it').click(), () => app.page.keyboard.press('Escape')]) {
    await openRoute(app, 'Sell', { modal: 'save_list_later_dialog' })
    // A trial click waits until the button could be clicked but does not press it, so Escape is
    // not sent to a dialog that is still opening.
    await button(app, 'Got it').click({ trial: true })
    await close()
    await app.page.getByRole('dialog').waitFor({ state: 'detached' })
    expect((await currentRoute(app))?.params ?? {}).toEqual({})
  }
  await button(app, 'List an item').click()
  await expectRouteOpen(app, 'ListingStack')
  expect(await eventsOf(app, 'home_sell_view')).toHaveLength(1)
})

journey(
  'Home loads again after 30 minutes and the recently viewed after one; price drops date from the last run',
  async (app) => {
    const { page, control } = app
    const since: (string | null)[] = []
    page.on('request', (request) => {
      const { pathname, searchParams } = new URL(request.url())
      // The exact path leaves out the tabs and the further pages. A request without the parameter
      // adds null, so the array records both the number of loads and their dates.
      if (pathname === '/v1/home' && request.method() === 'GET')
        since.push(searchParams.get('price_drops_since_seconds'))
    })
    const historyLoads = () => control.requests({ path: '/v1/recently_viewed/items' }).then(({ length }) => length)
    const start = Date.now()
    async function visitBothAfter(minutes: number) {
      // This moves the date but fires no timers, so a reload can come only from the app comparing
      // times when a tab is shown.
      await page.clock.setSystemTime(start + minutes * 60_000)
      await topTab(app, 'Recently viewed').click()
      await tilesOf(app, 'history').first().hover()
      await topTab(app, 'For you').click()
      await heading(app, 'Picked for you').hover()
    }

    await page.clock.install({ time: start })
    await app.openAs(ANA)
    await heading(app, 'Picked for you').waitFor()
    await visitBothAfter(20)
    const loads = await historyLoads()
    await visitBothAfter(20.5)
    // Half a minute after the last visit neither list is stale: Home was loaded 20.5 minutes ago,
    // the history at most about 30 seconds ago.
    expect([since, await historyLoads()]).toEqual([[null], loads])
    await visitBothAfter(33)
    // At 33 minutes both limits are passed. The second null shows that a reload within the same
    // run sends no date.
    await expect.poll(async () => [since, await historyLoads()]).toEqual([[null, null], loads + 1])

    await app.open()
    await expect.poll(() => since).toHaveLength(3)
    // The date is in seconds and must lie near the start of the former run. One second of slack
    // allows for rounding, and the bound of 1200 seconds rules out the time of the visit at 33
    // minutes.
    expect(Number(since[2]) - start / 1000).toBeGreaterThan(-1)
    expect(Number(since[2]) - start / 1000).toBeLessThan(20 * 60)
  },
)

journey('the banner opens its link and reports the view and the tap', async (app) => {
  await app.open()
  const banner = app.page.getByRole('link', { name: /camera/i })
  await expect.poll(() => eventsOf(app, 'home_banner_view')).toHaveLength(1)
  await app.page.evaluate('resetToRootScreen()')
  await expect.poll(() => eventsOf(app, 'home_banner_view')).toHaveLength(2)
  await banner.click()
  await expect.poll(() => currentRoute(app)).toMatchObject({ params: { criteria: { keyword: 'camera' } } })
  await expect.poll(() => eventsOf(app, 'home_banner_tap')).toHaveLength(1)
  // Opening the link must not count as another view, so the number stays at two.
  expect(await eventsOf(app, 'home_banner_view')).toHaveLength(2)
})

journey('a double tap on the banner opens one result screen', async (app) => {
  await app.open()
  // Both clicks run within one call in the page, so the second arrives before the app can have
  // drawn the result screen.
  await app.page.getByRole('link', { name: /camera/i }).evaluate((banner: HTMLElement) => {
    banner.click()
    banner.click()
  })
  await expect.poll(() => eventsOf(app, 'home_banner_tap')).toHaveLength(2)
  await expectRoute(app, 'SearchResult')
  expect(await app.page.getByTestId('SearchResult').count()).toBe(1)
})
