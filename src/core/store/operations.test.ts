import { afterEach, expect, test, vi } from 'vitest'
import { createStore } from '@/app/createStore'
import { errorResultOf } from '@/core/api/errorResult'
import { UserCancelledError } from '@/util/errors'
import { Logger } from '@/util/logger'
import { logout } from './authOperations'
import { createAsyncThunk } from './createAsyncThunk'
import { storeRegistry } from './storeRegistry'
import { addRouteHistory, setKeyboardScreenY } from './systemSlice'
import { waitForState } from './waitForState'

const failure = new Error('Broken')
const never = () => new Promise<never>(() => {})
const inner = createAsyncThunk('test/inner', (body: () => unknown) => body(), { condition: (body) => body !== skipped })
const skipped = () => {}

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test.each<[string, () => unknown, object, boolean]>([
  ['a result', () => 7, { type: 'test/outer/fulfilled', payload: 7 }, false],
  ['a failure', () => Promise.reject(failure), { type: 'test/outer/rejected', payload: failure }, true],
  ['a cancellation', () => Promise.reject(new UserCancelledError()), { type: 'test/outer/rejected' }, false],
  ['an abort', never, { meta: { aborted: true } }, false],
  ['a skip', skipped, { meta: { condition: true } }, false],
])('an operation hands on %s, and its slice hears the end', async (_, body, expected, reachesHandler) => {
  const outer = createAsyncThunk('test/outer', (_, { dispatch }) => {
    const pending = dispatch(inner(body))
    if (body === never) pending.abort()
    return pending
  })
  const store = createStore()
  const dispatch = vi.fn(store.dispatch)
  const action = await outer()(dispatch as typeof store.dispatch, store.getState, {})

  expect(action).toMatchObject(expected)
  expect(errorResultOf(action) !== undefined).toBe(reachesHandler)
  expect(dispatch.mock.calls.filter(([dispatched]) => outer.settled(dispatched))).toHaveLength(1)
})

test('an abort reaches what an operation has started and still starts, until it has ended', async () => {
  const store = createStore()
  const started: Promise<unknown>[] = []
  const outer = createAsyncThunk('test/outer', async (waits: boolean, { dispatch }) => {
    started.push(dispatch(inner(() => new Promise((resolve) => setTimeout(resolve)))))
    if (waits) started.push(dispatch(inner(await Promise.resolve(never))))
  })

  store.dispatch(outer(true)).abort()
  const ended = store.dispatch(outer(false))
  await ended
  ended.abort()

  const aborted = { meta: { aborted: true } }
  expect(await Promise.all(started)).toMatchObject([aborted, { type: 'test/inner/fulfilled' }, aborted])
})

test('a sign-out aborts what runs without any slice hearing of it, but not another sign-out', async () => {
  const store = createStore()
  const running = store.dispatch(inner(never))
  const signOuts = Promise.all([store.dispatch(logout()).unwrap(), store.dispatch(logout()).unwrap()])
  const heard = vi.fn()
  store.subscribe(heard)

  await signOuts
  expect(await running).toMatchObject({ meta: { aborted: true } })
  expect(heard).toHaveBeenCalledTimes(2)
})

test.each([
  ['test/a', 10, 0],
  ['test/a', 30, 1],
  ['api/track/track/fulfilled', 30, 0],
])('%s, %i times in a row, gives %i loop warnings', (type, times, warnings) => {
  const warn = vi.spyOn(Logger, 'warn')
  const { dispatch } = createStore()
  for (let count = 0; count < times; count++) dispatch({ type })
  expect(warn).toHaveBeenCalledTimes(warnings)
})

test('the route history keeps the last ten routes, each once', () => {
  const { dispatch, getState } = createStore()
  for (const key of 'abcdefghijkkl') dispatch(addRouteHistory({ key, name: key.toUpperCase() }))
  expect(getState().system.navigationHistory.names.join('')).toBe('CDEFGHIJKL')
})

test('waitForState answers with the first defined value, or fails after five seconds', async () => {
  vi.useFakeTimers()
  const store = createStore()
  storeRegistry.set(store)
  const screenY = waitForState((state) => state.system.keyboardScreenY)
  const missing = waitForState((state) => state.auth.uuid).catch((error) => error)
  store.dispatch(setKeyboardScreenY(0))
  await vi.advanceTimersByTimeAsync(5000)

  expect(await screenY).toBe(0)
  expect(await missing).toMatchObject({ name: 'TimeoutError', message: 'waitForState timeout' })
})
