import { doNothing } from '@/core/api/errorHandlers'
import { useAppSelector } from '@/core/store/hooks'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { fetchUserProfile } from './profileOperations'
import { selectPublicProfile } from './publicProfileSlice'

/** Loads on each focus and for each new `subject`. What is known shows at once, and a failure behind it is silent. */
export function useUserProfile(userId: string, subject = '') {
  const user = useAppSelector((state) => state.entity.users[userId])
  const profile = useAppSelector((state) => state.entity.userProfiles[userId])
  const { failure, reload } = useLoadable({
    select: (state) => selectPublicProfile(state, userId),
    load: () => fetchUserProfile({ userId, includeCancelStats: true }),
    subject: `${userId} ${subject}`,
    onError: doNothing,
  })
  return { held: user && profile && { user, profile }, failure, reload }
}
