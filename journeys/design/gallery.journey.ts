/*
 * Opens every page that the gallery lists, at normal and at double text size, photographs it in
 * full and checks that its pressables can be hit. The titles are read from the screen, so a new
 * page joins the walk without a change here. Console errors are judged once, after the last page.
 */
import { expect } from 'vitest'
import { type App, PHONE } from '../support/app.ts'
import { journey } from '../support/journey.ts'
import { hardToPress } from '../support/reach.ts'

/**
 * A page longer than this is cut off at the bottom of its picture.
 */
const TALLEST_SCREENSHOT = 6000

for (const fontScale of [1, 2]) {
  journey(
    `every page of the gallery draws at font scale ${fontScale}, with pressables that a finger hits`,
    async (app) => {
      const { page } = app
      await page.emulateMedia({ reducedMotion: 'reduce' })
      await app.open('/gallery')
      await page.getByRole('switch', { name: 'Large text' }).setChecked(fontScale === 2)
      const rows = page.getByTestId('gallery.pages').getByRole('button')
      const titles = await rows.allInnerTexts()
      // With an empty list the loop would check nothing and still pass.
      expect(titles).toContain('Buttons')

      for (const [index, title] of titles.entries()) {
        await rows.nth(index).click()
        const back = page.getByRole('button', { name: title === 'Screen parts' ? 'Close' : 'Go back' }).first()
        await back.click({ trial: true })
        await screenshotWholePage(app, `gallery/${title.toLowerCase().replace(/\W+/g, '-')}-${fontScale}`)
        // A soft failure lets the walk go on, so one run names all pages at fault.
        expect.soft(await hardToPress(page.getByTestId('gallery.page')), title).toEqual([])
        await back.click()
        await page.getByTestId('gallery.page').waitFor({ state: 'detached' })
      }
      // A screen that throws is caught by its boundary, which logs it.
      expect(app.consoleLines.filter((line) => /^(error|warning):/.test(line))).toEqual([])
    },
  )
}

async function screenshotWholePage(app: App, name: string) {
  // The page scrolls inside its own view, so the viewport grows by what is out of sight: 1000
  // hidden pixels make it 1000 higher.
  const hidden = await app.page.getByTestId('gallery.page').evaluate((view) => view.scrollHeight - view.clientHeight)
  await app.page.setViewportSize({ ...PHONE, height: Math.min(PHONE.height + hidden, TALLEST_SCREENSHOT) })
  // Images that aren't displayed may never load, so only the others are waited for.
  await app.page.waitForFunction(() =>
    [...document.images].every((image) => image.complete || !image.checkVisibility()),
  )
  await app.screenshot(name)
  await app.page.setViewportSize(PHONE)
}
