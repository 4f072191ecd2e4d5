/*
 * Opens the gallery's bottom sheets and checks how they close, move, stack and hold back
 * navigation. openSheet hands over a sheet only when it rests, so positions and drags start from a
 * known place. topOf gives the height of its title, where a larger number means lower on the
 * screen. Many journeys end in expectDismissals, which compares the page's running count and so
 * notices a sheet that reports its closing twice or not at all.
 */
import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { testIDs } from '../../src/design/testIDs.ts'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'

const sheetOf = ({ page }: App, name: string | RegExp) => page.getByRole('dialog', { name })
const backdropOf = (sheet: Locator) => sheet.getByTestId(testIDs.components.bottomSheet.backdrop.ID)
/**
 * A heading without a box gives NaN, which fails a comparison instead of looking like the top of
 * the screen.
 */
const topOf = async (sheet: Locator) => (await sheet.getByRole('heading').first().boundingBox())?.y ?? Number.NaN

/** Gives the sheet once it has come to rest. */
async function openSheet(app: App, opener: string, title: string | RegExp) {
  await button(app, opener).last().click()
  const sheet = sheetOf(app, title)
  await expect
    .poll(() =>
      backdropOf(sheet)
        .locator('div')
        .evaluate((shade) => Number(getComputedStyle(shade).opacity)),
    )
    .toBe(0.5)
  // The fade may be over before the slide is. Hovering waits until the heading stands still.
  await sheet.getByRole('heading').first().hover()
  return sheet
}

async function dragHeader({ page }: App, sheet: Locator, toY: number) {
  // Takes hold 8 pixels below the top of the title.
  await page.mouse.move(195, (await topOf(sheet)) + 8)
  await page.mouse.down()
  // Twelve small moves make it a drag with a course, where a single jump would give the sheet just
  // one step.
  await page.mouse.move(195, toY, { steps: 12 })
  await page.mouse.up()
}

/** Where the sheet's title stood at the moment its route went. */
function topAtRemoval(sheet: Locator) {
  // The handle points to an object that stays in the page and keeps changing, so its value can be
  // read after the sheet has gone.
  return sheet.evaluateHandle((element) => {
    const seen = { top: 0 }
    const note = () => {
      // Returns before writing anything, so the last position seen in the page is kept and the
      // loop ends.
      if (!element.isConnected) return
      seen.top = element.querySelector('[role=heading]')?.getBoundingClientRect().top ?? 0
      requestAnimationFrame(note)
    }
    note()
    return seen
  })
}

async function expectDismissals(app: App, count: number) {
  await expect.poll(() => app.page.getByRole('dialog').count()).toBe(0)
  await app.page.getByText(`Dismissed: ${count}`).waitFor()
}

journey('a sheet closes once, by its backdrop, its cross, a drag, a choice or Escape', async (app) => {
  await app.open('/gallery/sheets')
  // The cross and the choice are pressed twice in quick succession, since a second press during
  // the way out must not count as another closing.
  const ways = [
    (sheet: Locator) => backdropOf(sheet).click({ position: { x: 200, y: 20 } }),
    (sheet: Locator) => sheet.getByRole('button', { name: 'Close' }).dblclick(),
    (sheet: Locator) => dragHeader(app, sheet, 835),
    (sheet: Locator) => sheet.getByRole('button', { name: 'Newest first' }).dblclick(),
    () => app.page.keyboard.press('Escape'),
  ]
  for (const [index, close] of ways.entries()) {
    await close(await openSheet(app, 'Options', 'Sort by'))
    // The count runs on through all five ways. After the cross, the second way, it has to be 2. If
    // its double click counted twice, it would be 3.
    await expectDismissals(app, index + 1)
  }
})

// Pairs a button in the sheet with a text that only has to be in reach once the navigation has
// happened.
for (const [exit, arrival] of [
  ['Go back twice', /^Dismissed: 1$/],
  ['Open another sheet', /^Sort by$/],
  ['Go to a tab', /^Inbox$/],
  ['Reset the app', /^Inbox$/],
] as const) {
  journey(`"${exit}" waits until the sheet has slid out`, async (app) => {
    await app.open('/gallery/sheets')
    const sheet = await openSheet(app, 'Ways out', 'Ways out')
    const restingTop = await topOf(sheet)
    // Has to start before the press, because a sheet that has left the page can't be measured any
    // more.
    const seen = await topAtRemoval(sheet)
    await button(app, exit).last().click()
    await sheet.waitFor({ state: 'detached' })
    // The trial click waits until the text is uncovered, without pressing anything.
    await app.page.getByText(arrival).first().click({ trial: true })
    // A sheet removed on the spot would still have stood at its resting place. A larger top shows
    // that it had moved down before its route went.
    expect((await seen.jsonValue()).top).toBeGreaterThan(restingTop)
  })
}

journey('a covered sheet stays open for the way back', async (app) => {
  await app.open('/gallery/sheets')
  const lower = await openSheet(app, 'Ways out', 'Ways out')
  const upper = await openSheet(app, 'Stack a sheet on this one', 'Sort by')
  await upper.getByRole('button', { name: 'Close' }).click()
  await upper.waitFor({ state: 'detached' })
  // Without exact, the name would also match "Go back twice".
  await lower.getByRole('button', { name: 'Go back', exact: true }).click()
  // One closing for the upper sheet and one for the lower.
  await expectDismissals(app, 2)
})

journey('a sheet grows with its content, and the user cannot close it while it is busy', async (app) => {
  await app.open('/gallery/sheets')
  const sheet = await openSheet(app, 'Form with a footer', 'Add a note')
  const restingTop = await topOf(sheet)
  await sheet.getByRole('textbox').click()
  await app.page.keyboard.type('Ring twice')
  // The sheet stands on the bottom edge, so growing by 20 moves its title up by 20. The precision
  // of 0 allows a difference of less than half a pixel.
  await expect.poll(() => topOf(sheet)).toBeCloseTo(restingTop - 20, 0)

  // Load makes the sheet busy. The backdrop, the cross and a drag are then tried in turn, and the
  // sheet has to survive all three for Stop and Save to be pressed.
  await button(app, 'Load').last().click()
  await backdropOf(sheet).click({ position: { x: 200, y: 20 } })
  await button(app, 'Close').last().click()
  await dragHeader(app, sheet, 835)
  await button(app, 'Stop').last().click()
  await button(app, 'Save').last().click()
  // A total of 1 shows that the attempts made while it was busy weren't counted.
  await expectDismissals(app, 1)
})

journey('a sheet with two heights keeps its footer in sight and scrolls when it is up', async (app) => {
  await app.open('/gallery/sheets')
  const sheet = await openSheet(app, 'List with two heights', /A long list/)
  const footerTop = async () => Math.round((await button(app, 'Done').last().boundingBox())?.y ?? 0)
  await expect.poll(footerTop).toBe(780)
  await dragHeader(app, sheet, 120)
  // The drag ends at 120 but the title comes to rest at 159, so the sheet settles at its upper
  // height and not where it was let go.
  await expect.poll(() => topOf(sheet)).toBe(159)
  // The same 780 as at the lower height: the footer stays put while the sheet grows above it.
  await expect.poll(footerTop).toBe(780)
  await app.page.mouse.move(195, 500)
  await app.page.mouse.wheel(0, 500)
  // A negative y means that the row has moved past the top of the screen, so the wheel scrolled
  // the list.
  await expect.poll(async () => (await sheet.getByText('Row 1', { exact: true }).boundingBox())?.y).toBeLessThan(0)
})

journey('a field in a panel keeps the focus that a click gave it', async (app) => {
  await app.open('/gallery/sheets')
  await button(app, 'Panel').last().click()
  const field = app.page.getByRole('textbox', { name: 'ZIP code' })
  await field.click()
  // The keys go to whatever has the focus, so the field gets them only if it kept it after the
  // click.
  await app.page.keyboard.type('97201')
  expect(await field.inputValue()).toBe('97201')
})

journey('a stack inside a sheet moves without closing it', async (app) => {
  await app.open('/gallery/sheets')
  await openSheet(app, 'Nested stack', 'Filters')
  await button(app, 'Brand').last().click()
  await app.page.getByRole('checkbox', { name: 'Any brand', checked: true }).waitFor()
  await sheetOf(app, 'Brand').getByRole('button', { name: 'Go back' }).click()
  await sheetOf(app, 'Filters').getByRole('button', { name: 'Show results' }).click()
  // Going back from Brand to Filters mustn't count, so the only closing is the one by "Show
  // results".
  await expectDismissals(app, 1)
})

journey('with reduced motion a sheet still opens and lets the navigation through', async (app) => {
  // Set before the app opens, so that it starts with reduced motion.
  await app.page.emulateMedia({ reducedMotion: 'reduce' })
  await app.open('/gallery/sheets')
  await openSheet(app, 'Ways out', 'Ways out')
  await openSheet(app, 'Open another sheet', 'Sort by')
  await button(app, 'Best match').last().click()
  await expectDismissals(app, 2)
})

journey(
  'a finger on the content pulls a sheet shut, or lifts it and then scrolls',
  async (app) => {
    // Playwright's own touchscreen only taps, so the swipes are sent as touch events through the
    // DevTools protocol.
    const device = await app.page.context().newCDPSession(app.page)
    async function swipe(fromY: number, toY: number) {
      for (let step = 0; step <= 12; step++) {
        // Spreads the way over twelve moves after the start. From 600 to 840 each is 20 pixels:
        // 600, 620 and so on to 840.
        const touchPoints = [{ x: 195, y: fromY + ((toY - fromY) * step) / 12 }]
        await device.send('Input.dispatchTouchEvent', { type: step === 0 ? 'touchStart' : 'touchMove', touchPoints })
      }
      // The end of a touch is sent with no points, as no finger is left on the screen.
      await device.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    }
    await app.open('/gallery/sheets')
    await openSheet(app, 'Options', 'Sort by')
    await swipe(600, 840)
    await expectDismissals(app, 1)

    const sheet = await openSheet(app, 'List with two heights', /A long list/)
    await swipe(700, 300)
    await expect.poll(() => topOf(sheet)).toBe(159)
    // The same swipe again. The first was spent on lifting the sheet, and now that it is up the
    // content has to scroll.
    await swipe(700, 300)
    await expect.poll(async () => (await sheet.getByText('Row 1', { exact: true }).boundingBox())?.y).toBeLessThan(0)
  },
  { hasTouch: true },
)
