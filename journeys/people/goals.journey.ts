/*
 * Takes a savings goal through its life on the Sell page: set, reached by a sale, replaced or
 * deleted, with the milestone picture saved as a file. Amounts are typed in dollars, while control
 * counts in cents. Sales are made through control, and the app learns of them when the page is
 * visited again.
 */
import sharp from 'sharp'
import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, expectRoute } from '../support/navigation.ts'
import { ANA, BEN, CORA } from '../support/offers.ts'

const amountField = ({ page }: App) => page.getByRole('textbox', { name: 'I want to earn' })

/**
 * Returns only when the earnings are on the page, so a caller can press its buttons right away.
 */
async function openSell(app: App) {
  await bottomTab(app, 'Sell').click()
  await app.page.getByText('earned so far').waitFor()
}

journey('a goal is set, reached by a sale and celebrated once, and the milestone is saved', async (app) => {
  const { page, control } = app
  await app.openAs(CORA)
  await openSell(app)
  await button(app, 'Savings goal').click()
  await button(app, 'Set a goal').click()
  await amountField(app).fill('50')
  await button(app, 'For Choose a goal').click()
  await page.getByRole('radio', { name: 'Something else' }).click()
  await page.getByPlaceholder('A new guitar').fill('Pottery class')
  await page.keyboard.press('Enter')
  await button(app, 'For Pottery class').waitFor()
  await button(app, 'Save goal').dblclick()
  await page.getByText('out of $50.00').waitFor()
  // The double press on the save button must store the goal once.
  expect(await control.requests({ path: '/v1/goal/edit' })).toHaveLength(1)

  // Leaving the page first makes the later press a fresh visit, which picks up the sale. The lamp
  // at $120.00 brings in more than the goal of $50.00.
  await bottomTab(app, 'Home').click()
  const { id } = await control.listItem({ seller: CORA, name: 'Brass lamp', price: 12_000 })
  const { earnings } = await control.placeOrder({ buyer: ANA, itemIds: [id], state: 'completed' })
  await bottomTab(app, 'Sell').click()
  // The message cuts the cents off instead of rounding: earnings of 10850 cents would read $108.
  await page.getByText(`You've earned $${Math.floor(earnings / 100)}.`).waitFor()
  await app.screenshot('goals/reached')
  await button(app, 'Set new goal').click()
  await button(app, 'For Choose a goal').waitFor()
  // The new form starts empty and takes nothing over from the goal just reached.
  expect(await amountField(app).inputValue()).toBe('')

  // After a fresh start the page must show the plain earnings again, as the celebration has had
  // its turn.
  await app.open()
  await openSell(app)
  await control.addFault({ kind: 'crash', path: '/v1/users/self/share_previews', times: 1 })
  await button(app, 'Share').click()
  await button(app, 'Try again').click()
  const sales = (await control.findOrders({ seller: CORA, state: 'completed' })).length
  await page.getByRole('img', { name: `${sales} sales so far` }).waitFor()
  // Listening starts before the press, since the download could otherwise begin unnoticed.
  const downloading = page.waitForEvent('download')
  await button(app, 'Save picture').click()
  expect(await sharp(await (await downloading).path()).metadata()).toMatchObject({ format: 'png', width: 1080 })
  await page.getByText('Picture saved').waitFor()
  await app.screenshot('goals/milestone')
  // Local storage keeps strings only, hence '1' and not a number.
  expect(await page.evaluate('localStorage.goalsCompletedCount')).toBe('1')
})

journey('a running goal is found without the Sell page, can’t go below what is earned, and is deleted', async (app) => {
  const { page, control } = app
  await app.openAs(BEN)
  // Without a limit on its uses the fault lasts until clearFaults. The goal form must therefore
  // load the running goal by itself, without the data of the Sell page.
  await control.addFault({ kind: 'crash', path: '/v1/home' })
  await bottomTab(app, 'Sell').click()
  await button(app, 'Savings goal').click()
  await button(app, 'For New bike').waitFor()
  await control.clearFaults()
  // So far the app has not loaded what was earned. The form lets $5 through and the refusal comes
  // as a notice after saving.
  await amountField(app).fill('5')
  await button(app, 'Save goal').click()
  await page.getByText('You’ve already earned that much.').waitFor()
  await button(app, 'OK').click()
  await amountField(app).fill('5000')
  await button(app, 'Save goal').click()
  await page.getByText('out of $5,000.00').waitFor()

  await button(app, 'Savings goal').click()
  // The Sell page has loaded by now, so the same $5 is turned down in the form already and the
  // save button is disabled.
  await amountField(app).fill('5')
  await page.getByText(/You've already earned \$[\d,.]+ Choose a higher amount/).waitFor()
  expect(await button(app, 'Save goal').isDisabled()).toBe(true)
  await app.screenshot('goals/too-low')
  await button(app, 'Delete goal').click()
  await button(app, 'Delete').click()
  await expectRoute(app, 'Sell')
  await page.getByText('out of $5,000.00').waitFor({ state: 'detached' })
})
