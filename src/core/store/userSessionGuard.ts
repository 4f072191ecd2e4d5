import { isAsyncThunkAction, type Middleware } from '@reduxjs/toolkit'
import { logout } from './authOperations'
import { isPendingOperation, type PendingOperation } from './types'

/**
 * A sign-out aborts every running operation and drops its final action, so nothing that the last user asked for
 * is sent with the next one's token or reaches a slice. Stands before the middleware that runs operations.
 */
export const userSessionGuard: Middleware = () => {
  const running = new Set<PendingOperation>()
  const outdatedIds = new Set<string>()
  let logoutId: string | undefined

  function endSession() {
    for (const operation of running) {
      outdatedIds.add(operation.requestId)
      operation.abort()
    }
    running.clear()
  }

  function watch(operation: PendingOperation) {
    running.add(operation)
    operation.finally(() => {
      running.delete(operation)
      outdatedIds.delete(operation.requestId)
    })
  }

  return (next) => (action) => {
    if (logout.pending.match(action)) {
      logoutId = action.meta.requestId
      endSession()
    }
    if (isAsyncThunkAction(action) && outdatedIds.has(action.meta.requestId)) return action

    const result = next(action)
    if (isPendingOperation(result) && result.requestId !== logoutId) watch(result)
    return result
  }
}
