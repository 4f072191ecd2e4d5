/*
 * Checks how codes by text, call or email guard an account, and how its address and password
 * change. The journeys work through the screens for account security and editing, take the codes
 * that the backend sent from `sentCodes`, and count the identity requests to see what was really
 * saved. Held requests make it possible to look at the app, or leave a screen, while an answer is
 * pending.
 */
import { expect } from 'vitest'
import { SAMPLE_PASSWORD } from '../../backend/control/controlClient.ts'
import type { App } from '../support/app.ts'
import { callAs } from '../support/checkout.ts'
import { button } from '../support/find.ts'
import { whileAway } from '../support/foreground.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, expectRoute, goBack, isRouteOpen, openRoute } from '../support/navigation.ts'
import { field, openSignIn, signInGone, submitLogin } from '../support/signIn.ts'
import { APPLICANT, otherThan, sentCodes, submitCode } from '../support/signUp.ts'

/**
 * The state is part of the lookup: clicking with `false` turns a switch on, and waiting with
 * `true` confirms it.
 */
const medium = ({ page }: App, name: string, checked: boolean) =>
  page.getByRole('switch', { name, checked, disabled: false })
/**
 * A list in the order of the calls, so that a journey can check both how many there were and which
 * came first.
 */
const optIns = async ({ control }: App) =>
  (await control.requests({ method: 'POST', path: '/v1/user/mfa/opt_in_status' })).map(({ body }) => body?.status)
const identityChanges = ({ control }: App) => control.requests({ path: '/v1/users/self/identity' })

journey(
  'codes are switched on by way of a phone number, off by a first password, and guard the account',
  async (app) => {
    const { page, control } = app
    const { phone, password } = APPLICANT
    await openSignIn(app)
    await button(app, 'Continue with Google').click()
    await button(app, 'Gwen Ortiz').click()
    await button(app, 'Agree and continue').click()
    await signInGone(app)

    await button(app, 'Settings').click()
    await button(app, 'Account security').click()
    // The account has no phone number yet, so the switch leads to a set-up instead of going on at
    // once.
    await medium(app, 'Text message', false).click()
    await button(app, 'Set up').click()
    await field(app, 'Mobile number').fill(phone)
    await button(app, 'Next').click()
    await submitCode(app, (await sentCodes(app, phone))[0])
    await button(app, 'Agree').click()
    await medium(app, 'Text message', true).waitFor()

    // Used twice: at first it is stopped for want of a password, later it leads to a code.
    const saveNewAddress = async () => {
      await openRoute(app, 'EditAccount')
      await field(app, 'Email address').fill('gwen@example.org')
      await field(app, 'Current password').fill(password)
      await button(app, 'Save changes').click()
    }
    await saveNewAddress()
    await page.getByText('To change this, choose a password first.').waitFor()
    await app.screenshot('account/password-first')
    // The refusal also sends a mail, whose link opens the page for choosing a password. It is
    // followed in a tab of its own, as in the phone's browser.
    const [mail] = await control.outbox('gwen.ortiz@google.example')
    const tab = await page.context().newPage()
    await tab.goto(mail?.link ?? '')
    for (const label of ['New password', 'Repeat it']) await tab.getByLabel(label).fill(password)
    await tab.getByRole('button').click()
    await tab.getByText('add it again before your next transfer.').waitFor()
    await tab.screenshot({ path: 'output/account/password-chosen.png' })
    await tab.close()

    // Clearing the storage signs the app out, so that the new password has to prove itself.
    await page.evaluate(() => localStorage.clear())
    await app.open()
    await bottomTab(app, 'Profile').click()
    await button(app, 'Sign in').click()
    await page.getByTestId('signInTopScreen.loginButton').click()
    await submitLogin(app, 'gwen.ortiz@google.example', password)
    await page.getByRole('heading', { name: 'Gwen Ortiz' }).waitFor()
    await openRoute(app, 'AccountSecurity')
    // The switch is found off: choosing the password has turned the codes off. The number is still
    // known, so this time no set-up follows.
    await medium(app, 'Text message', false).click()
    await medium(app, 'Text message', true).waitFor()

    // Forgets the first attempt, so that the counts of identity requests below start from zero.
    await control.clearLogs()
    await saveNewAddress()
    await button(app, 'Text me a code').click()
    // The set-up used the first code, so this one is the second.
    const code = (await sentCodes(app, phone, 2))[1]
    await submitCode(app, otherThan(code))
    await page.getByText('That code isn’t right.').waitFor()
    // A wrong code must stop the change before it is sent.
    expect(await identityChanges(app)).toEqual([])

    // Keeps the save pending, to show that the code modal is closed already while the answer is
    // outstanding.
    await control.addFault({ kind: 'hold', path: '/v1/users/self/identity' })
    await submitCode(app, code)
    await expect.poll(() => identityChanges(app), { timeout: 20_000 }).toHaveLength(1)
    expect(await isRouteOpen(app, 'MFAVerification')).toBe(false)
    await control.clearFaults()
    await page.getByText('We sent a link to verify your new address.').waitFor()
    // A used password mustn't stay in the form.
    expect(await field(app, 'Current password').inputValue()).toBe('')

    await openRoute(app, 'EmailVerification')
    await button(app, 'Send email').click()
    await page.getByText('We sent you a verification email').waitFor()
    // The address is verified in a browser while the app is in the background. On return, the app
    // has to notice and leave the verification screen by itself.
    await whileAway(app, async () => {
      const browserTab = await page.context().newPage()
      await browserTab.goto((await control.outbox('gwen@example.org')).at(-1)?.link ?? '')
      await browserTab.getByText('Your email address is verified.').waitFor()
      await browserTab.close()
    })
    await expectRoute(app, 'EditAccount')
    // The typed password may appear neither in what the backend logged nor in the app's console.
    expect(JSON.stringify([await control.requests(), await control.events(), app.consoleLines])).not.toContain(password)
  },
)

journey('closing the code modal gives the change up, also while the code is being checked', async (app) => {
  const { page, control } = app
  await app.openAs('code@example.com')
  await openRoute(app, 'EditAccount')
  await field(app, 'Email address').fill('cody@example.org')
  await field(app, 'Current password').fill(SAMPLE_PASSWORD)
  await button(app, 'Save changes').click()
  await button(app, 'Call me instead').click()
  // Holds the check of the code, so that the modal can be closed in the middle of it.
  await control.addFault({ kind: 'hold', path: '/v1/mfa/verify' })
  await submitCode(app, (await sentCodes(app, '4155550104'))[0])
  await expect.poll(() => control.requests({ path: '/v1/mfa/verify' })).toHaveLength(1)
  await goBack(app)
  await expectRoute(app, 'EditAccount')
  // Lets the held check finish. Its success comes too late and must not set off the change that
  // was given up.
  await control.clearFaults()

  // Saving again asks for a code anew, and the typed address is still in the form.
  await button(app, 'Save changes').click()
  await button(app, 'Text me a code').waitFor()
  expect(await identityChanges(app)).toEqual([])
  expect(await page.getByLabel('Email address').inputValue()).toBe('cody@example.org')
})

journey('a wrong password and a taken address are shown at their fields', async (app) => {
  const { page } = app
  await app.openAs('ana@example.com')
  await openRoute(app, 'EditAccount')
  await field(app, 'Email address').fill('ben@example.com')

  // The wrong password comes first; with the right one, the taken address is the reason that
  // remains.
  for (const [password, reason] of [
    ['a-guess', 'Your current password isn’t right.'],
    [SAMPLE_PASSWORD, 'This email address already has an account.'],
  ] as const) {
    await field(app, 'Current password').fill(password)
    await button(app, 'Save changes').click()
    await button(app, 'OK').click()
    // Without this wait, the next round could press the button of the alert that is just closing.
    await button(app, 'OK').waitFor({ state: 'detached' })
    await page.getByText(reason).waitFor()
  }
})

journey('a new password alone is saved, but with no address that another phone has replaced', async (app) => {
  await app.openAs('ana@example.com')
  await openRoute(app, 'EditAccount')
  // The form must have loaded the old address before it changes elsewhere. Otherwise it would load
  // the new one, and there would be no conflict to see.
  await expect.poll(() => field(app, 'Email address').inputValue()).toBe('ana@example.com')
  const elsewhere = { email: 'ana@example.org', currentPassword: SAMPLE_PASSWORD }
  // Calls the backend directly, in the place of another phone.
  await callAs(app, 'ana@example.com', 'PUT /v1/users/self/identity', elsewhere)
  await field(app, 'Current password').fill(SAMPLE_PASSWORD)
  for (const name of ['New password', 'Repeat new password']) await field(app, name).fill('plum-Tree-42!')
  await button(app, 'Save changes').click()
  // The first save is stopped because the form holds a replaced address. The field then takes the
  // new one, and the second save passes without typing the passwords again.
  await app.page.getByText('Your email address has changed.').waitFor()
  await button(app, 'OK').click()
  await expect.poll(() => field(app, 'Email address').inputValue()).toBe('ana@example.org')
  await button(app, 'Save changes').click()
  await app.page.getByText('Your changes are saved').waitFor()
})

journey('codes by email are switched off before the address changes', async (app) => {
  await app.openAs('ana@example.com')
  await openRoute(app, 'AccountSecurity')
  await medium(app, 'Email', false).click()
  await medium(app, 'Email', true).waitFor()
  await openRoute(app, 'EditAccount')
  await field(app, 'Email address').fill('ana@example.org')
  await field(app, 'Current password').fill(SAMPLE_PASSWORD)
  await button(app, 'Save changes').click()
  // Confirms that codes by email go off, which the change of address depends on.
  await button(app, 'Turn off').click()
  await expect.poll(() => identityChanges(app)).toMatchObject([{ status: 200 }])
  // YES is the switch at the start, NO the confirmation just given.
  expect(await optIns(app)).toMatchObject([{ status: 'YES' }, { status: 'NO' }])
})

journey('the last medium goes off only after a warning', async (app) => {
  await app.openAs('code@example.com')
  // The screen's first load fails once, so "Try again" has to recover it.
  await app.control.addFault({ kind: 'crash', method: 'GET', path: '/v1/user/mfa/*', times: 1 })
  await openRoute(app, 'AccountSecurity')
  await button(app, 'Try again').click()

  await medium(app, 'Text message', true).click()
  await button(app, 'Cancel').click()
  // The dialog must be gone before the switch beneath it is pressed again.
  await button(app, 'Cancel').waitFor({ state: 'detached' })
  await medium(app, 'Text message', true).click()
  // Two quick presses may send only one request; the list below also shows that the cancelled
  // attempt sent none.
  await button(app, 'Turn off').dblclick()
  await medium(app, 'Text message', false).waitFor()
  await expect.poll(() => optIns(app)).toMatchObject([{ type: 'MFA_TYPE_SMS', status: 'NO' }])
})
