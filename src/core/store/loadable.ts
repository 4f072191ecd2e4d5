import { refusalOf } from '@/core/api/apiError'
import { toFriendlyErrorMessage } from '@/core/api/errorResult'
import type { api } from '@/schema/api'

/** "refreshing" is a load behind what is already there. */
export type LoadStatus = 'idle' | 'loading' | 'refreshing' | 'loaded' | 'failed'

/** `code` is there when the backend refused. */
export type Failure = { message: string; code?: api.Error.Code }

export const failureOf = ({ payload }: { payload?: unknown }): Failure => ({
  message: toFriendlyErrorMessage(payload),
  code: refusalOf({ payload })?.code,
})

/**
 * A record that a slice fills with `loadRequested`, `loadArrived` and `loadFailed` in the three cases of its operation.
 * Only the newest request counts, and a failed refresh keeps the data.
 */
export type Loadable<T> = {
  status: LoadStatus
  data?: T
  failure?: Failure
  requestId?: string
}

type LoadAction = { meta: { requestId: string; aborted?: boolean } }

export const emptyLoadable = <T>(): Loadable<T> => ({ status: 'idle' })

export const isLoading = (loadable?: { status: LoadStatus }) =>
  loadable?.status === 'loading' || loadable?.status === 'refreshing'

export function loadRequested(loadable: Loadable<unknown>, { meta }: LoadAction) {
  loadable.status = loadable.data === undefined ? 'loading' : 'refreshing'
  loadable.failure = undefined
  loadable.requestId = meta.requestId
}

/** Answers whether the answer counted, for slices that keep more of it. */
export function loadArrived<T>(loadable: Loadable<T> | undefined, { meta }: LoadAction, data: NoInfer<T>) {
  if (loadable?.requestId !== meta.requestId) return false
  loadable.status = 'loaded'
  loadable.data = data
  return true
}

export function loadFailed(loadable: Loadable<unknown> | undefined, action: LoadAction & { payload: unknown }) {
  if (loadable?.requestId !== action.meta.requestId) return
  if (action.meta.aborted) {
    loadable.status = loadable.data === undefined ? 'idle' : 'loaded'
  } else {
    loadable.status = 'failed'
    loadable.failure = failureOf(action)
  }
}
