import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { checkOutLamp, orderPlaced, ordersOfItem, placeOrder } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { alertButton } from '../support/listingForm.ts'
import { expectRoute, goBack, isRouteOpen, openRoute } from '../support/navigation.ts'
import { field } from '../support/signIn.ts'
import { pressPush, standInsOf } from '../support/standIns.ts'

const row = ({ page }: App, name: string) => page.getByRole('group', { name })
const heading = ({ page }: App, name: string) => page.getByRole('heading', { name })
/**
 * An attribute is text, so the steps are compared as '4', '5' and '6'.
 */
const progress = ({ page }: App) => page.getByLabel('Verification progress').getAttribute('aria-valuenow')

journey('a buyer who is stopped passes the identification and can then buy', async (app) => {
  const { page, control } = app
  await app.openAs('check@example.com')
  const itemId = await checkOutLamp(app)
  await placeOrder(app)
  await button(app, 'Verify identity').click()

  await page.getByRole('radio', { name: 'Another address' }).click()
  await button(app, 'Next').click()
  await field(app, 'First name').fill('Chen')
  await field(app, 'Last name').fill('Fail')
  await field(app, 'Street address').fill('12 Lake St')
  await field(app, 'ZIP code').fill('60601')
  // The city follows from the ZIP code only after a moment, hence the poll.
  await expect.poll(() => field(app, 'City').inputValue()).toBe('Chicago')
  // Replaces the suggested city, then extends the ZIP code. The check for "Oak Park" further down
  // shows that the suggestion doesn't overwrite what was typed.
  await field(app, 'City').fill('Oak Park')
  await field(app, 'ZIP code').fill('606011234')
  await field(app, 'Date of birth').pressSequentially('01021990')
  // The SSN digits are still missing.
  expect(await button(app, 'Submit').isDisabled()).toBe(true)
  // A push that leads elsewhere must ask before it discards the form.
  await pressPush(app, '/home')
  await alertButton(app, 'Keep editing').click()
  expect(await field(app, 'City').inputValue()).toBe('Oak Park')
  await field(app, 'Last 4 of SSN').fill('6789')
  await button(app, 'Submit').click()
  await page.getByText('We couldn’t match your last name.').waitFor()

  await field(app, 'Last name').fill('Wu')
  // The wait starts before the click, since a quick request could otherwise be over before anyone
  // listens for it.
  const [sent] = await Promise.all([page.waitForRequest('**/kyc/verify/cip'), button(app, 'Submit').click()])
  expect(sent.postData()).not.toContain('6789')
  await expect.poll(() => isRouteOpen(app, 'CipVerification')).toBe(false)
  await field(app, 'Last name').waitFor({ state: 'detached' })
  await page.getByText('Your identity is verified').waitFor()
  // This is the birth date typed above as 01021990, written with the year first.
  expect(JSON.stringify(await control.requests({ path: '/v1/kyc/*' }))).not.toContain('19900102')

  // Passing the check places no order by itself; the buyer has to do it again.
  expect(await ordersOfItem(app, itemId)).toEqual([])
  await placeOrder(app)
  await orderPlaced(app)
})

journey('a government ID goes through review to its verdict, and is never photographed twice', async (app) => {
  const { control } = app
  const standIns = standInsOf(app)
  await app.openAs('ana@example.com')
  await openRoute(app, 'TrustAndVerification')
  expect(await progress(app)).toBe('4')
  await row(app, 'Government ID').getByRole('button', { name: 'Verify' }).click()

  await standIns.set('jumio.start', 'cancel')
  await button(app, 'Take a photo of your ID').click()
  // A cancelled scan is reported too: the call succeeds with 200, and ERROR is the status in its
  // body.
  const reports = () => control.requests({ path: '/v1/kyc/govtid/jumio_submit' })
  await expect.poll(reports).toMatchObject([{ status: 200, body: { status: 'ERROR' } }])
  await standIns.set('jumio.start', 'refuse')
  await button(app, 'Take a photo of your ID').click()
  await button(app, 'Allow camera access').click()
  expect(await standIns.given('appSettings.open')).toHaveLength(1)

  await standIns.set('jumio.start', 'succeed')
  // The scan succeeds but its report is dropped, so the photo exists while the backend knows
  // nothing of it.
  await control.addFault({ kind: 'drop', path: '/v1/kyc/govtid/jumio_submit' })
  await button(app, 'Take a photo of your ID').click()
  await heading(app, 'Something went wrong').waitFor()
  await control.clearFaults()
  await button(app, 'OK').click()
  await heading(app, "We're reviewing your ID").waitFor()
  // Three starts: the cancelled, the refused and the successful one. "OK" sent the report again
  // without a fourth.
  expect(await standIns.given('jumio.start')).toHaveLength(3)
  await goBack(app)
  await row(app, 'Government ID').getByText('In review').waitFor()
  // An ID in review already counts as one step; the verdict adds the next.
  expect(await progress(app)).toBe('5')

  await control.decideOnId('ana@example.com', 'unreadable')
  await openRoute(app, 'GovernmentIdVerification', { kycTrigger: 'admin' })
  await button(app, 'Try again').click()
  await heading(app, "We're reviewing your ID").waitFor()
  await control.decideOnId('ana@example.com', 'passed')
  await goBack(app)
  await row(app, 'Government ID').getByText('Verified').waitFor()
  expect(await progress(app)).toBe('6')

  await row(app, 'Facebook').getByRole('button', { name: 'Verify' }).click()
  await button(app, 'Fran Booker').click()
  await row(app, 'Facebook').getByText('Verified').waitFor()
  await expectRoute(app, 'TrustAndVerification')
})
