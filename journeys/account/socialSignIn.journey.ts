import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, expectRoute, isRouteOpen, openRoute } from '../support/navigation.ts'
import { field, openSignIn, signInGone, signOut } from '../support/signIn.ts'
import { pressPush } from '../support/standIns.ts'

async function choose(app: App, provider: string, choice: string) {
  await button(app, `Continue with ${provider}`).click()
  await app.page.getByRole('alertdialog').getByRole('button', { name: choice }).click()
}

const SIGN_UPS: { provider: string; account: string; name: string; confirms?: Record<string, string> }[] = [
  { provider: 'Google', account: 'Gwen Ortiz', name: 'Gwen Ortiz' },
  { provider: 'Apple', account: 'Hide my details', name: 'Avery S', confirms: { 'Display name': 'Avery S' } },
  {
    provider: 'Facebook',
    account: 'Jo (no email)',
    name: 'Jo March',
    confirms: { 'Email address': 'jo@example.org', 'Display name': 'Jo March' },
  },
]

for (const { provider, account, name, confirms } of SIGN_UPS) {
  journey(`${provider} makes an account the first time and opens it the second`, async (app) => {
    const { page, control } = app
    await openSignIn(app)
    // Some backends answer nothing before the consent.
    await control.addFault({ kind: 'refuse', method: 'GET', code: 'USER_AGREEMENT_CONSENT_REQUIRED' })
    await choose(app, provider, account)
    if (confirms) {
      await expectRoute(app, 'SignUpConfirm')
      expect(await button(app, 'Next').isDisabled()).toBe(true)
      for (const [label, text] of Object.entries(confirms)) await field(app, label).fill(text)
      await button(app, 'Next').click()
    }
    await button(app, 'Agree and continue').hover()
    await control.clearFaults()
    await button(app, 'Agree and continue').click()
    await signInGone(app)
    await page.getByRole('heading', { name }).waitFor()
    for (const path of ['/v1/home/tabs', '/v1/users/self', '/v1/address/deliver']) {
      await expect.poll(async () => (await control.requests({ path })).at(-1)).toMatchObject({ status: 200 })
    }

    await signOut(app)
    await bottomTab(app, 'Profile').click()
    await button(app, 'Sign in').click()
    await page.getByTestId('signInTopScreen.loginButton').click()
    await expectRoute(app, 'Login')
    await page.getByTestId('signInTopScreen.scrollView').waitFor({ state: 'hidden' })
    await choose(app, provider, account)
    await signInGone(app)
    await page.getByRole('heading', { name }).waitFor()

    const kept = await page.evaluate(() => JSON.stringify([{ ...localStorage }, globalThis.standIns?.records()]))
    const logged = JSON.stringify([await control.requests(), await control.events(), app.consoleLines])
    expect(kept + logged).not.toMatch(/sim\.(apple|google|facebook)/)
  })
}

journey('a cancelled provider leaves nothing, a failed one says so, and the waiting like runs once', async (app) => {
  const { page, control } = app
  const [item] = await control.findItems({ seller: 'ben@example.com', status: 'ON_SALE' })
  await app.open(`/item/${item?.id}`)
  await button(app, 'Like').click()
  const failure = page.getByText("That didn't work. Please try again in a moment.")

  for (const provider of ['Apple', 'Google', 'Facebook']) {
    await choose(app, provider, 'Cancel')
    await choose(app, provider, 'Fail')
    await failure.waitFor()
    await button(app, 'OK').click()
    await failure.waitFor({ state: 'detached' })
  }
  expect(await page.evaluate(() => localStorage.getItem('currentUser'))).toBeNull()

  await choose(app, 'Facebook', 'Fran Booker')
  await button(app, 'Agree and continue').click()
  await button(app, 'Unlike').waitFor()
  await expect.poll(() => control.requests({ path: '/v1/item/*/like' })).toMatchObject([{ status: 200 }])
  expect(await control.requests({ path: '/v1/*/login' })).toHaveLength(1)
})

journey('who opens a message before the account is made doesn’t come back to the sign-in', async (app) => {
  await openSignIn(app)
  await app.control.addFault({ kind: 'hold', path: '/v1/google/sign_in', times: 1 })
  await choose(app, 'Google', 'Gwen Ortiz')
  await expect.poll(() => app.control.requests({ path: '/v1/google/sign_in' })).toHaveLength(1)
  await pressPush(app, '/sell')
  await expectRoute(app, 'Listing')
  await app.control.releaseAnswers()
  await expect.poll(() => isRouteOpen(app, 'SignIn')).toBe(false)
  await button(app, 'Close').last().click()
  await app.page.getByRole('heading', { name: 'Gwen Ortiz' }).waitFor()
})

journey('an invite code after the sign-up leads to the question of gender, and that ends the sign-in', async (app) => {
  await openSignIn(app)
  await choose(app, 'Apple', 'Avery Stone')
  await expectRoute(app, 'SignUpTermsConsent')
  await openRoute(app, 'SignIn', { screen: 'InvitationCode' })
  await field(app, 'Invite code').fill('FRIEND1001')
  await app.control.addFault({ kind: 'drop', path: '/v1/invitation', times: 1 })
  await button(app, 'Confirm').click()
  await app.page.getByText(/Check your connection/).waitFor()
  await button(app, 'Confirm').click()
  await button(app, 'Woman').click()
  await signInGone(app)
  const sent = await app.control.requests({ path: '/v1/personal_attribute/gender' })
  expect(sent).toMatchObject([{ status: 200, body: { attributes: { gender: 'FEMALE' } } }])
})
