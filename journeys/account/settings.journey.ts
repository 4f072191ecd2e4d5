import { expect } from 'vitest'
import type { App } from '../support/app.ts'
import { button } from '../support/find.ts'
import { journey } from '../support/journey.ts'
import { bottomTab, expectRoute, openRoute } from '../support/navigation.ts'
import { field, signIn, signOut } from '../support/signIn.ts'
import { otherThan, sentCodes, submitCode } from '../support/signUp.ts'

const TABS = ['Likes', 'Sell', 'Inbox', 'Profile', 'Home'] as const

async function visitEveryTab(app: App) {
  for (const tab of TABS) await bottomTab(app, tab).click()
  await app.page.waitForLoadState('networkidle')
}

/** The text of every mounted screen, also of those out of sight. */
const everything = ({ page }: App) => page.locator('body').textContent()

const tabLabels = (app: App) => Promise.all(TABS.map((tab) => bottomTab(app, tab).textContent()))

journey('signing out needs no backend, and the next user finds nothing of the last', async (app) => {
  const { page, control } = app
  // Everybody gets the same notifications. With those seen, the Inbox counts Ana's chats alone.
  const cards: { id: string }[] = await (await fetch(`${app.backend.origin}/dev/cards`)).json()
  await page.addInitScript(
    (ids) => localStorage.setItem('standIn.viewedCards', JSON.stringify(ids)),
    cards.map(({ id }) => id),
  )
  const ana = await app.openAs('ana@example.com')
  await visitEveryTab(app)
  await expect.poll(() => bottomTab(app, 'Inbox').getAttribute('aria-label')).toMatch(/\d new/)
  await expect.poll(() => everything(app)).toMatch(/\$42\.50/)
  expect(await everything(app)).toContain('Ana Rivera')
  await bottomTab(app, 'Likes').click()
  await button(app, 'Unlike item').first().waitFor()
  const anasTokens = (await control.requests({ userId: ana.id })).map(({ token }) => token)

  await app.setBackendReachable(false)
  await signOut(app)
  await bottomTab(app, 'Profile').click()
  await button(app, 'Sign in').waitFor()
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toMatch(/Ana Rivera|accessToken/)

  await control.clearLogs()
  await app.setBackendReachable(true)
  await button(app, 'Sign in').click()
  await signIn(app, 'new@example.com')
  await page.getByRole('heading', { name: 'Noor Haddad' }).waitFor()
  await visitEveryTab(app)
  await bottomTab(app, 'Likes').click()
  await page.getByText('No liked items yet').filter({ visible: true }).first().waitFor()
  expect(await page.getByLabel('Unlike item').count()).toBe(0)

  expect(await tabLabels(app)).toEqual(TABS)
  expect(await everything(app)).not.toMatch(/Ana Rivera|\$42\.50/)
  const later = await control.requests()
  expect(later.filter(({ userId, token }) => userId === ana.id || anasTokens.includes(token))).toEqual([])
})

journey('the settings open their pages, and a cancelled sign-out changes nothing', async (app) => {
  const { page } = app
  await app.openAs('ana@example.com')
  await bottomTab(app, 'Profile').click()
  await button(app, 'Settings').click()

  const [tab] = await Promise.all([page.context().waitForEvent('page'), button(app, 'Rewards center').click()])
  await tab.waitForURL('**/mypage/rewards_center/points/')
  await tab.close()
  await button(app, 'Sign out').click()
  await button(app, 'Cancel').click()
  await button(app, 'Licenses').click()
  await page.getByText('Permission is hereby granted').first().waitFor()
})

journey('a user who gets codes by text message turns them off to verify a new number', async (app) => {
  const { page } = app
  await app.openAs('code@example.com')
  await bottomTab(app, 'Profile').click()
  await openRoute(app, 'PhoneVerification')
  await button(app, 'Turn off').waitFor()
  await app.screenshot('account/mfa-warning')
  await button(app, 'Turn off').click()
  await field(app, 'Mobile number').fill('6285550177')
  await button(app, 'Next').click()

  const [code] = await sentCodes(app, '6285550177')
  await submitCode(app, otherThan(code))
  await page.getByRole('alertdialog').getByText('That code isn’t right').waitFor()
  await button(app, 'OK').click()
  await submitCode(app, code)
  await page.getByText('Phone number verified').waitFor()
  await app.screenshot('account/phone-verified')
  await expectRoute(app, 'Profile')
  expect(await app.control.requests({ method: 'POST', path: '/v1/user/mfa/opt_in_status' })).toMatchObject([
    { status: 200, body: { status: { status: 'NO' } } },
  ])
})
