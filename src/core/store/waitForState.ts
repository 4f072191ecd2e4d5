import { TimeoutError } from '@/util/errors'
import { noop } from '@/util/values'
import { withTimeout } from '@/util/withTimeout'
import { storeRegistry } from './storeRegistry'
import type { AppState } from './types'

const TIMEOUT_MS = 5000

/** The selected value as soon as it is defined; null counts as a value. Fails after five seconds. */
export function waitForState<Value>(select: (state: AppState) => Value | undefined): Promise<Value> {
  const store = storeRegistry.get()
  let unsubscribe = noop
  const value = new Promise<Value>((resolve, reject) => {
    const check = () => {
      try {
        const selected = select(store.getState())
        if (selected !== undefined) resolve(selected)
      } catch (error) {
        reject(error)
      }
    }
    unsubscribe = store.subscribe(check)
    check()
  })
  return withTimeout(value, TIMEOUT_MS, new TimeoutError('waitForState timeout')).finally(unsubscribe)
}
