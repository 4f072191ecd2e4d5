import { onTestFinished } from 'vitest'
import { logout, updateUserToken } from '@/core/store/authOperations'
import { storeRegistry } from '@/core/store/storeRegistry'
import { setupEssentialData } from '@/core/store/systemOperations'
import { configureI18n } from '@/locales/i18n'
import { configureSentry } from '@/platform/sentry'
import { standInControl } from '@/platform/stand-in/control'
import { createControlClient } from '../../backend/control/controlClient.ts'
import { startBackend } from '../../backend/server.ts'
import { configureCopyOnWrite } from './configureCopyOnWrite'
import { createStore } from './createStore'
import { followServices } from './followServices'
import { reducer } from './rootReducer'
import { startBindings } from './startBindings'

type Options = {
  /** A sample user's e-mail address. */
  signedInAs?: string
  /** Also loads what the app loads at start and after a sign-in: master data, flags, preferences, counts. */
  withBindings?: boolean
}

configureI18n()
configureCopyOnWrite()

/** The app without its screens: the real store and client on an empty phone, and a backend with fresh sample data. */
export async function startTestApp({ signedInAs, withBindings }: Options = {}) {
  const backend = await startBackend()
  const control = createControlClient(backend.origin)
  globalThis.LOCAL_BACKEND_ORIGIN = backend.origin
  localStorage.clear()
  standInControl.reset()
  configureSentry()

  let store = createStoreFor(backend.origin)
  let stops: (() => void)[] = []
  const stopBindings = () => {
    for (const stop of stops) stop()
  }

  async function launch() {
    storeRegistry.set(store)
    await store.dispatch(setupEssentialData())
    if (withBindings) stops = [followServices(store), startBindings(store)]
  }

  async function signIn(email: string) {
    const userToken = await control.signIn(email)
    await store.dispatch(updateUserToken({ userToken, isSignup: false }))
    return userToken
  }

  onTestFinished(async () => {
    stopBindings()
    // Aborts whatever still runs, so that it cannot write into the next test's phone.
    await store.dispatch(logout())
    await backend.close()
  })

  if (signedInAs) await signIn(signedInAs)
  await launch()

  const dispatch: typeof store.dispatch = (action: Parameters<typeof store.dispatch>[0]) => store.dispatch(action)
  return {
    backend,
    control,
    dispatch,
    getState: () => store.getState(),
    signIn,
    /** A new run of the app with what the phone has stored. */
    restart() {
      stopBindings()
      store = createStoreFor(backend.origin)
      return launch()
    },
    /** What `Logger` has reported. */
    logs: () => standInControl.records('sentry.capture').map(({ given }) => given),
  }
}

export type TestApp = Awaited<ReturnType<typeof startTestApp>>

function createStoreFor(lorvexBaseUrl: string) {
  const state = reducer(undefined, { type: 'test/start' })
  return createStore({ ...state, debug: { ...state.debug, lorvexBaseUrl } })
}
