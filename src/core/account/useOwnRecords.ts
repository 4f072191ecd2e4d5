import { getUserSelf } from '@/core/api/endpoints/user'
import { logOnError } from '@/core/api/logOnError'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { makeSelectCurrentUserProfile, makeSelectCurrentUserSelf } from '@/core/store/currentUserSelectors'
import { useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { useLoadable } from '@/core/ui/list/useLoadable'
import type { api } from '@/schema/api'

export type OwnRecords = { self: api.UserSelf; profile: api.UserProfile }

/** The signed-in user's private record and profile, loaded anew each time the screen is shown. */
export function useOwnRecords() {
  const isEnabled = useAppSelector(selectCurrentUserID) !== undefined
  const self = useMemoizedAppSelector(makeSelectCurrentUserSelf)
  const profile = useMemoizedAppSelector(makeSelectCurrentUserProfile)
  const loadable = useLoadable({
    select: (state) => state.account.ownRecords,
    load: getUserSelf,
    isEnabled,
    onError: logOnError,
  })
  const data: OwnRecords | undefined = self && profile && { self, profile }
  return { ...loadable, data }
}
