import { useRoute } from '@react-navigation/native'
import { type AppRoute, isRouteOf, type RouteName, type Routes } from './routes'

export function useAppRoute(): AppRoute
export function useAppRoute<Name extends RouteName>(name: Name): { key: string; name: Name; params: Routes[Name] }
export function useAppRoute(name?: RouteName): object {
  const route: { name: string } = useRoute()
  if (name && !isRouteOf(name, route)) {
    throw new Error(`Can't access params for route '${name}' when the route isn't active`)
  }
  return route
}

export const useAppRouteParams = <Name extends RouteName>(name: Name): Routes[Name] => useAppRoute(name).params
