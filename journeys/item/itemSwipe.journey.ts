/*
 * Checks swiping from one item page to the next with a finger, and what must not count as such a
 * swipe. The first journey comes from search results and follows one item from its early preview
 * to its full page, on to its neighbour and back to the same scroll position. The second uses a
 * list of just two items, so both ends are within reach, and tries drags over the photos, steep
 * drags and short ones. After each gesture, the route and the resting place of the title together
 * tell which item is open.
 */
import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { drag, flick } from '../support/finger.ts'
import { journey } from '../support/journey.ts'
import { currentRoute, expectRoute, goBack, isRouteOpen, openRoute } from '../support/navigation.ts'
import { searchFor } from '../support/searchBar.ts'
import { tileNames, topTab } from '../support/tiles.ts'

const withTouch = { hasTouch: true }
const patiently = { timeout: 20_000 }

// Below the photos, which keep a sideways drag for themselves.
const toNext = (app: App, moveFinger = drag) =>
  moveFinger(app, [
    [340, 470],
    [80, 470],
  ])
/**
 * Runs from x 80 to x 340, the reverse of toNext at the same height.
 */
const toPrevious = (app: App) =>
  drag(app, [
    [80, 470],
    [340, 470],
  ])

const title = ({ page }: App, name: string) => page.getByRole('heading', { name, exact: true })

/**
 * The route can name the item while its page is still sliding in, so the title's left edge must
 * also come to rest at x 16. A title without a box gives undefined, which keeps the poll going.
 */
async function expectItem(app: App, item: { id: string; name: string }) {
  await expectRoute(app, 'ItemDetail', { itemId: item.id })
  await app.page.getByTestId('itemDetailScreen.list').waitFor()
  await expect.poll(async () => (await title(app, item.name).boundingBox())?.x, patiently).toBe(16)
}

const tutorialGone = (app: App) => button(app, 'Got it').waitFor({ state: 'detached' })

journey(
  'the third search result shows at once, a swipe leads to the fourth, and back is where the list was',
  async (app) => {
    const { page, control } = app
    await control.setFlags({ overrides: { 'app-listing-scroll': 2 } })
    await app.open()
    await searchFor(app, 'shoes')
    await button(app, 'No thanks').click()
    await button(app, 'No thanks').waitFor({ state: 'detached' })
    const results = page.getByTestId('SearchResult')
    const tiles = results.locator('[data-testid$="itemTile"]')
    await expect.poll(() => tiles.count(), patiently).toBeGreaterThan(8)
    const items = await control.findItems({ keyword: 'shoes' })
    // The order comes from the tiles on screen, and the names are then matched to the records,
    // whose own order may differ. The first two are skipped, so that the chosen tile has
    // neighbours on both sides.
    const [, , third, fourth] = (await tileNames(tiles)).map((name) => items.find((item) => item.name === name))
    if (!third || !fourth) throw new Error('Too few results')
    const thirdTile = tiles.getByRole('img', { name: third.name, exact: true })
    // A small offset tells a kept position from a list that was reset to 0.
    await results.evaluate((list) => list.scrollBy(0, 40))

    // While the details are held back, whatever the page shows of the item must come from what the
    // app already had.
    await control.addFault({ kind: 'hold', path: '/v1/item/*/details' })
    // The trial click does any scrolling that the click needs before the tile is measured, so the
    // place compared at the end is the one it was pressed at.
    await thirdTile.click({ trial: true })
    const placeOfTile = await thirdTile.boundingBox()
    await thirdTile.click()
    await button(app, 'Got it').click()
    await tutorialGone(app)
    await title(app, third.name).waitFor()
    await button(app, 'Item photo').locator(`img[src*="${third.photos[0]}"]`).waitFor()
    // Prices are stored in cents: 1250 reads as $12.50.
    await page
      .getByText(`$${(third.price / 100).toFixed(2)}`)
      .last()
      .waitFor()
    // The full list is still missing, which proves that title, photo and price were shown ahead of
    // the answer.
    expect(await page.getByTestId('itemDetailScreen.list').count()).toBe(0)
    await control.clearFaults()
    await expectItem(app, third)

    await toNext(app)
    await expectItem(app, fourth)
    const views = async () => (await control.events({ eventId: 'item_view' })).map(({ fields }) => fields)
    // Exactly two views in this order: an extra event, for instance for a neighbour drawn ahead of
    // time, would fail here.
    await expect.poll(views, patiently).toMatchObject([{ itemId: third.id }, { itemId: fourth.id }])
    expect(new Set((await views()).map(({ itemViewId }) => itemViewId)).size).toBe(2)

    await goBack(app)
    await expectRoute(app, 'SearchResult')
    await expect.poll(() => thirdTile.boundingBox(), patiently).toEqual(placeOfTile)
    expect(await results.evaluate((list) => list.scrollTop)).toBe(40)
  },
  withTouch,
)

journey(
  'a swipe stops at the ends of the list, and gives way to scrolling and to the photos',
  async (app) => {
    const { control } = app
    await control.setFlags({ overrides: { 'app-listing-scroll': 2 } })
    // Both items need more than one photo, because a drag over the photos must have a second one
    // to go to.
    const [first, last] = (await control.findItems({ status: 'ON_SALE' })).filter(({ photos }) => photos.length > 1)
    if (!first || !last) throw new Error('Too few sample items')
    const openFirst = () => openRoute(app, 'ItemDetail', { itemId: first.id, source: { itemIds: [first.id, last.id] } })
    await app.open(`/item/${last.id}`)
    await expectItem(app, last)
    // Opened by its address, the item comes without a list of neighbours, so there is nothing to
    // swipe between.
    expect(await isRouteOpen(app, 'SwipeBetweenListings')).toBe(false)

    await app.open()
    await topTab(app, 'For you').waitFor()
    await openFirst()
    await button(app, 'Got it').waitFor()
    await app.screenshot('swipe/tutorial')
    // The flick only closes the tutorial. The first item must still be open afterwards.
    await toNext(app, flick)
    await tutorialGone(app)

    await expectItem(app, first)
    // There is nothing before the first item, so this swipe must leave it in place.
    await toPrevious(app)
    await expectItem(app, first)
    // At y 250 the finger is on the photos, so the second photo comes up and the item stays.
    await drag(app, [
      [340, 250],
      [80, 250],
    ])
    await app.page.getByRole('slider', { name: /\b2\b.*\d/ }).waitFor()
    await expectItem(app, first)

    // A drag of just 40 pixels is enough to turn the page.
    await drag(app, [
      [240, 470],
      [200, 470],
    ])
    await expectItem(app, last)
    await toNext(app)
    await expectItem(app, last)
    // With the mouse, since a finger that starts this steeply scrolls.
    await app.page.mouse.move(155, 470)
    await app.page.mouse.down()
    // This goes 85 pixels right and 90 down, a little steeper than a diagonal, and still turns
    // back to the first item.
    await app.page.mouse.move(240, 560, { steps: 5 })
    await app.page.mouse.up()
    await expectItem(app, first)

    // A finger that moves 250 pixels up and only 100 sideways scrolls the page: the title rises
    // while the route keeps its item.
    await drag(app, [
      [300, 700],
      [200, 450],
    ])
    await expect.poll(async () => (await title(app, first.name).boundingBox())?.y ?? 0, patiently).toBeLessThan(300)
    expect(await currentRoute(app)).toMatchObject({ params: { itemId: first.id } })

    // The same list, opened again after the tutorial has been seen and the swipes are done, must
    // now lead to the plain item page.
    await app.open()
    await topTab(app, 'For you').waitFor()
    await openFirst()
    await expectItem(app, first)
    expect(await isRouteOpen(app, 'SwipeBetweenListings')).toBe(false)
  },
  withTouch,
)
