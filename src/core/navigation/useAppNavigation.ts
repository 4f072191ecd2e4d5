import { NavigationRouteContext, StackActions, useNavigation } from '@react-navigation/native'
import type { StackNavigationProp } from '@react-navigation/stack'
import { useContext, useMemo } from 'react'
import type { Opening } from './actionToOpen'
import { dispatchOpening } from './openRoute'
import type { OpenRoute, RouteName, RouteParams } from './routes'

type ScreenNavigation = StackNavigationProp<RouteParams>
export type AppNavigation = Omit<ScreenNavigation, 'navigate' | 'push'> & { navigate: OpenRoute; push: OpenRoute }

type Navigator = { getState(): { routeNames: string[] } | undefined; getParent(): Navigator | undefined }

const reaches = (navigator: Navigator | undefined, name: string): boolean =>
  !!navigator && (!!navigator.getState()?.routeNames.includes(name) || reaches(navigator.getParent(), name))

/** The navigation of the calling screen, or of the root outside screens. `navigate` and `push` reach every route. */
export function useAppNavigation(): AppNavigation {
  const navigation = useNavigation<ScreenNavigation>()
  const source = useContext(NavigationRouteContext)?.key

  return useMemo(() => {
    const opener = (type: Opening['type']) => (name: RouteName, params?: object) => {
      if (reaches(navigation, name)) navigation.dispatch({ type, payload: { name, params } })
      else dispatchOpening({ type, name, params, source })
    }
    // The root's own navigation object has no stack operations.
    const pop = (count?: number) => navigation.dispatch(StackActions.pop(count))
    return { ...navigation, navigate: opener('NAVIGATE'), push: opener('PUSH'), pop }
  }, [navigation, source])
}
