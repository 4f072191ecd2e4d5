import { expect } from 'vitest'
import { SAMPLE_PASSWORD } from '../../backend/control/controlClient.ts'
import type { App } from '../support/app.ts'
import { callAs } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { expectRoute, expectRouteOpen, goBack } from '../support/navigation.ts'
import { field, openSignIn, signIn, signInGone, submitLogin } from '../support/signIn.ts'
import { otherThan, sentCodes, submitCode } from '../support/signUp.ts'
import { standInsOf } from '../support/standIns.ts'

const NEW_PASSWORD = 'plum-Tree-42!'
const CODYS_PHONE = '4155550104'

const toLogin = (app: App) => app.page.getByTestId('signInTopScreen.loginButton').click()

async function openLogin(app: App) {
  await openSignIn(app)
  await toLogin(app)
}

async function expectSignedInAs(app: App, name: string) {
  await signInGone(app)
  await app.page.getByRole('heading', { name }).waitFor()
}

async function dismissDialog({ page }: App, text: string) {
  await page.getByText(text).waitFor()
  await page.getByRole('button', { name: 'OK', exact: true }).click()
  await page.getByText(text).waitFor({ state: 'detached' })
}

const expectNoSpinner = ({ page }: App) => expect.poll(() => page.getByRole('progressbar').count()).toBe(0)

const eventIds = async ({ control }: App) => (await control.events()).map(({ eventId }) => eventId)

/** Everything that the app has stored, logged, tracked or handed to an outside service. */
async function traces(app: App) {
  const stored = await app.page.evaluate(() => ({ ...localStorage }))
  const { control, consoleLines } = app
  return JSON.stringify([stored, consoleLines, await standInsOf(app).given(''), await control.events()])
}

journey('a wrong password is said twice, the third time offers the reset, the fourth says it again', async (app) => {
  const wrongPassword = async () => {
    await submitLogin(app, 'ana@example.com', 'not-her-password')
    await dismissDialog(app, 'don’t match')
  }
  await openLogin(app)
  await wrongPassword()
  await wrongPassword()

  await submitLogin(app, 'ana@example.com', 'not-her-password')
  await app.page.getByRole('alertdialog').getByText('Do you want to reset it?').waitFor()
  await button(app, 'Yes').click()
  await expectRoute(app, 'ForgotPassword', { email: 'ana@example.com' })
  await app.page.getByRole('heading', { name: 'Sign in' }).waitFor({ state: 'hidden' })
  await goBack(app)
  await wrongPassword()

  await submitLogin(app, 'ana@example.com')
  await expectSignedInAs(app, 'Ana Rivera')
  await expect.poll(() => eventIds(app)).toContain('reg_login_comp')
  expect(await traces(app)).not.toMatch(/not-her-password|sample-pass/)
})

journey('offline and during maintenance the sign-in says so, keeps no spinner and works afterwards', async (app) => {
  await openLogin(app)
  await app.setBackendReachable(false)
  await submitLogin(app, 'ana@example.com')
  await app.page.getByRole('alertdialog').getByText('Something went wrong').waitFor()
  await app.screenshot('account/offline')
  await button(app, 'OK').click()
  await expectNoSpinner(app)
  await app.setBackendReachable(true)

  await app.control.addFault({ kind: 'refuse', code: 'DOWN_FOR_MAINTENANCE', path: '/v1/login', times: 1 })
  await submitLogin(app, 'ana@example.com')
  await expectRouteOpen(app, 'Maintenance')
  await button(app, 'Close').click()
  await expectRoute(app, 'Login')
  await expectNoSpinner(app)

  await app.control.addFault({ kind: 'refuse', code: 'PASSWORD_UPDATE_REQUIRED', path: '/v1/login', times: 1 })
  await submitLogin(app, 'ana@example.com')
  await dismissDialog(app, 'That didn’t work')

  await standInsOf(app).set('recaptcha.execute', 'fail')
  await submitLogin(app, 'ana@example.com')
  await expectSignedInAs(app, 'Ana Rivera')
})

journey('the late answer to a sign-in that was left does not replace the next user', async (app) => {
  await openLogin(app)
  await app.control.addFault({ kind: 'hold', path: '/v1/login', times: 1 })
  await submitLogin(app, 'ana@example.com')
  await expect.poll(() => app.control.requests({ path: '/v1/login' })).toHaveLength(1)
  await Promise.all([
    app.page.waitForEvent('requestfailed', (request) => request.url().endsWith('/v1/login')),
    goBack(app),
  ])
  await signIn(app, 'ben@example.com')
  await app.control.releaseAnswers()
  await app.page.getByRole('heading', { name: /^Ben/ }).waitFor()
})

journey('an account with a second factor asks for the consent once, and for a code each time', async (app) => {
  await openLogin(app)
  await submitLogin(app, 'code@example.com')
  await app.page.getByText('(***) ***-0104').waitFor()
  expect(await app.control.outbox()).toEqual([])
  await button(app, 'Call me instead').click()
  await expectRoute(app, 'SmsMFAVerify')
  await button(app, 'Text me a code').waitFor({ state: 'hidden' })
  await goBack(app)
  await signInGone(app)

  await button(app, 'Sign in').click()
  await toLogin(app)
  await submitLogin(app, 'code@example.com')
  await expectRoute(app, 'SmsMFAVerify')
  await button(app, 'Send a new code').click()
  await app.page.getByText('We sent you a new code').waitFor()
  const code = (await sentCodes(app, CODYS_PHONE, 3)).at(-1)
  expect((await app.control.outbox()).map(({ channel }) => channel)).toEqual(['call', 'sms', 'sms'])

  await submitCode(app, otherThan(code))
  const complaint = app.page.getByText('That code isn’t right')
  const red = await complaint.evaluate((text) => getComputedStyle(text).color)
  const fills = (field: Element) =>
    [...field.querySelectorAll('div')].map((part) => getComputedStyle(part).backgroundColor)
  expect(await complaint.locator('..').evaluate(fills)).toContain(red)
  await submitCode(app, code)
  await expectSignedInAs(app, 'Cody Marsh')
  await expect
    .poll(() => eventIds(app))
    .toEqual(expect.arrayContaining(['mfa_code_entry_close', 'mfa_code_entry_submission_success']))
  expect(await traces(app)).not.toContain(SAMPLE_PASSWORD)
})

journey('a weak password is renewed in the app, also after a code, and only then signs in', async (app) => {
  await openLogin(app)
  await submitLogin(app, 'weak@example.com')
  await button(app, 'Close').click()
  await expectRoute(app, 'SignInTop')
  await app.page.getByTestId('loginScreen.emailField').waitFor({ state: 'detached' })

  const status = { type: 'MFA_TYPE_EMAIL', status: 'YES' }
  await callAs(app, 'weak@example.com', 'POST /v1/user/mfa/opt_in_status', { status })
  await toLogin(app)
  await submitLogin(app, 'weak@example.com')
  await submitCode(app, (await sentCodes(app, 'weak@example.com'))[0])
  await button(app, 'Update password').click()
  await field(app, 'New password').fill('abcdef')
  await app.page.getByText('Password strength: Weak').waitFor()
  await button(app, 'Update').click()
  await dismissDialog(app, 'This password is easy to guess')
  await field(app, 'New password').fill(NEW_PASSWORD)
  await app.page.getByText('Password strength: Strong').waitFor()
  await button(app, 'Update').click()
  await app.page.getByText('Password updated').waitFor()
  await button(app, 'Sign in').click()

  await expectRoute(app, 'Login')
  await expect.poll(() => field(app, 'Password').inputValue()).toBe('')
  expect(await field(app, 'Email address').inputValue()).toBe('weak@example.com')
  await submitLogin(app, 'weak@example.com', NEW_PASSWORD)
  await submitCode(app, (await sentCodes(app, 'weak@example.com', 2))[1])
  await expectSignedInAs(app, 'Wendy Park')
  expect(await traces(app)).not.toContain(NEW_PASSWORD)
})

journey('a forgotten password is replaced through the link, which ends the other sessions', async (app) => {
  const { control, page, backend } = app
  const { token } = await control.signIn('ana@example.com')
  const headers = { Authorization: `Bearer ${token.accessToken}` }
  const otherPhonesStatus = async () => (await fetch(`${backend.origin}/v1/profile`, { headers })).status

  await openLogin(app)
  // As a keyboard's suggestion or a password manager puts it in.
  await field(app, 'Email address').fill(' ana@example.com ')
  await page.getByRole('link', { name: 'Forgot your password?' }).click()
  await app.setBackendReachable(false)
  await button(app, 'Send').click()
  await page.getByText(/Check your connection/).waitFor()
  await app.setBackendReachable(true)
  await button(app, 'Send').click()
  await page.getByText('a link to reset the password is on its way').waitFor()
  await expectRoute(app, 'Login')
  expect(await otherPhonesStatus()).toBe(200)

  const [mail] = await control.outbox('ana@example.com')
  const tab = await page.context().newPage()
  await tab.goto(mail?.link ?? '')
  await tab.getByLabel('New password').fill(NEW_PASSWORD)
  await tab.getByLabel('Repeat it').fill('something else')
  await tab.getByRole('button').click()
  await tab.getByText('The two passwords aren’t the same').waitFor()
  await tab.screenshot({ path: 'output/account/reset-page.png' })
  await tab.getByLabel('Repeat it').fill(NEW_PASSWORD)
  await tab.getByRole('button').click()
  await tab.getByText('Your password has been changed').waitFor()
  await tab.close()
  expect(await otherPhonesStatus()).toBe(401)

  await submitLogin(app, 'ana@example.com')
  await dismissDialog(app, 'don’t match')
  await submitLogin(app, 'ana@example.com', NEW_PASSWORD)
  await expectSignedInAs(app, 'Ana Rivera')
})
