import { configureStore } from '@reduxjs/toolkit'
import { setAutoFreeze } from 'immer'
import { infiniteLoopDetector } from '@/core/store/infiniteLoopDetector'
import type { AppStore, ExtraArgument } from '@/core/store/types'
import { userSessionGuard } from '@/core/store/userSessionGuard'
import { sentryEnhancer } from '@/platform/sentry'
import { type AppState, reducer } from './rootReducer'

const extraArgument: ExtraArgument = {}

// Freezing would walk the whole master set, and break code that still fills a message it has dispatched.
setAutoFreeze(false)

export const createStore = (preloadedState?: AppState): AppStore =>
  configureStore({
    reducer,
    preloadedState,
    // Actions carry passwords and card data.
    devTools: false,
    middleware: (getDefaultMiddleware) =>
      getDefaultMiddleware({ thunk: { extraArgument }, serializableCheck: false, immutableCheck: false })
        .prepend(userSessionGuard)
        .concat(infiniteLoopDetector),
    enhancers: (getDefaultEnhancers) => getDefaultEnhancers().concat(sentryEnhancer),
  })
