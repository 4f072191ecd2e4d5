import { illegalState, throwError } from '@/util/illegalState'
import type { AppStore } from './types'

let current: AppStore | undefined

/** How code outside components and operations reaches the store. */
export const storeRegistry = {
  get: (): AppStore => current ?? throwError(illegalState('storeRegistry.ts')),
  set(store: AppStore) {
    current = store
  },
  clear() {
    current = undefined
  },
}
