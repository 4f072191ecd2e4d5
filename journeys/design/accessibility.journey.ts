/*
 * Drives the app in a browser as someone with a keyboard, a screen reader or large text would, and
 * checks that nothing gets out of reach. The first journey collects audit results from the main
 * screens. The next three send keys and look at where the focus lands, and the last measures boxes
 * on a narrow phone. hasFocus, hiddenStops and boxOf turn the state of the page into plain values
 * that the journeys compare.
 */
import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { audit } from '../support/audit.ts'
import { inboxRow, openMessages } from '../support/chat.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { doubleTextSize } from '../support/largeText.ts'
import { visitMainScreens } from '../support/mainScreens.ts'
import { bottomTab, expectRoute } from '../support/navigation.ts'
import { ANA, listLamp } from '../support/offers.ts'
import { searchField } from '../support/searchBar.ts'
import { topTab } from '../support/tiles.ts'

const hasFocus = (area: Locator) => area.evaluate((root) => root.contains(document.activeElement))

/**
 * An element without a box gives NaN for both edges. Comparisons with NaN are false, so a missing
 * element fails its assertion instead of passing as if it stood at 0.
 */
async function boxOf(thing: Locator) {
  const { x = Number.NaN, width = Number.NaN } = (await thing.boundingBox()) ?? {}
  return { left: x, right: x + width }
}

/** Presses Tab that often, and answers the stops that a screen reader doesn't know. */
async function hiddenStops({ page }: App, presses: number) {
  const stops = []
  for (let press = 0; press < presses; press++) {
    await page.keyboard.press('Tab')
    // The selector wants a focused element inside a hidden ancestor. allTextContents doesn't wait
    // and gives an empty list without a match, so a Tab to a stop that isn't hidden adds nothing.
    stops.push(...(await page.locator('[aria-hidden="true"] :focus').allTextContents()))
  }
  return stops
}

journey(
  'the main screens have no critical fault for a screen reader, and no pressable inside another',
  async (app) => {
    const faults: string[] = []
    await visitMainScreens(app, async (screen) => {
      // Faults are gathered with their screen's name and compared only after the whole visit, so
      // one run lists the faults of all visited screens.
      faults.push(...(await audit(app)).map((fault) => `${screen}: ${fault}`))
    })
    expect(faults).toEqual([])
  },
  // So tall that the lists mount their lower sections too.
  { viewport: { width: 390, height: 2000 } },
)

journey('a sheet takes the focus, holds it and hands it back', async (app) => {
  const { page } = app
  const opener = button(app, 'Options').last()
  const sheet = page.getByRole('dialog', { name: 'Sort by' })
  await app.open('/gallery/sheets')
  await opener.press('Enter')
  // Hovering waits until the heading has stopped moving, so the focus is read after the sheet has
  // slid in.
  await sheet.getByRole('heading').hover()
  expect(await hasFocus(sheet)).toBe(true)

  for (const key of ['Shift+Tab', 'Tab']) {
    const stops = new Set<string>()
    for (let press = 0; press < 12; press++) {
      await page.keyboard.press(key)
      expect(await hasFocus(sheet)).toBe(true)
      stops.add(await page.locator(':focus').innerText())
    }
    // A focus stuck on one element would also pass the check for staying inside. More than two
    // different texts in twelve presses prove that it really travels, in both directions.
    expect(stops.size).toBeGreaterThan(2)
  }
  await page.keyboard.press('Escape')
  await sheet.waitFor({ state: 'detached' })
  await expect.poll(() => hasFocus(opener)).toBe(true)
})

journey('Tab leads from the search field to its suggestions, and Escape closes them', async (app) => {
  const { page } = app
  const suggestion = button(app, /^camera/).first()
  await app.open()
  await searchField(app).fill('came')
  await suggestion.waitFor()
  // Stops as soon as the suggestion has the focus, since one more Tab would leave it again. If
  // three presses aren't enough, the next assertion fails.
  for (let press = 0; press < 3 && !(await hasFocus(suggestion)); press++) await page.keyboard.press('Tab')
  expect(await hasFocus(suggestion)).toBe(true)

  await page.keyboard.press('Escape')
  await topTab(app, 'For you').waitFor()
  // Escape has to empty the field as well: the typed "came" must be gone, not just the list under
  // it.
  expect(await searchField(app).inputValue()).toBe('')
})

journey('Tab passes over other tabs’ pages, covered screens and faded buttons', async (app) => {
  await app.openAs(ANA)
  await topTab(app, 'Categories').click()
  await button(app, /^Women/)
    .first()
    .waitFor()
  expect(await hiddenStops(app, 15)).toEqual([])

  await app.open(`/item/${(await listLamp(app)).id}`)
  await button(app, 'Make offer').waitFor()
  expect(await hiddenStops(app, 15)).toEqual([])
})

journey(
  'with double text on a narrow phone, titles, long buttons and messages stay in reach',
  async (app) => {
    await doubleTextSize(app)
    await app.open()
    await bottomTab(app, 'Sell').click()
    // 304 is the viewport's 320 pixels less 16, so the button must keep that gap to the right
    // edge.
    expect((await boxOf(button(app, /^Turn spare things/))).right).toBeLessThanOrEqual(304)

    const [order] = await app.control.findOrders({ buyer: ANA, state: 'delivered' })
    await app.openAs(ANA, `/order/${order?.itemId}`)
    await button(app, 'Help').hover()
    const title = await boxOf(app.page.getByRole('heading', { name: 'Order status' }))
    // Measures the label within the button, not the button's own box, so the title is compared
    // with the text it could run into.
    const help = await boxOf(button(app, 'Help').getByText('Help'))
    expect(title.right).toBeLessThan(help.left)
    expect(help.right).toBeLessThanOrEqual(304)

    const [paid] = await app.control.findOrders({ buyer: ANA, state: 'paid' })
    await app.open(`/order/${paid?.itemId}`)
    expect((await boxOf(button(app, 'Cancel order'))).right).toBeLessThanOrEqual(304)

    await app.open()
    await openMessages(app)
    await app.page.getByText('Turn on notifications').waitFor()
    // A click fails if something else covers the row, so reaching the chat shows that the message
    // can still be pressed at this text size.
    await inboxRow(app, 'It is, and I can ship it tomorrow.').click()
    await expectRoute(app, 'Chat')
  },
  { viewport: { width: 320, height: 568 } },
)
