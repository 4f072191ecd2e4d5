import { type ReactNode, useEffect, useState } from 'react'
import { Provider } from 'react-redux'
import { storeRegistry } from './storeRegistry'
import type { AppStore } from './types'

type Props = { store: AppStore; clearOnCleanup?: boolean; children: ReactNode }

export function StoreProvider({ store, clearOnCleanup = true, children }: Props) {
  // Children reach for the store while they first render, before any effect has run.
  useState(() => storeRegistry.set(store))

  useEffect(() => {
    storeRegistry.set(store)
    return clearOnCleanup ? storeRegistry.clear : undefined
  }, [store, clearOnCleanup])

  return <Provider store={store}>{children}</Provider>
}
