import type { NavigationAction, NavigationState, Router } from '@react-navigation/native'

type Routes = { routes: readonly { name: string }[] }

/** Once open, the route leaves only with a reset: whatever else would close it, such as a late link, does nothing. */
export function keepUntilReset<State extends NavigationState, Action extends NavigationAction>(
  name: string,
  router: Router<State, Action>,
): Router<State, Action> {
  const holds = ({ routes }: Routes) => routes.some((route) => route.name === name)
  const unlessClosed = <Next extends Routes | null>(state: State, next: Next) =>
    next && holds(state) && !holds(next) ? state : next

  return {
    ...router,
    getStateForAction(state, action, options) {
      const next = router.getStateForAction(state, action, options)
      return action.type === 'RESET' ? next : unlessClosed(state, next)
    },
    getStateForRouteFocus: (state, key) => unlessClosed(state, router.getStateForRouteFocus(state, key)),
  }
}
