import { expect } from 'vitest'
import { fingerprint } from '../../backend/control/controlClient.ts'
import type { App } from '../support/app.ts'
import { journey } from '../support/journey.ts'

const ANA = 'ana@example.com'

const stored = (app: App, key: string) =>
  app.page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? 'null'), key)

async function expectAllToCarryStoredToken(app: App) {
  const requests = (await app.control.requests()).filter(({ path }) => path !== '/v1/token')
  const { accessToken } = await stored(app, 'token')
  expect([...new Set(requests.map(({ token }) => token))]).toEqual([fingerprint(accessToken)])
}

journey('the first start asks for one token, the second for none and only for newer master data', async (app) => {
  await app.open()
  await app.page.getByRole('tab', { name: /Home/ }).waitFor()
  await expect.poll(() => stored(app, 'masterSet')).not.toBeNull()
  const { generated } = await stored(app, 'masterSet')

  await app.open()
  const masterQueries = async () => (await app.control.requests({ path: '/v1/master' })).map(({ query }) => query)
  await expect.poll(masterQueries).toEqual([{ since: '0' }, { since: String(generated) }])
  expect(await app.control.requests({ path: '/v1/token' })).toMatchObject([{ method: 'GET' }])
  await expectAllToCarryStoredToken(app)
})

journey('a user whose token is about to expire starts with one refresh and sees their badges', async (app) => {
  await app.control.shortenNextToken()
  await app.openAs(ANA)
  await app.page.getByRole('tab', { name: /Profile.*\d+ new/ }).waitFor()
  await app.screenshot('start/signed-in')

  expect(await app.control.requests({ path: '/v1/token' })).toMatchObject([{ method: 'POST' }])
  await expectAllToCarryStoredToken(app)
})

journey('without the backend the app starts all the same and keeps the sign-in', async (app) => {
  await app.setBackendReachable(false)
  await app.openAs(ANA)
  await app.page.getByRole('tab', { name: /Home/ }).waitFor()

  await app.setBackendReachable(true)
  await app.open()
  await app.page.getByRole('tab', { name: /Profile.*\d+ new/ }).waitFor()
})
