import { fork } from 'node:child_process'
import { once } from 'node:events'
import { afterAll, afterEach, beforeAll, expect, jest } from '@jest/globals'
import { configure, fireEvent, render, screen } from '@testing-library/react-native'
import { Profiler } from 'react'
import { AppRegistry, AppState, Dimensions, Platform } from 'react-native'
import type { TestInstance } from 'test-renderer'
import { store } from '@/app/store'
import { navigationContainerRef } from '@/core/navigation/navigationContainerRef'
import { resetToRootScreen } from '@/core/navigation/openRoute'
import { logout, updateUserToken } from '@/core/store/authOperations'
import { localBackendOrigin } from '@/platform/localBackend'
import { api } from '@/schema/api'
import { takeFaults } from './faults'

export const [ANA, BEN] = ['ana@example.com', 'ben@example.com']
const QUIET_MS = 150
const LONGEST_WAIT_MS = 15_000

const backend = fork('phone/support/backendProcess.ts', { execArgv: ['--no-warnings'] })
const origin = once(backend, 'message').then(([message]) => String(message))
let requestsUnderWay = 0
let lastActivity = 0
const noteActivity = () => {
  lastActivity = Date.now()
}

const nodeFetch = fetch
globalThis.fetch = async (url, init) => {
  requestsUnderWay++
  try {
    return await nodeFetch(String(url).replace(localBackendOrigin(), await origin), init)
  } finally {
    requestsUnderWay--
    noteActivity()
  }
}

const size = { width: 390, height: 844, scale: 3, fontScale: 1 }
Dimensions.set({ window: size, screen: size })

// Outside the hooks, whose time a first compilation would exceed.
const register = jest.spyOn(AppRegistry, 'registerComponent')
require('../../index')
const App = register.mock.lastCall?.[1]() ?? (() => null)
configure({ asyncUtilTimeout: LONGEST_WAIT_MS })

/** A button of the control page, by its path after /dev/. */
export async function control<Output>(path: string, input: object = {}): Promise<Output> {
  const request = { method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(input) }
  const response = await nodeFetch(`${await origin}/dev/${path}`, request)
  if (!response.ok) throw new Error(`/dev/${path}: ${await response.text()}`)
  return response.json()
}

/** Until no request is under way and nothing has been drawn for a moment. */
export async function settled() {
  const start = Date.now()
  noteActivity()
  // Counted in turns as well, since on a busy machine one turn can outlast the quiet time.
  for (let quietTurns = 0; quietTurns < 10 && Date.now() - start < LONGEST_WAIT_MS; ) {
    const before = lastActivity
    await new Promise((resolve) => setTimeout(resolve, QUIET_MS / 10))
    quietTurns = requestsUnderWay === 0 && lastActivity === before ? quietTurns + 1 : 0
  }
}

let signedIn: string | undefined

/** Back on Home, as a sample user or, without an address, as a visitor. */
export async function startOver(email?: string) {
  if (email !== signedIn || !email) {
    resetToRootScreen()
    await settled()
    await store.dispatch(logout())
    if (email) {
      const { token, user } = api.LoginResponse.fromObject(await control('users/sign-in', { email }))
      if (token && user) await store.dispatch(updateUserToken({ userToken: { token, user }, isSignup: false }))
    }
  }
  signedIn = email
  resetToRootScreen()
  await settled()
}

export async function press(element: TestInstance | undefined) {
  if (!element) throw new Error('Nothing to press')
  await fireEvent.press(element)
  await settled()
}

/** Whether the phone puts a click listener on the element. Android then hands it a screen reader's click. */
const isClickable = ({ props: { tabIndex, focusable } }: TestInstance) =>
  tabIndex === undefined ? focusable === true : tabIndex === 0

/** As a screen reader does: a click on the element, or a touch of its middle on iOS and where Android can't click. */
export async function doubleTap(element: TestInstance | undefined) {
  if (!element || Platform.OS === 'ios' || !isClickable(element)) return press(element)
  let holder: TestInstance | null = element
  while (holder && !holder.props.onClick) holder = holder.parent
  holder?.props.onClick({ target: element, currentTarget: holder, nativeEvent: {}, stopPropagation() {} })
  await settled()
}

/** The user turns to another app for so long, and comes back. */
export async function leaveFor(duration: number) {
  const now = Date.now
  const { become } = AppState as unknown as { become(state: string): void }
  become('background')
  await settled()
  Date.now = () => now() + duration
  become('active')
  await settled()
}

export const currentRoute = () => navigationContainerRef.getCurrentRoute()

const drawApp = () =>
  render(
    <Profiler id="app" onRender={noteActivity}>
      <App />
    </Profiler>,
  )

/** As Android does for a new text size or language. */
export async function makeWindowAnew() {
  await screen.unmount()
  await drawApp()
  await settled()
}

beforeAll(async () => {
  await drawApp()
  // The app lives on real timers and answers, which no test can wrap.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false })
  while (!navigationContainerRef.isReady()) await settled()
})
afterEach(() => expect(takeFaults()).toEqual([]))
afterAll(async () => {
  await screen.unmount()
  await store.dispatch(logout())
  backend.kill()
})
