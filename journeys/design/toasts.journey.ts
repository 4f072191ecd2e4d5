/*
 * Checks how toasts appear, run their action and leave, and how the floating button makes room for
 * them. The toasts helper finds them by their test ID, wherever the app draws them. Waiting until
 * a toast is detached separates the steps, so that what is seen next belongs to a new one.
 */
import { expect } from 'vitest'
import { testIDs } from '../../src/design/testIDs.ts'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'

const toasts = ({ page }: App) => page.getByTestId(testIDs.components.toast.ID)

journey('a text is on screen once, goes by itself and can then be shown again', async (app) => {
  await app.open('/gallery/toasts')
  await button(app, 'Plain text').dblclick()
  // The double click asks for the same text twice. Playwright refuses to wait on two matches, so a
  // second toast would fail here.
  await toasts(app).waitFor()
  expect((await toasts(app).boundingBox())?.width).toBe(358)
  await toasts(app).waitFor({ state: 'detached' })

  await button(app, 'Plain text').click()
  await app.page.getByText('Link copied').waitFor()
})

journey('the action of a toast runs once however often it is pressed, and closing runs nothing', async (app) => {
  await app.open('/gallery/toasts')
  await button(app, 'With an action').click()
  await app.page.getByTestId(testIDs.components.toast.closeButton.ID).click()
  await toasts(app).waitFor({ state: 'detached' })
  // Closing by the cross must not run the action, so the count is still 0.
  await app.page.getByText('Times undone: 0').waitFor()

  await button(app, 'With an action').click()
  await button(app, 'Undo').dblclick()
  await toasts(app).waitFor({ state: 'detached' })
  // Another toast comes and goes before the count is read, which gives a late second run of the
  // action time to show up.
  await button(app, 'Plain text').click()
  await toasts(app).waitFor({ state: 'detached' })
  expect(await app.page.getByText(/Times undone/).textContent()).toBe('Times undone: 1')
})

journey('a toast that went with its modal can be shown again', async (app) => {
  await app.open('/gallery/toasts')
  await button(app, 'With an action').click()
  await toasts(app).waitFor()
  // The string is run inside the page, where the app provides this function.
  await app.page.evaluate('resetToRootScreen()')
  // The gallery has to be gone first, or the button pressed below could still be the old one.
  await button(app, 'With an action').waitFor({ state: 'detached' })

  await app.page.evaluate(`openRoute('GalleryStack', { screen: 'GalleryPage', params: { slug: 'toasts' } })`)
  await button(app, 'With an action').click()
  await app.page.getByText('Removed from your likes').waitFor()
})

journey('the floating button rises above a toast, hides while scrolling down and returns', async (app) => {
  await app.open('/gallery/item-grid')
  // Gives the lower edge in whole pixels, or NaN while the button has no box, so the poll goes on.
  const bottomOfButton = async () => {
    const box = await button(app, 'Filter').boundingBox()
    return box ? Math.round(box.y + box.height) : Number.NaN
  }
  await app.page.getByRole('img', { name: 'Teapot' }).first().waitFor()
  // The screen is 844 high, so the button rests 16 pixels above its lower edge, at 828.
  await expect.poll(bottomOfButton).toBe(844 - 16)

  await button(app, 'Filter').click()
  // The limit is 768, so the button has to rise by more than 60 pixels from its place at 828.
  await expect.poll(bottomOfButton).toBeLessThan(844 - 24 - 52)
  await toasts(app).waitFor({ state: 'detached' })
  await expect.poll(bottomOfButton).toBe(844 - 16)

  // The button returns as soon as scrolling ends, so the list has to keep moving.
  await app.page.getByTestId('gallery.grid').evaluate((grid) => {
    // Looks for the view that really scrolls, which is the first whose content is more than ten
    // times its own height.
    const list = [grid, ...grid.querySelectorAll('div')].find((view) => view.scrollHeight > 10 * view.clientHeight)
    const timer = setInterval(() => list?.scrollBy(0, 4), 10)
    // A key press is the signal to stop the scrolling. The Shift below sends it without typing
    // anything.
    addEventListener('keydown', () => clearInterval(timer))
  })
  // That is 882 or more, at least 38 pixels below the screen, so the button is out of sight
  // completely.
  await expect.poll(bottomOfButton).toBeGreaterThanOrEqual(844 + 38)
  await app.page.keyboard.press('Shift')
  await expect.poll(bottomOfButton).toBe(844 - 16)
})
