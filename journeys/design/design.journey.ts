/*
 * Checks in a browser how the gallery's dialogs, fields, lists, refresh button, links, buttons and
 * chips answer to presses, keys, scrolling and touch. Each journey opens one gallery page and
 * works on that alone. What changes with an animation is read through expect.poll until it
 * settles, with staysOpaque telling whether a dialog has really opened. Reads without polling come
 * where the state must already hold.
 */
import { expect } from 'vitest'
import { button } from '../support/find.ts'
import { drag } from '../support/finger.ts'
import { journey } from '../support/journey.ts'
import { hardToPress } from '../support/reach.ts'
import { pull } from '../support/refresh.ts'
import { staysOpaque } from '../support/staysOpaque.ts'

journey('a dialog\'s "yes" acts once, however often it is pressed', async (app) => {
  await app.open('/gallery/dialogs')
  await button(app, 'Question').click()
  // Both clicks run in one script inside the page. Two clicks sent from here would each wait for a
  // pressable button, and the second might find it gone, so the repeated press would go untested.
  await button(app, 'Delete').evaluate((yes: HTMLElement) => {
    yes.click()
    yes.click()
  })
  await app.page.getByRole('dialog').waitFor({ state: 'detached' })
  await app.page.getByText('Listings deleted: 1').waitFor()

  // A second round shows that the guard lasts for one opening only: the new "yes" counts again and
  // brings the total to 2.
  await button(app, 'Question').click()
  await button(app, 'Delete').click()
  await app.page.getByText('Listings deleted: 2').waitFor()
})

journey('a dialog opened while the last one is dismissed is not lost', async (app) => {
  await app.open('/gallery/dialogs')
  await button(app, 'One after another').click()
  await button(app, 'Got it').click()
  const second = app.page.getByText('The seller has 24 hours to answer.')
  // Finding the text wouldn't be enough, as a dialog that fades away together with the first one
  // also has it in the page for a moment.
  await expect.poll(() => second.evaluate(staysOpaque)).toBe(true)
})

journey("the backdrop closes a screen's own dialog; the app-wide one needs its button or Escape", async (app) => {
  const { page } = app
  await app.open('/gallery/dialogs')
  await button(app, 'With a banner').click()
  const banner = page.getByText('We do the lifting')
  await banner.click()
  // Until it has opened, the backdrop takes no press.
  await expect.poll(() => banner.evaluate(staysOpaque)).toBe(true)
  // This point near the top of the screen lies on the backdrop, outside the dialog.
  await page.mouse.click(195, 60)
  await page.getByRole('dialog').waitFor({ state: 'detached' })

  await button(app, 'Plain text').click()
  const text = page.getByText('This item is no longer for sale.')
  await expect.poll(() => text.evaluate(staysOpaque)).toBe(true)
  await page.mouse.click(195, 60)
  // Read once without polling, because the dialog was open before the press and must not have
  // begun to go.
  expect(await text.evaluate(staysOpaque)).toBe(true)
  await page.keyboard.press('Escape')
  await text.waitFor({ state: 'detached' })
})

journey('a dialog shows over an open modal, and a step waits until the modal has gone', async (app) => {
  await app.open('/gallery/dialogs')
  await button(app, 'Full-screen modal').click()
  await button(app, 'Fail to pay').click()
  // The click only succeeds if nothing covers the text, so it proves that the dialog lies above
  // the modal.
  await app.page.getByText('Your card was declined.').click()
  await app.page.getByRole('dialog').getByRole('button', { name: 'Close' }).click()
  await button(app, 'Done').click()
  await app.page.getByText('The modal has gone.').waitFor()
  // count doesn't wait. It tells whether the modal's button was still in the page at the moment
  // the step reported.
  expect(await app.page.getByText('Fail to pay').count()).toBe(0)
})

journey('fields pass the focus on, and the search bar clears without losing it', async (app) => {
  const { page } = app
  await app.open('/gallery/text-inputs')
  await page.getByPlaceholder('Street').press('Enter')
  // The keys go to whatever has the focus. City already holds "Portland", so the result shows both
  // that Enter moved on to it and that the caret stood at the end.
  await page.keyboard.type(', OR')
  expect(await page.getByPlaceholder('City').inputValue()).toBe('Portland, OR')

  const search = page.getByTestId('gallery.page').getByPlaceholder('Search for anything')
  await search.fill('boots')
  await button(app, 'Clear text').click()
  // Typed without another click: "hat" arrives only if the button left the focus in the field, and
  // "boots" must be gone.
  await page.keyboard.type('hat')
  expect(await search.inputValue()).toBe('hat')
})

journey('a failed load covers an empty list, and is a toast over a full one', async (app) => {
  const { page } = app
  await app.open('/gallery/loading-empty-failed')
  // The first load has failed with nothing to show, so the retry button stands in the list's
  // place. Pressing it brings the rows, and the pull below then fails over a full list.
  await button(app, 'Try again').click()
  await page.getByText('Walnut side table').click()
  await pull(app)
  await page.getByText("We couldn't refresh this list.").waitFor()
  expect(await button(app, 'Try again').count()).toBe(0)
})

journey('the refresh button shows in a gap above the rows, which a scroll beyond the top opens', async (app) => {
  const { page } = app
  await app.open('/gallery/item-grid')
  const refresh = button(app, 'Refresh')
  // With opacityProperty, a fully transparent button counts as not shown. Playwright's own
  // visibility check would accept it.
  const isShown = () => refresh.evaluate((node) => node.checkVisibility({ opacityProperty: true }))
  const firstRow = page.getByRole('img', { name: 'Teapot' }).first()
  await firstRow.hover()
  expect(await isShown()).toBe(false)
  // While it can't be seen, the button must not catch presses meant for what lies under it.
  expect(await refresh.evaluate((node) => getComputedStyle(node).pointerEvents)).toBe('none')

  // The list is at its top and the mouse rests on its first row, so scrolling up by 100 goes
  // beyond the top.
  await page.mouse.wheel(0, -100)
  await expect.poll(isShown).toBe(true)
  // Waits until the button has come to rest, so that both boxes below are measured after the
  // movement.
  await refresh.hover()
  const [row, disc] = await Promise.all([firstRow.boundingBox(), refresh.boundingBox()])
  // The row has to start at or below the button's lower edge. If the button has no box, NaN makes
  // the comparison fail.
  expect(row?.y).toBeGreaterThanOrEqual((disc?.y ?? Number.NaN) + (disc?.height ?? 0))
  expect(await hardToPress(refresh.locator('..'))).toEqual([])
  await page.mouse.wheel(0, 100)
  await expect.poll(isShown).toBe(false)
})

journey(
  'a finger pulls the refresh button out',
  async (app) => {
    await app.open('/gallery/item-grid')
    await app.page.getByRole('img', { name: 'Teapot' }).first().waitFor()
    await drag(app, [
      [195, 300],
      [195, 400],
    ])
    await button(app, 'Refresh').tap()
  },
  { hasTouch: true },
)

journey("a message in the platform's form can do without its close button", async (app) => {
  await app.open('/gallery/screen-parts')
  await button(app, 'View order').click()
  const dialog = app.page.getByRole('dialog')
  await dialog.getByText('This is a sample').waitFor()
  // The whole list is compared, so an additional close button would fail here.
  expect(await dialog.getByRole('button').allInnerTexts()).toEqual(['Got it'])
})

journey('links in a text of the backend report which one was pressed', async (app) => {
  await app.open('/gallery/text-and-colors')
  await app.page.getByRole('link', { name: 'ask the seller' }).click()
  await app.page.getByText('Pressed link: 1 ask the seller').waitFor()
})

journey('buttons are as high as announced at both font scales', async (app) => {
  await app.open('/gallery/buttons')
  const heights = () =>
    Promise.all(
      ['Add to cart', 'Share', 'Small'].map((name) =>
        button(app, name)
          .first()
          .evaluate((node) => node.getBoundingClientRect().height),
      ),
    )
  // The order is that of the names above. With large text 48 becomes 70 and 36 becomes 56, so the
  // heights grow but don't double.
  await expect.poll(heights).toEqual([48, 48, 36])
  await app.page.getByRole('switch', { name: 'Large text' }).check()
  await expect.poll(heights).toEqual([70, 70, 56])
})

journey('a chip answers a press just outside its edge and keeps its size when chosen', async (app) => {
  await app.open('/gallery/chips-and-badges')
  const chip = button(app, 'Free shipping').first()
  // A trial click waits until the chip is still and uncovered but doesn't press it, so the box is
  // measured at rest and the chip stays chosen.
  await chip.click({ trial: true })
  const before = await chip.boundingBox()
  expect(await chip.getAttribute('aria-pressed')).toBe('true')
  // The chip is 36 high, so y = 38 is 2 pixels below its edge. The press counts only if the chip's
  // touch area reaches beyond what is drawn.
  await chip.click({ position: { x: 40, y: 38 } })
  await expect.poll(() => chip.getAttribute('aria-pressed')).toBe('false')
  expect(await chip.boundingBox()).toMatchObject({ width: before?.width, height: 36 })
})
