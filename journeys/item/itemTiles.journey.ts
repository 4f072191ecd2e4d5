/*
 * Checks the quick actions that appear while a finger holds an item tile, and how the item grid
 * reports loading, failure and emptiness. Touches are sent as raw browser input, and a gesture is
 * made of steps in a fixed order: hold, slide to an action, end. The finger stays down between
 * those steps, so each hold needs its end before the next one starts. Results are read from three
 * sides: what the page shows, the like requests that arrived and the events that were logged.
 */
import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { testIDs } from '../../src/design/testIDs.ts'
import type { App } from '../support/app.ts'
import { journey } from '../support/journey.ts'
import { signIn } from '../support/signIn.ts'

/**
 * The trial hover scrolls the target into view and waits until it is still, so the point isn't
 * taken from a moving box. A box at x 10 with a width of 100 gives x 60.
 */
async function centerOf(target: Locator) {
  await target.hover({ trial: true })
  const box = await target.boundingBox()
  if (!box) throw new Error('Not on screen')
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 }
}

/** A real finger: unlike a mouse, it scrolls the page unless the app holds on to it. */
async function fingerOn({ page }: App) {
  // Sessions of the DevTools protocol exist only in Chromium, so these journeys can't run in
  // another browser.
  const session = await page.context().newCDPSession(page)
  // Ending or cancelling a touch passes no points, which the protocol demands for these two types.
  const send = (
    type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel',
    ...touchPoints: { x: number; y: number }[]
  ) => session.send('Input.dispatchTouchEvent', { type, touchPoints })
  const action = (name: string) => page.getByLabel(name, { exact: true })
  return {
    // Returns with the finger still down, once the actions have appeared.
    async hold(tile: Locator) {
      await send('touchStart', await centerOf(tile))
      await action('View').waitFor()
    },
    // The name finds the action, while the caption is the text shown once the finger is over it.
    // They differ for a liked item, where "Like" is captioned "Unlike".
    async slideTo(name: string, caption = name) {
      const { x, y } = await centerOf(action(name))
      let wiggle = 0
      await expect
        .poll(async () => {
          // The x alternates between two neighbouring pixels, so every try is a real movement and
          // not a repeat of the same point. Moves go on until the caption shows, as one sent too
          // early may have no effect.
          await send('touchMove', { x: x + (wiggle++ % 2), y })
          return page.getByText(caption, { exact: true }).count()
        })
        .toBe(1)
    },
    // Waits until the actions are gone, so the next hold can't mistake the old ones for its own.
    async end(how: 'touchEnd' | 'touchCancel' = 'touchEnd') {
      await send(how)
      await action('View').waitFor({ state: 'detached' })
    },
    async swipeUp() {
      const start = send('touchStart', { x: 195, y: 600 })
      // All events are sent before any answer is awaited. Waiting for each in turn could let the
      // finger rest long enough to count as a hold.
      await Promise.all([start, ...[560, 500, 400, 300].map((y) => send('touchMove', { x: 195, y })), send('touchEnd')])
    },
  }
}

const TOUCH = { hasTouch: true }

journey(
  'holding a liked tile and lifting on the heart unlikes it, and "Undo" likes it again',
  async (app) => {
    const { page, control } = app
    await app.openAs('ana@example.com', '/gallery/item-tiles')
    const finger = await fingerOn(app)
    const tileId = testIDs.components.ItemTile(testIDs.components.GridItemListRow('likes').itemTile.ID).ID
    const tile = page.getByTestId(tileId ?? '').first()
    const sent = async () => (await control.requests({ path: '/v1/item/*/like' })).map(({ method }) => method)

    await finger.hold(tile)
    await finger.slideTo('Share')
    await app.screenshot('tiles/quick-actions')
    // The tile is already liked, hence the different caption. Passing over "Share" first must not
    // trigger it.
    await finger.slideTo('Like', 'Unlike')
    await finger.end()
    await page.getByText('Removed from your likes').waitFor()
    await page.getByRole('button', { name: 'Undo' }).click()
    // The DELETE comes from lifting on the heart, the POST from "Undo".
    await expect.poll(sent).toEqual(['DELETE', 'POST'])

    await control.addFault({ kind: 'refuse', path: '/v1/item/*/like', message: 'Not right now.' })
    await finger.hold(tile)
    await finger.slideTo('Like', 'Unlike')
    await finger.end()
    await page.getByText('Not right now.').waitFor()
    // The refusal must be the only toast: "Removed from your likes" may not stand beside it.
    expect(await page.getByTestId(testIDs.components.toast.ID).allInnerTexts()).toEqual(['Not right now.'])
    // Both unlikes are logged, the refused one included, and the undo adds none.
    await expect.poll(() => control.events({ eventId: 'long_press_unlike' })).toHaveLength(2)
  },
  TOUCH,
)

journey(
  'a hold opens the item only when the finger lifts on "View", and a swipe scrolls',
  async (app) => {
    const { page } = app
    await app.open('/gallery/item-grid')
    const finger = await fingerOn(app)
    const tile = page.getByRole('img', { name: 'Teapot' }).first()
    const photosTop = async () => (await tile.boundingBox())?.y
    const presses = page.getByText(/^Pressed/)

    // Three presses that must not open the item: a touch cancelled on "View", a lift without
    // sliding to an action, and a long press with the mouse.
    await finger.hold(tile)
    await finger.slideTo('View')
    await finger.end('touchCancel')
    await finger.hold(tile)
    await finger.end()
    await tile.click({ delay: 1500 })
    await page.getByLabel('View', { exact: true }).waitFor({ state: 'detached' })
    // This count doesn't wait, so it comes only after the actions have closed for the last time.
    expect(await presses.count()).toBe(0)

    await finger.hold(tile)
    await finger.slideTo('View')
    await finger.end()
    await page.getByText('Pressed gallery-1 at 1').waitFor()

    const top = await photosTop()
    await finger.swipeUp()
    // Any change of the photo's top edge proves that the page scrolled under the finger.
    await expect.poll(photosTop).not.toBe(top)
  },
  TOUCH,
)

// Without an email the visitor is signed out, so the like has to wait for the sign-in. With one,
// sharing must send the like by itself.
for (const [action, email] of [
  ['Like', undefined],
  ['Share', 'ana@example.com'],
] as const) {
  journey(
    `lifting on "${action}" likes the item ${email ? 'silently' : 'once the visitor has signed in'}`,
    async (app) => {
      const { page, control } = app
      // A new item with a name of its own lets the search find the tile, and its id narrows the
      // requests to this item's likes.
      const { id } = await control.listItem({ seller: 'ben@example.com', name: 'Theremin' })
      const results = '/search?keyword=theremin'
      await (email ? app.openAs(email, results) : app.open(results))
      const finger = await fingerOn(app)
      const likes = () => control.requests({ path: `/v1/item/${id}/like` })

      await finger.hold(page.getByRole('img', { name: 'Theremin' }))
      await finger.slideTo(action)
      await finger.end()
      if (email) await page.getByRole('dialog', { name: 'Share' }).getByText('Theremin').waitFor()
      else await signIn(app)
      await expect.poll(likes).toMatchObject([{ method: 'POST' }])
    },
    TOUCH,
  )
}

journey('the grid never shows a failure as its end or as "nothing here"', async (app) => {
  const { page } = app
  await app.open('/gallery/item-grid')
  const photos = page.getByRole('img', { name: 'Teapot' })
  const retry = page.getByRole('button', { name: 'Try again' })
  await photos.first().waitFor()

  await page.getByRole('button', { name: 'Next page failed' }).click()
  // Tiles that had loaded before the failure must still react to a press.
  await page.getByRole('img', { name: 'Handbag' }).click()
  await page.getByText('Pressed gallery-6 at 7').waitFor()
  await app.screenshot('tiles/next-page-failed')
  await retry.click()
  await page.getByText('Related items').waitFor({ state: 'hidden' })

  // Names match by substring and regardless of case, so without "exact" this would also find "Next
  // page failed".
  await page.getByRole('button', { name: 'Failed', exact: true }).click()
  await retry.waitFor()
  // The retry button is awaited first, as an absence checked before the failure is drawn would
  // prove nothing.
  expect(await page.getByText('Nothing here yet').count()).toBe(0)
  await retry.click()
  await photos.first().waitFor()

  await page.getByRole('button', { name: 'Empty' }).click()
  await page.getByText('Nothing here yet').waitFor()
})
