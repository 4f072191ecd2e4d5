import type { StoreEnhancer } from '@reduxjs/toolkit'
import { setLogReporter } from '@/util/logger'
import { createStandIn } from './stand-in/standIn'

type Breadcrumb = { category: string; level?: 'info'; type?: string; message?: string; data?: unknown }

type NavigationContainer = {
  addListener: (event: 'state', listener: () => void) => unknown
  getCurrentRoute: () => { name: string } | undefined
}

const standIn = createStandIn('sentry')

// Reports are made in the middle of dispatches and renders, which a broken reporter must not stop.
function report(method: string, given?: unknown) {
  try {
    standIn.tell(method, given)
  } catch {}
}

export const addBreadcrumb = (breadcrumb: Breadcrumb) => report('addBreadcrumb', breadcrumb)

export const nativeCrash = () => report('nativeCrash')

/** `mayReport` is asked for each error. */
export function configureSentry(mayReport = () => true) {
  report('init')
  setLogReporter((entry) => mayReport() && report('capture', entry))
}

/** Route names only: parameters can hold an e-mail address and a password. */
export function registerNavigationContainer(container: NavigationContainer) {
  let lastName: string | undefined
  function traceRoute() {
    const name = container.getCurrentRoute()?.name
    if (name !== lastName) report('traceNavigation', { from: lastName, to: name })
    lastName = name
  }
  container.addListener('state', traceRoute)
  traceRoute()
}

/** Action types only: arguments and payloads hold passwords, codes and card data. */
export const sentryEnhancer: StoreEnhancer = (createStore) => (reducer, preloadedState) => {
  const store = createStore(reducer, preloadedState)
  return {
    ...store,
    dispatch(action) {
      report('traceAction', { type: action.type })
      return store.dispatch(action)
    },
  }
}
