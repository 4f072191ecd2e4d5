/*
 * Covers the list of liked items: removing and undoing, filters, reloading, failures, long lists
 * and a like made while signed out. Faults hold, refuse or drop the answers to like and history
 * requests, so the journeys can look at the screen before, during and after the server's reply.
 * Most expectations rest on Ana's twelve sample likes, of which two are sold and ten are for sale.
 * The order of tiles matters as much as their number, because a new like goes to the front.
 */
import { expect } from 'vitest'
import { testIDs } from '../../src/design/testIDs.ts'
import type { App } from '../support/app.ts'
import { scrollUntil } from '../support/composedPages.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, expectRoute, goBack, openRoute } from '../support/navigation.ts'
import { pull } from '../support/refresh.ts'
import { signIn } from '../support/signIn.ts'
import { expectTiles, tileNames, tilesOf, topTab } from '../support/tiles.ts'

const ANA = 'ana@example.com'
const LIKE = '/v1/item/*/like'
const HISTORY = '/v1/likes/history'

/**
 * Each tile on these lists has one such button, so its count serves as the number of tiles shown.
 */
const hearts = (app: App) => button(app, 'Unlike item')
const likedTab = (app: App) => tilesOf(app, 'myLikes')

/**
 * Returns the names in the order shown. It waits for a first heart, so it doesn't suit a user
 * without likes.
 */
async function openLikes(app: App, email = ANA) {
  await app.openAs(email)
  await bottomTab(app, 'Likes').click()
  await hearts(app).first().waitFor()
  return tileNames(likedTab(app))
}

/** Lets the answer to the n-th like request through. */
async function answerLike({ control }: App, n: number) {
  // The number counts all like requests of the journey so far, likes and unlikes alike. Waiting
  // for the request makes sure that there is an answer to release.
  await expect.poll(() => control.requests({ path: LIKE })).toHaveLength(n)
  await control.releaseAnswers()
}

/**
 * Choosing a status also closes the dialog, so the route is awaited before the caller goes on.
 */
async function filterBy(app: App, status: string) {
  await button(app, 'Filter').click()
  await app.page.getByRole('dialog', { name: 'Filter' }).getByText(status, { exact: true }).click()
  await expectRoute(app, 'MyLikes')
}

journey('an unliked tile goes at once, and an undo or a refusal brings it back in its place', async (app) => {
  const { page, control } = app
  const all = await openLikes(app)
  // toSpliced returns a copy, so the full list stays intact for the later comparison.
  const withoutSecond = all.toSpliced(1, 1)
  const expectShown = (names: string[]) => expectTiles(likedTab(app), names)
  expect(all).toHaveLength(12)
  await app.screenshot('likes/grid')

  await control.addFault({ kind: 'hold', path: LIKE })
  // After the first tap the next tile moves under the finger. The second tap must not remove that
  // one too.
  await hearts(app).nth(1).dblclick({ delay: 40 })
  await expectShown(withoutSecond)
  // The tile is gone while the answer is still held, but the toast must wait until the server has
  // agreed.
  expect(await page.getByText('Removed from your likes').count()).toBe(0)
  await answerLike(app, 1)
  await button(app, 'Undo').hover()
  await app.screenshot('likes/undo')
  await button(app, 'Undo').click()
  await expectShown(all)
  await answerLike(app, 2)
  await control.clearFaults()

  // Only one DELETE is refused, and the tile must come back without any undo.
  await control.addFault({ kind: 'refuse', path: LIKE, method: 'DELETE', message: 'Not right now.', times: 1 })
  await hearts(app).nth(1).click()
  await page.getByText('Not right now.').waitFor()
  await expectShown(all)

  // Now the unlike passes and only the undo is refused, so the tile comes back for the undo and
  // has to leave again.
  await control.addFault({ kind: 'refuse', path: LIKE, method: 'POST', message: 'No longer for sale.' })
  await hearts(app).nth(1).click()
  await button(app, 'Undo').click()
  await page.getByText('No longer for sale.').waitFor()
  await expectShown(withoutSecond)

  // Opening the app anew shows the server's view, which must agree with what the screen showed
  // last.
  expect(await openLikes(app)).toEqual(withoutSecond)
  // The double tap counts once and the two later taps once each. Undoing adds nothing.
  expect(await control.events({ eventId: 'my_likes_unlike_tap' })).toHaveLength(3)
  expect(await control.events({ eventId: 'home_my_likes_unlike_tap' })).toEqual([])
})

journey('only the latest of several quick changes to one item is told', async (app) => {
  const { id } = await app.control.listItem({ seller: 'ben@example.com', name: 'Film camera' })
  await app.openAs(ANA, `/item/${id}`)
  await button(app, 'Like').click()
  await button(app, 'View likes').waitFor()
  await button(app, 'Unlike').click()
  await button(app, 'Undo').waitFor()
  // The toast of the unlike must have replaced the one of the like, not joined it.
  expect(await app.page.getByTestId(testIDs.components.toast.ID).count()).toBe(1)
})

journey('an undo reaches a list that was loaded anew meanwhile', async (app) => {
  const [first = '', second = '', ...rest] = await openLikes(app)
  await hearts(app).nth(1).click()
  await button(app, 'Undo').waitFor()
  // The wait for the response starts together with the pull, since an answer that came before the
  // wait began would be missed.
  await Promise.all([app.page.waitForResponse(`**${HISTORY}`), pull(app)])
  await button(app, 'Undo').click()
  // The reloaded list no longer holds the item, so the undo can't restore its old place: it comes
  // back as the newest like, at the front.
  await expectTiles(likedTab(app), [second, first, ...rest])
})

journey('the Likes tab and the liked items of Home keep a filter each', async (app) => {
  await openLikes(app)
  await filterBy(app, 'Sold')
  await expect.poll(() => hearts(app).count()).toBe(2)

  await bottomTab(app, 'Home').click()
  // Until it is answered, this hint lies over the filter button.
  await app.page.getByText('Have something to sell? Start here.').click()
  await bottomTab(app, 'Home').click()
  await topTab(app, 'Liked items').click()
  // All twelve show here although the Likes tab is still set to "Sold", which proves that the
  // filters are separate.
  await expect.poll(() => hearts(app).count()).toBe(12)
  await filterBy(app, 'For sale')
  await expect.poll(() => hearts(app).count()).toBe(10)
  await likedTab(app).getByRole('img').first().click()
  await expectRoute(app, 'ItemDetail', { source: { additionalSources: ['Home', 'MyLikes'] } })
  await goBack(app)

  await bottomTab(app, 'Likes').click()
  // The filter chosen on Home must not have reached this tab: it still shows the two sold items.
  await expect.poll(() => hearts(app).count()).toBe(2)
  await hearts(app).last().click()
  // A press just after a tile has left counts as the second of a double tap.
  while ((await hearts(app).count()) > 0) await hearts(app).first().click({ delay: 100 })
  await app.page.getByRole('heading', { name: 'Nothing here yet' }).waitFor()
  await filterBy(app, 'All')
  // Twelve likes less the two sold ones just removed.
  await expect.poll(() => hearts(app).count()).toBe(10)
  // The filter was used three times in all, but only once on Home.
  expect(await app.control.events({ eventId: 'home_my_likes_filter_tap' })).toHaveLength(1)
})

journey('a failed load offers a retry, and only a successful one says that nothing is liked', async (app) => {
  const { page, control } = app
  await control.addFault({ kind: 'drop', path: HISTORY })
  await app.openAs('new@example.com')
  await bottomTab(app, 'Likes').click()
  await button(app, 'Try again').waitFor()
  // The retry button has been drawn by now, so the failure isn't taken for an empty list.
  expect(await page.getByText('No liked items yet').count()).toBe(0)

  await control.clearFaults()
  await button(app, 'Try again').click()
  await page.getByText('No liked items yet').waitFor()
  await app.screenshot('likes/empty')
  await button(app, 'Search items').click()
  await page.locator('input:focus').waitFor()
})

journey('a long list keeps its position behind an opened item, and a pull replaces all its pages', async (app) => {
  const { page, control, backend } = app
  const { token } = await control.signIn('new@example.com')
  const items = (await control.findItems({ status: 'ON_SALE' })).slice(0, 65)
  const headers = { Authorization: `Bearer ${token.accessToken}` }
  // The likes are sent one after another because their order decides the list: the last item liked
  // heads it, and items[0] ends up at the bottom.
  for (const { id } of items) await fetch(`${backend.origin}/v1/item/${id}/like`, { method: 'POST', headers })

  await openLikes(app, 'new@example.com')
  const tileOf = (position: number) => likedTab(app).getByRole('img', { name: items[position]?.name, exact: true })
  // Wheel events go to whatever lies under the pointer, so it has to rest over the list first.
  await page.mouse.move(195, 400)
  await expect
    .poll(async () => {
      // The first item liked lies many pages down and isn't drawn yet, so each try scrolls another
      // 600 pixels.
      await page.mouse.wheel(0, 600)
      return tileOf(0).count()
    })
    .toBe(1)
  const tile = tileOf(0)
  await tile.hover()
  // The hover before lets the list settle, and the one after waits until the tile is still again.
  // Only then is its place worth remembering.
  await tile.evaluate((photo) => photo.scrollIntoView({ block: 'start' }))
  await tile.hover()
  const place = await tile.boundingBox()
  await tile.click()
  await expectRoute(app, 'ItemDetail', {
    itemId: items[0]?.id,
    source: { additionalSources: ['Favorites', 'MyLikes'] },
  })
  // Going back reloads the history, and the place is compared only after that answer, when a jump
  // could happen.
  await Promise.all([page.waitForResponse(`**${HISTORY}`), goBack(app)])
  await tile.hover()
  await expect.poll(() => tile.boundingBox()).toEqual(place)
  // The total includes the pages loaded on the way down and the reload on the return.
  expect(await control.requests({ path: HISTORY })).toHaveLength(5)

  await control.changeItem({ id: items[0]?.id ?? '', status: 'CANCEL' })
  // Far more than the list's height, so it ends at the very top, where a pull can begin.
  await page.mouse.wheel(0, -20_000)
  await Promise.all([page.waitForResponse(`**${HISTORY}`), pull(app)])
  // items[1] sits right before items[0] in the list, so reaching it brings the view to where the
  // cancelled item would still be if an old page had survived.
  await scrollUntil(app, () => tileOf(1).isVisible())
  expect(await tile.count()).toBe(0)
})

journey('a like while signed out waits for the sign-in, and its toast leads to the Likes tab', async (app) => {
  const { page, control } = app
  const { id } = await control.listItem({ seller: 'ben@example.com', name: 'Film camera' })
  await app.open()
  await bottomTab(app, 'Likes').click()
  await page.getByText('No liked items yet').waitFor()

  await bottomTab(app, 'Home').click()
  await openRoute(app, 'ItemDetail', { itemId: id })
  await button(app, 'Like').click()
  await button(app, 'Continue with email').waitFor()
  // No like may be sent before the sign-in, when there is no user to like for.
  expect(await control.requests({ path: LIKE })).toEqual([])
  await signIn(app, ANA)
  await button(app, 'View likes').click()
  await expectRoute(app, 'MyLikes')
  // Ana's twelve likes and the new one, which must stand first.
  await expect.poll(() => hearts(app).count()).toBe(13)
  expect((await tileNames(likedTab(app)))[0]).toBe('Film camera')
})
