/*
 * Checks that menus and tooltips open, answer and close as they should, on a single gallery page.
 * The page's "Answers:" line adds up the outcomes in order, so the journeys read their results
 * there.
 */
import { expect } from 'vitest'
import { journey } from '../support/journey.ts'
import { staysOpaque } from '../support/staysOpaque.ts'

journey('a menu answers once with the chosen option, or with a cancel', async ({ page, open, screenshot }) => {
  await open('/gallery/menus-and-banners')
  const trigger = page.getByRole('button', { name: 'More options' })
  const option = (name: string) => page.getByRole('menuitem', { name })

  await trigger.click()
  expect(await option('Promote').isDisabled()).toBe(true)
  // Waits until the menu has stopped moving, so the picture shows it at rest.
  await option('Share').hover()
  await screenshot('menus/open')
  await option('Delete listing').click()
  // The exact text holds all answers so far, so one given twice would show up as a second entry
  // and fail.
  await page.getByText('Answers: Delete', { exact: true }).waitFor()

  await trigger.click()
  await option('Share').hover()
  await page.keyboard.press('Escape')
  await page.getByText('Answers: Delete, Cancel', { exact: true }).waitFor()

  await trigger.click()
  await option('Share').hover()
  // A press outside the menu counts as a cancel, just like Escape.
  await page.mouse.click(40, 600)
  await page.getByText('Answers: Delete, Cancel, Cancel', { exact: true }).waitFor()
  expect(await page.getByRole('menu').count()).toBe(0)
})

journey('a plain tooltip leaves the screen usable and times out; a modal one waits for a press', async (app) => {
  const { page } = app
  await app.open('/gallery/menus-and-banners')
  const tooltip = page.getByRole('tooltip')

  await page.getByRole('button', { name: 'Above' }).click()
  await tooltip.waitFor()
  // Presses something else while the tooltip is up. The answer proves that the press got through.
  await page.getByText('Invite a friend').click()
  await page.getByText('Answers: Invite').waitFor()
  await app.screenshot('menus/tooltip')
  // Nothing dismisses it here, so it has to go by itself.
  await tooltip.waitFor({ state: 'detached' })

  await page.getByRole('button', { name: 'In a modal' }).click()
  // Until it has opened, nothing behind it takes a press.
  await tooltip.waitFor()
  await expect.poll(() => tooltip.evaluate(staysOpaque)).toBe(true)
  await app.screenshot('menus/modal-tooltip')
  await page.mouse.click(200, 800)
  await tooltip.waitFor({ state: 'detached' })
})
