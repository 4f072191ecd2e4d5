import { NavigationHeaderTitle } from '@/core/navigation/NavigationHeaderTitle'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppSelector } from '@/core/store/hooks'

/** The header title of a route that is about one user. */
export function UserNameTitle({ route }: { route: 'PublicProfile' | 'PublicProfileFollow' }) {
  const { userId } = useAppRouteParams(route)
  const name = useAppSelector((state) => state.entity.users[userId]?.name)
  return <NavigationHeaderTitle>{name}</NavigationHeaderTitle>
}
