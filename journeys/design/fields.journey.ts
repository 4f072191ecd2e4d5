/*
 * Checks how the gallery's fields and selection controls take input and what they report. The
 * money journeys start with openMoneyPage, which stops the page's clock, so typing pauses and the
 * delay before a report pass through runFor and not by waiting. The rows of TYPED form one session
 * in a single field, and later rows build on what earlier ones left. The remaining journeys run in
 * real time and cover errors, passwords, keyboard stops, bulk selection, brands and focus.
 */
import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { journey } from '../support/journey.ts'

/** From here on, the page's time passes only through `page.clock.runFor`. */
async function openMoneyPage({ page, open }: App) {
  // Has to come before the page opens, so that the app's timers are set on the controlled clock
  // from the start.
  await page.clock.install()
  await open('/gallery/money')
  await page.getByTestId('gallery.price').click()
  // The clock still runs after install, and pauseAt needs a moment that lies ahead. Ten seconds
  // leave room for the time that passes between reading the clock and stopping it.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 10_000)
}

/**
 * Focusing selects the whole amount. End drops that selection and puts the caret behind the last
 * character, so the keys after it edit the amount instead of replacing it.
 */
const END = ['End']
/**
 * A comma before three digits groups thousands, so 4,500 gives 450000 cents, while 12,99 gives
 * 1299. Input that makes no amount reports "no". The rows with END depend on the row before them:
 * 45 is reprinted as 45.00, and a further 0 makes 45.000, still 4500 cents. Likewise 4500 becomes
 * 4500.00, and four backspaces leave 450.
 */
const TYPED: [keys: string | string[], shown: string, cents: number | 'no'][] = [
  ['45', '45', 4500],
  ['4500', '4500', 450_000],
  ['4,500', '4,500', 450_000],
  ['10,500', '10,500', 1_050_000],
  ['1,250.00', '1,250.00', 125_000],
  ['1.250,00', '1.250,00', 125_000],
  ['12.99', '12.99', 1299],
  ['12,99', '12,99', 1299],
  ['12.9', '12.9', 1290],
  ['.5', '.5', 50],
  ['0.500', '0.500', 50],
  ['24.9900', '24.9900', 2499],
  ['12.3.4', '12.3.4', 'no'],
  ['1,25,00', '1,25,00', 'no'],
  ['abc', 'abc', 'no'],
  ['45', '45', 4500],
  [[...END, '0'], '45.000', 4500],
  ['4500', '4500', 450_000],
  [[...END, ...Array(4).fill('Backspace')], '450', 45_000],
]

// Without a pause no time passes between the keys, so a delayed report can only come after the
// last one. With 2000 ms it can come after each key, and must then leave the unfinished text
// alone.
for (const pause of [0, 2000]) {
  journey(`a money field takes what is typed with pauses of ${pause} ms between the keys`, async (app) => {
    const { page } = app
    const price = page.getByTestId('gallery.price')
    await openMoneyPage(app)
    for (const [keys, shown, cents] of TYPED) {
      // Leaving the field first makes it print the last amount, and gives the next row a fresh
      // focus with its selection.
      await price.blur()
      await price.focus()
      // The field selects its text.
      await page.clock.runFor(10)
      // A string is walked through character by character, an array by whole key names such as
      // Backspace.
      for (const key of keys) {
        await page.keyboard.press(key)
        if (pause > 0) await page.clock.runFor(pause)
      }
      expect(await price.inputValue()).toBe(shown)
      await page.clock.runFor(1000)
      await page.getByText(`Price: ${cents} cents`).waitFor()
      // Checked again after the report, which must not reformat the text while the field has the
      // focus.
      expect(await price.inputValue()).toBe(shown)
    }
  })
}

journey('a money field prints its amount without the focus, and reports at once when it loses it', async (app) => {
  const { page } = app
  const price = page.getByTestId('gallery.price')
  await openMoneyPage(app)
  await price.fill('4,500')
  await page.getByText('Price: typing').waitFor()
  await price.blur()
  // The clock hasn't moved since the typing, so this report comes from losing the focus and not
  // from a timer.
  await page.getByText('Price: 450000 cents').waitFor()
  expect(await price.inputValue()).toBe('4,500.00')
  await price.focus()
  // With the focus, the amount loses its thousands comma but keeps its two decimals.
  expect(await price.inputValue()).toBe('4500.00')
})

journey('an amount set from outside beats the one still being typed', async (app) => {
  const { page } = app
  await openMoneyPage(app)
  await page.getByTestId('gallery.price').fill('12')
  // A real click would take the focus from the field and make it report 12 first. The dispatched
  // event leaves it in the middle of typing.
  await page.getByRole('button', { name: 'Suggest $75' }).dispatchEvent('click')
  await expect.poll(() => page.getByTestId('gallery.price').inputValue()).toBe('75.00')
  // Gives a report of the typed 12 that is still waiting the time to fire. The amount must be 7500
  // cents even so.
  await page.clock.runFor(2000)
  await page.getByText('Price: 7500 cents').waitFor()
})

journey('a money field that goes away reports what was typed, within its range', async (app) => {
  await openMoneyPage(app)
  await app.page.getByTestId('gallery.limit').fill('2500.99')
  await app.page.getByRole('switch', { name: 'Show the field' }).dispatchEvent('click')
  // 2500.99 would be 250099 cents, but the report is cut to the top of the range, 200000.
  await app.page.getByText('Limit: 200000 cents').waitFor()
})

journey('a field keeps its error for after the typing, clears itself and shows a password', async ({ page, open }) => {
  await open('/gallery/form-fields')
  const error = page.getByText('Enter a full email address')
  await page.getByLabel('Email address').click()
  await error.waitFor({ state: 'detached' })

  // The error went when the email field got the focus. Moving to another field brings it back.
  await page.getByPlaceholder('Title').click()
  await error.waitFor()
  await page.getByRole('button', { name: 'Clear text' }).click()
  await page.keyboard.type('Lamp')
  // Exactly four characters means that the old title was cleared and that the focus stayed for the
  // typing.
  await page.getByText('4/80').waitFor()

  const password = page.getByLabel('Password', { exact: true })
  expect(await password.getAttribute('type')).toBe('password')
  await page.getByRole('button', { name: /^Show/ }).click()
  await expect.poll(() => password.getAttribute('type')).not.toBe('password')
})

journey('the keyboard stops once at each selection control, and the space bar flips it', async ({ page, open }) => {
  await open('/gallery/selection-controls')
  const toggle = page.getByRole('switch', { name: /^Tell me/ })
  await page.getByRole('checkbox', { name: 'On', exact: true }).press('Space')
  // The switch follows the checkbox, so both show the same value.
  await expect.poll(() => toggle.isChecked()).toBe(false)
  // Two Tabs have to lead from the checkbox to the switch. An additional stop inside a control
  // would leave the space bar acting on something else.
  for (const key of ['Tab', 'Tab', 'Space']) await page.keyboard.press(key)
  await expect.poll(() => toggle.isChecked()).toBe(true)
  expect(await toggle.evaluate((node) => node === document.activeElement)).toBe(true)
})

journey('bulk selection forgets rows that are gone, and starts empty', async ({ page, open }) => {
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await open('/gallery/bulk-actions')
  await press('Edit')
  await page.getByRole('checkbox', { name: 'Film camera' }).click()
  await press('Delete (1)')
  // The deleted row was the chosen one, so a selection that kept it would still say 1.
  await page.getByText('Delete (0)').waitFor()
  await press('Select all')
  await page.getByText('Delete (3)').waitFor()
  await press('Cancel')
  // All three rows were chosen before Cancel, so a count of 0 shows that leaving the edit state
  // clears the selection.
  await press('Edit')
  await page.getByText('Delete (0)').waitFor()
})

journey('rows that a screen draws itself share the edit state of its header', async ({ page, open }) => {
  await open('/gallery/bulk-selection')
  const chosen = page.getByRole('button', { pressed: true })
  // Small is pressed twice, which chooses it and drops it again, so only Large remains.
  for (const name of ['Edit', 'Small', 'Large', 'Small']) await page.getByRole('button', { name }).click()
  await expect.poll(() => chosen.allInnerTexts()).toEqual([expect.stringContaining('Large')])
  await page.getByRole('button', { name: 'Cancel' }).click()
  await chosen.waitFor({ state: 'detached' })
})

journey('the brand selector jumps to a letter, forgives a slip and offers to add a name', async ({ page, open }) => {
  await open('/gallery/brand-selector')
  await page.getByRole('button', { name: 'Amberlund' }).waitFor()
  // The letters are hidden from screen readers, so they are found through that attribute and not
  // by a role. Force skips the check that the letter can take the press.
  await page.locator('[aria-hidden]').getByText('M', { exact: true }).click({ force: true })
  const topOfM = async () => (await page.getByRole('heading', { name: 'M', exact: true }).boundingBox())?.y
  await expect.poll(topOfM).toBeLessThan(150)

  const request = page.getByRole('button', { name: /^Ask us to add/ })
  // One letter differs from Amberlund. The search must offer to add the typed name and still find
  // the close match.
  await page.getByPlaceholder('Search brands').fill('Amberland')
  await request.click()
  await page.getByText('request: Amberland').waitFor()
  await page.getByRole('button', { name: 'Amberlund' }).waitFor()
})

journey('a press beside the text focuses its field, and keeps the focus there', async ({ page, open }) => {
  await open('/gallery/form-fields')
  const focused = page.locator('input:focus')
  await page.getByText('+1', { exact: true }).click()
  expect(await focused.inputValue()).toBe('503555')

  await page.getByText('+1', { exact: true }).hover()
  // Pressing on plain text normally takes the focus from a field at mouse down, so this is checked
  // while the button is held.
  await page.mouse.down()
  expect(await focused.count()).toBe(1)
  await page.mouse.up()
})
