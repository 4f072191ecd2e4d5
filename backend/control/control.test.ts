import { request } from 'node:http'
import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { DAY } from '../frame/time.ts'
import { withBackend } from '../testing.ts'
import { fingerprint } from './controlClient.ts'

const backend = withBackend()

const version = () => backend.call('GET /v1/version', api.VersionResponse)
const statuses = async () => (await backend.control.requests()).map(({ status }) => status)

test('a fault strikes only its path, as often as asked, with all that its code needs', async () => {
  await backend.control.addFault({ kind: 'refuse', path: '/v1/ver*', code: 'USER_SUSPENDED', times: 1 })
  await backend.call('GET /v1/coupon', api.CouponResponse)
  expect(await backend.refusal('GET /v1/version')).toMatchObject({
    code: 'USER_SUSPENDED',
    userSuspendedReason: { iconUrl: expect.stringContaining(backend.origin) },
  })
  await version()
})

test.each([
  ['drop', 0],
  ['lose', 1],
] as const)('"%s" gives no answer and leaves %i likes', async (kind, likes) => {
  const { token } = await backend.control.signIn('ana@example.com')
  const { id } = await backend.control.listItem({ seller: 'new@example.com', name: 'Teapot' })
  await backend.control.addFault({ kind })
  await expect(backend.call(`POST /v1/item/${id}/like`, api.Empty, { token })).rejects.toThrow('fetch failed')
  expect(await backend.control.findItems({ seller: 'new@example.com' })).toMatchObject([{ likeCount: likes }])
})

test('answers can be held back and turned around', async () => {
  await backend.control.addFault({ kind: 'hold', times: 1 })
  const held = version()
  await expect.poll(statuses).toEqual([undefined])
  await backend.control.releaseAnswers()
  await held

  await backend.control.addFault({ kind: 'reverse' })
  const first = version()
  await expect.poll(statuses).toEqual([200, undefined])
  await Promise.all([first, version()])
})

test('a demand shows at the next call and bars selling until it is lifted', async () => {
  const { token } = await backend.control.signIn('ben@example.com')
  const list = () => backend.control.listItem({ seller: 'ben@example.com', name: 'Teapot' })
  await backend.control.demand('ben@example.com', 'USER_AGREEMENT_CONSENT_REQUIRED')
  await version()
  await backend.call('POST /v1/track', api.Empty, { token })
  expect(await backend.refusal('GET /v1/profile', { token })).toHaveProperty('userAgreementConsentModal.kinds')
  await backend.call('GET /v1/profile', api.GetProfileResponse, { token })
  await expect(list()).rejects.toThrow('USER_AGREEMENT_CONSENT_REQUIRED')
  await backend.control.liftDemands('ben@example.com')
  await list()
})

test('maintenance spares only the analytics', async () => {
  await backend.control.setMaintenance(true)
  expect(await backend.refusal('GET /v1/token')).toMatchObject({ status: 503, code: 'DOWN_FOR_MAINTENANCE' })
  await backend.call('POST /v1/track', api.Empty)
})

test('passing time expires coupons and keeps sessions', async () => {
  const { token } = await backend.control.signIn('ana@example.com')
  const coupons = async () => (await backend.call('GET /v1/coupon', api.CouponResponse, { token })).coupons
  expect(await coupons()).toHaveLength(4)
  await backend.control.passTime(7 * DAY)
  expect(await coupons()).toHaveLength(3)
})

test('the log tells who asked, and shows no secret', async () => {
  const { token, user } = await backend.control.signIn('ana@example.com')
  const body = new api.RefreshTokenRequest({ ...token })
  await backend.call('POST /v1/token?password=secret&zipCode=94103', api.RefreshTokenResponse, { token, body })
  const requests = await backend.control.requests({ path: '/v1/token' })
  expect(requests).toMatchObject([
    { userId: user.id, token: fingerprint(token.accessToken), query: { zipCode: '94103' } },
  ])
  for (const secret of [token.accessToken, token.refreshToken, 'secret']) {
    expect(JSON.stringify(requests)).not.toContain(secret)
  }
})

test('overrides lie over the chosen flag set', async () => {
  await backend.control.setFlags({ set: 'B', overrides: { cents: 0 } })
  const flags = await (await fetch(`${backend.origin}/dev/flags`)).json()
  expect(flags).toMatchObject({ cents: 0, 'app-listing-scroll': 2, 'app-home-banner': 2 })
})

test.each([
  ['POST', '/dev/outbox', {}, 200],
  ['POST', '/dev/outbox', { Origin: 'http://foreign.example' }, 403],
  ['POST', '/dev/outbox', { Host: 'foreign.example', Origin: 'http://foreign.example' }, 403],
  ['GET', '/dev/flags', { Host: '192.168.1.5:4000', Origin: 'http://192.168.1.5:8081' }, 200],
  ['GET', '/v1/token', { Origin: 'http://localhost:8081' }, 200],
  ['GET', '/v1/token', { Origin: 'http://foreign.example' }, 403],
  ['POST', '/v1/track', { Origin: 'null' }, 403],
])('%s %s with %o answers %i', async (method, path, headers, status) => {
  const options = { method, headers: { 'Content-Type': 'application/json', ...headers } }
  const answered = new Promise((resolve) =>
    request(backend.origin + path, options, (r) => resolve(r.resume().statusCode)).end(),
  )
  expect(await answered).toBe(status)
})
