import type { AppState } from '@/core/store/types'
import { UserCancelledError } from '@/util/errors'

/** An account that is being made outlives its screen, but must not replace whoever has signed in meanwhile. */
export async function unlessOvertaken<Answer>(getState: () => AppState, call: Promise<Answer>) {
  const userId = getState().auth.currentUserID
  const answer = await call
  if (getState().auth.currentUserID !== userId) throw new UserCancelledError()
  return answer
}
