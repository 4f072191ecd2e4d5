import { expect } from 'vitest'
import { type App, PHONE } from '../support/app.ts'
import { addCard, callAs, checkOutLamp, orderPlaced, placeOrder } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { fill } from '../support/forms.ts'
import { journey } from '../support/journey.ts'
import { bottomTab } from '../support/navigation.ts'
import { pull } from '../support/refresh.ts'
import { signInGone } from '../support/signIn.ts'
import { APPLICANT, fillSignUpForm, verifyApplicantsPhone } from '../support/signUp.ts'
import { standInsOf } from '../support/standIns.ts'

const CORA = 'cora@example.com'
const ADDRESS = { 'First name': 'Mia', 'Last name': 'Lopez', 'Street address': '7 Carlsbad Road', 'ZIP code': '94607' }

const contact = ({ page }: App, text: string) => page.getByTestId('ContactRow').filter({ hasText: text })
const invite = (app: App, text: string) => contact(app, text).getByRole('button', { name: 'Invite', exact: true })
const invited = (app: App, text: string) => contact(app, text).getByRole('button', { name: 'Invited' })

journey(
  'an invited friend signs up and buys: the inviter sees milestone and credit, the friend one welcome',
  async (app) => {
    const { page, control } = app
    await app.openAs(CORA, '/referrals')
    await button(app, 'Invite from contacts').click()
    await invite(app, APPLICANT.email).dblclick()
    await expect.poll(() => control.outbox(APPLICANT.email)).toHaveLength(1)
    const [mail] = await control.outbox(APPLICANT.email)
    await page.getByRole('tab', { name: 'Status' }).click()
    await page.getByText('Invite friends and follow their progress').waitFor()

    const mia = await app.secondPhone()
    await standInsOf(mia).setAtLaunch('dynamicLinks.getInitialLink', { answer: { url: mail?.link } })
    await mia.open()
    await button(mia, 'Continue with email').click()
    await fillSignUpForm(mia)
    await verifyApplicantsPhone(mia)
    await button(mia, 'Agree and continue').click()
    await signInGone(mia)
    await expect.poll(() => control.requests({ path: '/v1/invitation' })).toMatchObject([{ status: 200 }])
    await bottomTab(mia, 'Profile').click()
    await button(mia, 'Start shopping').click()

    await mia.open()
    await bottomTab(mia, 'Profile').click()
    await button(mia, /Coupon/).waitFor()
    expect(await button(mia, 'Start shopping').count()).toBe(0)
    await checkOutLamp(mia)
    await button(mia, /Add your address/).click()
    await button(mia, 'Add new address').click()
    await fill(mia, ADDRESS)
    await button(mia, 'State, CA').waitFor()
    await button(mia, 'Save').click()
    await addCard(mia, '4242424242424242')
    await placeOrder(mia)
    await orderPlaced(mia)
    const [order] = await control.findOrders({ buyer: APPLICANT.email })
    for (const step of ['prepare', 'ship', 'deliver', 'rateAsBuyer', 'rateAsSeller'] as const) {
      await control.moveOrder({ id: order?.id ?? 0, step })
    }

    await pull(app)
    await button(app, /^Mia Lopez.*First purchase.*\$10\.00/).click()
    await page.getByText('$100 in sales').waitFor()
    await page.getByLabel(/^Your earnings: \$10\.00/).waitFor()
    await button(app, /^Filter by completed: 0/).click()
    await button(app, /^Mia Lopez/).waitFor({ state: 'detached' })
    expect(await callAs(app, CORA, 'GET /v1/credit')).toMatchObject({ currentTotal: '1000' })
    await control.checkBooks()
  },
)

journey('refused contacts lead to the settings, and only what went out counts as invited', async (app) => {
  const { page, control } = app
  const standIns = standInsOf(app)
  await control.addFault({ kind: 'crash', path: '/v1/invitation/iv_url', times: 1 })
  await app.openAs('ana@example.com', '/referrals')
  await standIns.set('contacts.requestPermission', 'refuse')
  await button(app, 'Invite from contacts').click()
  await page.getByText("Vendaro can't see your contacts").waitFor()
  await button(app, 'Invite from contacts').click()
  await button(app, /^Don.t allow/).click()

  await standIns.set('contacts.getPermission', { answer: 'granted' })
  await button(app, 'Invite from contacts').click()
  await invite(app, CORA).click()
  await page.getByText('Cora Lindqvist is already on Vendaro').waitFor()
  await invite(app, CORA).waitFor()

  const search = page.getByPlaceholder('Search contacts')
  await search.fill('628555')
  await page.setViewportSize({ width: PHONE.height, height: PHONE.width })
  await expect.poll(async () => (await search.boundingBox())?.width).toBeGreaterThan(PHONE.width)
  await page.keyboard.type('0142')
  await expect.poll(() => page.getByTestId('ContactRow').count()).toBe(1)
  await standIns.set('otherApps.open', 'fail')
  await invite(app, 'Mia').click()
  await page.getByText("We couldn't open your messages app").waitFor()
  await standIns.set('otherApps.open', { answer: true })
  await invite(app, 'Mia').click()
  await invited(app, 'Mia').waitFor()
  expect((await standIns.given('otherApps.open')).at(-1)).toEqual({
    url: expect.stringMatching(/^sms:6285550142\?body=[^?&#]+iv_code%3DFRIEND1001$/),
  })
})
