import { afterEach, describe, expect, test, vi } from 'vitest'
import { startTestApp, type TestApp } from '@/app/testApp'
import { logout, updateToken } from '@/core/store/authOperations'
import { secureStore } from '@/platform/secureStore'
import { UnreadableValueError } from '@/platform/textStore'
import { api } from '@/schema/api'
import { fingerprint } from '../../../backend/control/controlClient.ts'
import { encodeProtobuf } from './encode'
import { getPrRedirectionSupportedMicroservices as ping } from './endpoints/debug'
import { getUserSelf } from './endpoints/user'

const ANA = 'ana@example.com'
const BEN = 'ben@example.com'
const REFRESH = { method: 'POST', path: '/v1/token' }
const CREATION = { method: 'GET', path: '/v1/token' }

const pingTogether = (app: TestApp) => Promise.all([1, 2, 3, 4, 5].map(() => app.dispatch(ping())))
const statusesOf = (actions: { meta: { requestStatus: string } }[]) => [
  ...new Set(actions.map(({ meta }) => meta.requestStatus)),
]
const held = (app: TestApp) => fingerprint(app.getState().auth.token?.accessToken ?? '')
const arrivalOf = (app: TestApp, filter: typeof REFRESH) =>
  expect.poll(() => app.control.requests(filter)).toHaveLength(1)

async function tokensOfPings(app: TestApp) {
  const pings = await app.control.requests({ path: '/v1/pr_redirection/*' })
  return [...new Set(pings.map(({ token }) => token))]
}

function setMinutesLeft(app: TestApp, minutes: number, changes?: Partial<api.Token>) {
  const expirationDate = Math.floor(Date.now() / 1000) + minutes * 60
  return app.dispatch(updateToken(new api.Token({ ...app.getState().auth.token, ...changes, expirationDate })))
}

async function startWithExpiringToken(signedInAs?: string) {
  const app = await startTestApp({ signedInAs })
  if (!signedInAs) await app.dispatch(ping())
  await setMinutesLeft(app, 59)
  await app.control.clearLogs()
  return app
}

afterEach(() => {
  vi.restoreAllMocks()
})

describe('creation', () => {
  test('the first requests share one new token, and the next start asks for none', async () => {
    const app = await startTestApp()
    await pingTogether(app)
    const { uuid } = app.getState().auth
    const token = held(app)

    await app.restart()
    await pingTogether(app)

    expect(await app.control.requests({ path: '/v1/token' })).toMatchObject([{ method: 'GET' }])
    expect(await tokensOfPings(app)).toEqual([token])
    expect(uuid).toBeTruthy()
    expect(app.getState().auth.uuid).toBe(uuid)
  })

  test('a new installation does not take over the token that the secure storage kept from the last one', async () => {
    const app = await startTestApp({ signedInAs: ANA })
    for (const key of ['currentUser', 'uuid', 'launchCount']) localStorage.removeItem(key)
    await app.restart()
    await app.dispatch(ping())

    expect((await app.control.requests()).map(({ path, userId }) => [path, userId])).toEqual([
      ['/v1/token', undefined],
      [expect.stringContaining('pr_redirection'), undefined],
    ])
  })

  test('an abort cancels the creation and frees the line; an aborted waiter sends nothing', async () => {
    const app = await startTestApp()
    await app.control.addFault({ ...CREATION, kind: 'hold', times: 1 })
    const [first, waiter, last] = [app.dispatch(ping()), app.dispatch(getUserSelf()), app.dispatch(ping())]
    await arrivalOf(app, CREATION)
    waiter.abort()
    first.abort()

    expect(await Promise.all([first, waiter])).toMatchObject([{ meta: { aborted: true } }, { meta: { aborted: true } }])
    await last.unwrap()
    expect((await app.control.requests()).map(({ path }) => path.split('/')[2])).toEqual([
      'token',
      'token',
      'pr_redirection',
    ])
  })

  test('a stored user without a token is signed out', async () => {
    const app = await startTestApp({ signedInAs: ANA })
    localStorage.removeItem('token')
    await app.restart()
    await app.dispatch(ping()).unwrap()

    expect(app.getState().auth.currentUserID).toBeUndefined()
    expect(localStorage.getItem('currentUser')).toBeNull()
  })

  test.each([
    ['parsed', () => localStorage.setItem('token', '{"accessToken":"s3cret')],
    ['decrypted', () => vi.spyOn(secureStore, 'get').mockRejectedValueOnce(new UnreadableValueError())],
  ])('a stored token that cannot be %s counts as none', async (_, damage) => {
    const app = await startTestApp()
    localStorage.setItem('uuid', 'of an earlier start')
    damage()
    await app.dispatch(ping()).unwrap()

    expect(app.logs()).toHaveLength(1)
    expect(JSON.stringify(app.logs())).not.toContain('s3cret')
  })

  test.each([
    ['currentUser', '{"id":'],
    ['currentUser', '{}'],
    ['currentUser', '{"id":"1002"}'],
    ['currentUser', undefined],
    ['token', '{}'],
    ['token', 'null'],
  ])('with %s stored as %s, nobody is shown and nobody is acted for', async (key, text) => {
    const app = await startTestApp({ signedInAs: ANA })
    localStorage.setItem('uuid', 'of an earlier start')
    if (text) localStorage.setItem(key, text)
    else localStorage.removeItem(key)
    await app.restart()
    expect(app.getState().auth.currentUserID).toBeUndefined()

    await app.dispatch(ping()).unwrap()
    expect(await app.control.requests({ userId: '1001' })).toEqual([])
    expect(localStorage.getItem('currentUser')).toBeNull()
  })

  test('storage that fails to answer does not cost the sign-in', async () => {
    const app = await startTestApp({ signedInAs: ANA })
    const locked = new Error('The phone is locked')
    const get = vi.spyOn(secureStore, 'get').mockRejectedValue(locked)
    await app.restart()
    expect((await app.dispatch(getUserSelf())).payload).toBe(locked)

    get.mockRestore()
    expect((await app.dispatch(getUserSelf()).unwrap()).self?.email).toBe(ANA)
  })
})

describe('refresh', () => {
  test.each([
    [59, 1],
    [60, 1],
    [61, 0],
  ])('with %i minutes left, parallel requests send %i refresh', async (minutes, count) => {
    const app = await startTestApp({ signedInAs: ANA })
    await setMinutesLeft(app, minutes)

    expect(statusesOf(await pingTogether(app))).toEqual(['fulfilled'])
    expect(await app.control.requests(REFRESH)).toHaveLength(count)
    expect(await tokensOfPings(app)).toEqual([held(app)])
  })

  test('an aborted operation ends at once, but its refresh is finished and kept', async () => {
    const app = await startWithExpiringToken(ANA)
    const oldToken = held(app)
    await app.control.addFault({ ...REFRESH, kind: 'hold' })
    const aborted = app.dispatch(getUserSelf())
    await arrivalOf(app, REFRESH)
    aborted.abort()
    expect(await aborted).toMatchObject({ meta: { aborted: true } })

    const next = app.dispatch(ping())
    await app.control.releaseAnswers()
    await next.unwrap()
    expect(held(app)).not.toBe(oldToken)
    expect(await app.control.requests()).toMatchObject([REFRESH, { token: held(app) }])
  })

  test.each([
    ['a creation', CREATION, () => startTestApp(), undefined],
    ['a refresh', REFRESH, startWithExpiringToken, undefined],
    ['a refresh that is refused', REFRESH, startWithExpiringToken, 'forged'],
  ])('a sign-in during %s wins', async (_, exchange, start, refreshToken) => {
    const app = await start()
    if (refreshToken) await setMinutesLeft(app, 59, { refreshToken })
    await app.control.addFault({ ...exchange, kind: 'hold' })
    const waiting = app.dispatch(ping())
    await arrivalOf(app, exchange)
    const { token } = await app.signIn(BEN)
    await app.control.releaseAnswers()
    await waiting.unwrap()

    expect(await tokensOfPings(app)).toEqual([fingerprint(token.accessToken)])
    await app.restart()
    expect(app.getState().auth.token).toEqual(token)
  })

  test('a sign-out during a refresh is not undone by its answer', async () => {
    const app = await startWithExpiringToken(ANA)
    await app.control.addFault({ ...REFRESH, kind: 'hold' })
    app.dispatch(getUserSelf())
    await arrivalOf(app, REFRESH)
    await app.dispatch(logout())
    await app.control.releaseAnswers()
    await app.dispatch(ping()).unwrap()

    expect(await app.control.requests()).toMatchObject([REFRESH, CREATION, { token: held(app) }])
    expect(await app.control.requests({ userId: '1001' })).toMatchObject([REFRESH])
  })

  test('a refused anonymous token is replaced', async () => {
    const app = await startWithExpiringToken()
    await setMinutesLeft(app, 59, { refreshToken: 'forged' })

    expect(statusesOf(await pingTogether(app))).toEqual(['fulfilled'])
    expect(await app.control.requests({ path: '/v1/token' })).toMatchObject([{ ...REFRESH, status: 401 }, CREATION])
  })

  const answering = (status: number, body?: BodyInit) => () =>
    vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response(body, { status }))

  test.each<[string, (app: TestApp) => unknown, string]>([
    ['an ended session', (app) => app.control.endSessions(ANA), 'session has ended'],
    ['a bare 401', answering(401), 'signed out'],
  ])('%s forces a signed-in user out', async (_, arrange, message) => {
    const app = await startWithExpiringToken(ANA)
    await arrange(app)
    await app.dispatch(ping())

    expect(app.getState().system.globalException).toMatchObject({
      code: api.Error.Code.FORCE_LOGOUT,
      message: expect.stringContaining(message),
    })
  })

  const refusal = encodeProtobuf(new api.Error({ message: 'No' }))

  test.each<[string, (app: TestApp) => unknown]>([
    ['a crash', (app) => app.control.addFault({ ...REFRESH, kind: 'crash', times: 1 })],
    ['a lost answer', (app) => app.control.addFault({ ...REFRESH, kind: 'lose', times: 1 })],
    ['status 408', answering(408, refusal)],
    ['status 429', answering(429, refusal)],
    ['a firewall’s page', answering(403, '<html></html>')],
    ['an answer without a token', answering(200)],
  ])('%s fails the request and keeps the token for the next try', async (_, arrange) => {
    const app = await startWithExpiringToken(ANA)
    const before = held(app)
    await arrange(app)

    expect((await app.dispatch(ping())).payload).toMatchObject({ name: 'APIError', globalException: undefined })
    expect(held(app)).toBe(before)
    expect((await app.dispatch(getUserSelf()).unwrap()).self?.email).toBe(ANA)
  })

  test('one time-out fails everybody in the line, but not those who come later', async () => {
    const app = await startWithExpiringToken(ANA)
    await app.control.addFault({ ...REFRESH, kind: 'hold', times: 1 })
    const timers = vi.spyOn(globalThis, 'setTimeout')
    const line = pingTogether(app)
    await arrivalOf(app, REFRESH)
    timers.mock.calls.find(([, delay]) => delay === 20_000)?.[0]()

    for (const { payload } of await line) expect(payload).toMatchObject({ message: 'Network Timeout Period Exceeded' })
    expect(await app.control.requests()).toHaveLength(1)
    await app.dispatch(ping()).unwrap()
  })
})
