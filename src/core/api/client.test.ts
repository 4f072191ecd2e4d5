/*
 * Tests the API client through a whole test app, from the dispatched operation to the backend and
 * back. A test either steers the app's backend through `app.control` or replaces a single answer
 * with `answerWith`. The outcome is read from the action, the store, the headers passed to
 * `fetch`, the requests the backend has seen, or the logs. Path building and the device probe are
 * also tested directly.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { restoreUseJSONForAcceptHeader, restoreUseJSONForContentTypeHeader } from '@/core/debug/debugOperations'
import { withErrorHandler } from '@/core/store/hooks'
import { t } from '@/locales/i18n'
import { standInControl } from '@/platform/stand-in/control'
import { api } from '@/schema/api'
import { apiPath } from './apiPath'
import { createDeviceProbe } from './deviceProbe'
import { encodeProtobuf } from './encode'
import { registerPushToken } from './endpoints/push'
import { getSearchResult } from './endpoints/search'
import { uploadPhoto } from './endpoints/temp'
import { followUser, getUserProfile, getUserSelf } from './endpoints/user'
import { errorResultOf } from './errorResult'

const ANA = 'ana@example.com'

/**
 * Encodes the error as protobuf, the format that the client asks for by default.
 */
const refusal = (error: object, status = 400) => new Response(encodeProtobuf(api.Error.fromObject(error)), { status })
/**
 * Replaces one answer only; later calls reach the real `fetch` again. Call it after the app has
 * started, so that no request from the start can use the answer up.
 */
const answerWith = (response: Response) => vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(response)
const pushTokenRequest = (pushToken: string) => registerPushToken({ data: new api.PushTokenRequest({ pushToken }) })

afterEach(() => {
  // Also takes back `setSystemTime`, which changes the date even while the timers are real.
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('a request carries the default headers, and a session older than 15 minutes is renewed', async () => {
  const app = await startTestApp({ signedInAs: ANA })
  const { session, token } = app.getState().auth
  const fetched = vi.spyOn(globalThis, 'fetch')
  // 900 seconds are exactly 15 minutes and still keep the session. 901 is the first second beyond,
  // so the second request must carry a new session that starts at that moment.
  for (const seconds of [900, 901]) {
    vi.setSystemTime((session + seconds) * 1000)
    await app.dispatch(getUserSelf()).unwrap()
  }

  const headers = {
    Authorization: `Bearer ${token?.accessToken}`,
    'X-Web-Device-Info': 'sim.blackbox.web',
    Accept: 'application/protobuf',
    'Content-Type': 'application/protobuf',
  }
  // Comparing the full list also proves that these two requests were the only ones.
  expect(fetched.mock.calls.map(([, init]) => init?.headers)).toEqual([
    { ...headers, 'X-Session': String(session) },
    { ...headers, 'X-Session': String(session + 901) },
  ])
})

// Both switches off is the default, whose protobuf headers the test above checks.
test.each([
  [true, false],
  [false, true],
  [true, true],
])('JSON answers %s and JSON bodies %s', async (accept, contentType) => {
  const app = await startTestApp({ signedInAs: ANA })
  // Dispatching the fulfilled action sets the switch in the store without running the operation
  // that restores it.
  app.dispatch(restoreUseJSONForAcceptHeader.fulfilled(accept, ''))
  app.dispatch(restoreUseJSONForContentTypeHeader.fulfilled(contentType, ''))

  // The answer repeats the token that was sent, so the backend must have read the body and the
  // client the answer, each in its chosen format.
  expect(await app.dispatch(pushTokenRequest('p')).unwrap()).toMatchObject({ pushToken: 'p', userId: '1001' })
  // A refusal is decoded on another path than a success, so it is tried in each format too.
  await app.control.setMaintenance(true)
  await app.dispatch(getUserSelf())
  expect(app.getState().system.globalException?.code).toBe(api.Error.Code.DOWN_FOR_MAINTENANCE)
})

// Both accented letters of “Télé 2” are dropped, which leaves “Tl 2”. The first name has no
// character that could stay, and there it matters that the request still succeeds.
test.each([
  ['中国移动', undefined],
  ['Télé 2', 'Tl 2'],
])('of the carrier “%s” a header holds %s', async (answer, held) => {
  const app = await startTestApp({ signedInAs: ANA })
  standInControl.set('carrier.getCarrierName', { answer })
  const fetched = vi.spyOn(globalThis, 'fetch')
  await app.dispatch(getUserSelf()).unwrap()

  expect(fetched.mock.lastCall?.[1]?.headers).toMatchObject(held ? { 'X-Carrier': held } : {})
})

test('what may be repeated is sent once more when its answer gets lost, other writes never', async () => {
  const app = await startTestApp({ signedInAs: ANA })
  // Runs an operation while the backend loses answers, and returns how it ended and how many
  // requests arrived. Without `times` the fault lasts until it is cleared. The status comes from
  // the action's `meta`, so a rejection is a result here and doesn't throw.
  const countOf = async (operation: () => PromiseLike<{ meta: { requestStatus: string } }>, times?: number) => {
    await app.control.clearLogs()
    await app.control.addFault({ kind: 'lose', times })
    const { meta } = await operation()
    await app.control.clearFaults()
    return [meta.requestStatus, (await app.control.requests()).length]
  }
  const search = () => app.dispatch(getSearchResult({ request: new api.SearchRequest() }))

  expect(await countOf(() => app.dispatch(getUserSelf()), 1)).toEqual(['fulfilled', 2])
  expect(await countOf(search, 1)).toEqual(['fulfilled', 2])
  // Here the answer to the repeat is lost as well: the operation fails after two requests, without
  // a third.
  expect(await countOf(search)).toEqual(['rejected', 2])
  const follow = followUser({ userId: '1003', currentUserId: '1001' })
  expect(await countOf(() => app.dispatch(follow), 1)).toEqual(['fulfilled', 2])
  const photo = new api.PhotoUploadRequest({ data: Uint8Array.of(0xff, 0xd8, 0xff) })
  expect(await countOf(() => app.dispatch(uploadPhoto({ data: photo })), 1)).toEqual(['fulfilled', 2])
  // Registering a push token is a write that may not be repeated, so one lost answer is enough to
  // reject it.
  expect(await countOf(() => app.dispatch(pushTokenRequest('p')), 1)).toEqual(['rejected', 1])
})

const UNKNOWN = t('common:unknown-error')

// The columns are the case's name, the answer, the text the user gets and whether the failure is
// logged. Text from the backend is shown as it is; where it sent none, the general message stands
// in.
test.each<[string, Response, string, boolean]>([
  ['a refusal', refusal({ message: 'Too low' }), 'Too low', true],
  ['an expected refusal', refusal({ message: 'Weak', exception: 'a.WeakPasswordException' }), 'Weak', false],
  ['a bare code', refusal({ code: 0 }), UNKNOWN, true],
  ['an empty body', new Response(null, { status: 500, statusText: 'Oops' }), UNKNOWN, true],
  ['a page', new Response('<html></html>', { status: 502, statusText: 'Bad' }), UNKNOWN, true],
  ['another message', refusal({ exception: 'x' }, 404), UNKNOWN, true],
  ['a success that cannot be decoded', new Response('<html></html>'), UNKNOWN, true],
])('%s reaches the handler', async (_, response, message, isLogged) => {
  const app = await startTestApp({ signedInAs: ANA })
  answerWith(response)
  const action = await withErrorHandler(app.dispatch)(getUserSelf())

  expect(errorResultOf(action)?.friendlyErrorMessage).toBe(message)
  // Lets waiting promise callbacks run first, so that a log written after the dispatch has settled
  // is still counted.
  await new Promise(setImmediate)
  expect(JSON.stringify(app.logs()).includes("Action 'api/user/getUserSelf/rejected'")).toBe(isLogged)
})

test('an app-wide refusal goes to the system state and to no handler', async () => {
  const app = await startTestApp({ signedInAs: ANA })
  await app.control.setMaintenance(true)

  // The rejected action gives no error result, so a caller has nothing to show, while the store
  // holds the refusal.
  expect(errorResultOf(await app.dispatch(getUserSelf()))).toBeUndefined()
  expect(app.getState().system.globalException?.code).toBe(api.Error.Code.DOWN_FOR_MAINTENANCE)
})

test('no token, argument or reset token reaches a log or a crash report', async () => {
  const app = await startTestApp({ signedInAs: ANA })
  const dispatch = withErrorHandler(app.dispatch)
  answerWith(refusal({ message: 'No', loginFailure: { passwordResetToken: 's3cret-reset' } }))
  await dispatch(pushTokenRequest('s3cret-argument'))
  // The first failure was a refusal with a body. With the backend closed, the second has no answer
  // at all, so both ways of reporting an error are covered.
  await app.backend.close()
  await dispatch(pushTokenRequest('s3cret-argument'))
  await expect.poll(app.logs).toHaveLength(2)

  const reports = JSON.stringify(standInControl.records())
  const { accessToken, refreshToken } = app.getState().auth.token ?? new api.Token()
  // Shows that the records do contain this action. Without it, the checks below would also pass on
  // empty reports.
  expect(reports).toContain('api/push/registerPushToken/pending')
  // The prefix `s3cret` covers both the argument and the reset token.
  for (const secret of ['s3cret', accessToken, refreshToken]) expect(reports).not.toContain(secret)
})

test('outside text stays one segment of a path, or nothing is sent', async () => {
  // The slash, question mark, equals sign and hash are escaped. The dots stay, which does no harm
  // within a longer segment.
  expect(apiPath`/v1/users/${'../self?x=#1'}/stats/${7}`).toBe('/v1/users/..%2Fself%3Fx%3D%231/stats/7')

  const app = await startTestApp({ signedInAs: ANA })
  for (const userId of ['', '.', '..'])
    await expect(app.dispatch(getUserProfile({ userId })).unwrap()).rejects.toThrow('request path')
  // The path is built before anything is sent, so the bad ids fail without a request.
  expect(await app.control.requests()).toEqual([])
})

test('a device probe that hangs holds requests up for two seconds, once', async () => {
  vi.useFakeTimers()
  const ask = vi.fn(() => new Promise<string>(() => {}))
  const probe = createDeviceProbe('X-Carrier', ask)
  const first = probe()
  // The async variant also runs promise callbacks, which the probe needs to get from its timeout
  // to its result.
  await vi.advanceTimersByTimeAsync(2000)

  // The clock doesn't move again, so the second call can finish only by returning without a new
  // wait.
  expect([await first, await probe()]).toEqual([undefined, undefined])
  expect(ask).toHaveBeenCalledOnce()
})
