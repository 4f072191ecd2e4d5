import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { now } from '../frame/time.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

const refreshing = (token: api.Token | null) => ({ token, body: new api.RefreshTokenRequest({ ...token }) })
const refresh = async (token: api.Token | null) =>
  (await backend.call('POST /v1/token', api.RefreshTokenResponse, refreshing(token))).token
const emailOf = async (token: api.Token | null) =>
  (await backend.call('GET /v1/users/self', api.UserSelfResponse, { token })).self?.email

test('the old refresh token works until the new pair is used', async () => {
  const { token: first } = await backend.control.signIn('ana@example.com')
  await refresh(first)
  const second = await refresh(first)
  expect(second?.accessToken).not.toBe(first.accessToken)
  expect(await emailOf(second)).toBe('ana@example.com')
  expect(await backend.refusal('POST /v1/token', refreshing(first))).toMatchObject({ status: 401, code: 'UNKNOWN' })
  expect(await emailOf(await refresh(second))).toBe('ana@example.com')
})

test('an ended session is forced out everywhere but at the token and the analytics', async () => {
  const { token } = await backend.control.signIn('ana@example.com')
  await backend.control.endSessions('ana@example.com')
  expect(await backend.refusal('GET /v1/master', { token })).toMatchObject({ status: 401, code: 'FORCE_LOGOUT' })
  expect(await backend.refusal('POST /v1/token', refreshing(token))).toMatchObject({ status: 401, code: 'UNKNOWN' })
  await backend.call('POST /v1/track', api.Empty, { token, body: new api.TrackRequest({ eventId: 'tap' }) })
  expect(await backend.control.events()).toMatchObject([{ eventId: 'tap', userId: null }])
})

test('neither changed claims nor a refresh token pass as an access token', async () => {
  const [ana, ben] = [await backend.control.signIn('ana@example.com'), await backend.control.signIn('ben@example.com')]
  const mixed = `${ben.token.accessToken.split('.')[0]}.${ana.token.accessToken.split('.')[1]}`
  for (const accessToken of [mixed, ana.token.refreshToken]) {
    const token = new api.Token({ accessToken })
    expect(await backend.refusal('GET /v1/profile', { token })).toMatchObject({ code: 'FORCE_LOGOUT' })
  }
})

test('a reset brings the sample data back and keeps tokens', async () => {
  const { token: anonymous } = await backend.call('GET /v1/token', api.CreateTokenResponse)
  const { token } = await backend.control.signIn('ana@example.com')
  await backend.control.listItem({ seller: 'new@example.com', name: 'Teapot' })
  await backend.control.setMaintenance(true)
  await backend.control.reset()
  expect(await backend.control.findItems({ seller: 'new@example.com' })).toEqual([])
  expect(await emailOf(token)).toBe('ana@example.com')
  await backend.call('GET /v1/master', api.MasterResponse, { token: await refresh(anonymous) })
})

test('only the next token is short', async () => {
  await backend.control.shortenNextToken()
  const { token } = await backend.control.signIn('ana@example.com')
  expect(token.expirationDate - now()).toBeLessThan(3600)
  expect((await refresh(token))?.expirationDate).toBeGreaterThan(now() + 29 * 86400)
})
