/*
 * Hosts the goals modal: it loads the running goal once for its screens, picks the screen to start
 * on and shares params, goal and close function through GoalsContext. On unmount it clears the
 * loaded goal from the store.
 */
import { useEffect } from 'react'
import { getGoalLatest } from '@/core/api/endpoints/goal'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { NavigationBackButton } from '@/core/navigation/NavigationBackButton'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useModalStack } from '@/core/navigation/useModalStack'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { selectHomeGoal } from '@/screen/home/goals'
import { GoalCompletionScreen } from './GoalCompletionScreen'
import { GoalsCreationScreen } from './GoalsCreationScreen'
import { GoalsValueScreen } from './GoalsValueScreen'
import { goalsClosed } from './goalSlice'
import { GoalsContext } from './goalsContext'
import type { GoalsParams } from './routes'

const Stack = createStackNavigator()

/**
 * A reached goal wins over the rest. Otherwise edit mode or a goal known to the home screen opens
 * the form, and anyone else sees the introduction first.
 */
function firstRouteOf(args: GoalsParams, hasHomeGoal: boolean) {
  if (args?.mode === 'complete') return 'GoalCompletion'
  return args?.mode === 'edit' || hasHomeGoal ? 'GoalsCreation' : 'GoalsValue'
}

export function GoalsStackNavigator() {
  const dispatch = useAppDispatch()
  const args = useAppRouteParams('Goals')
  const { close, firstScreenOptions } = useModalStack()
  const hasHomeGoal = useAppSelector((state) => !!selectHomeGoal(state))
  // The user id is the subject, which ties the loaded goal to its user. Completion needs no
  // request, as its amount comes with the params.
  const running = useLoadable({
    select: (state) => state.goal.running,
    load: getGoalLatest,
    subject: useAppSelector(selectCurrentUserID),
    freshFor: Number.POSITIVE_INFINITY,
    isEnabled: args?.mode !== 'complete',
  })
  // The effect does nothing on mount; only its cleanup dispatches. void keeps the cleanup from
  // returning the action.
  useEffect(() => () => void dispatch(goalsClosed()), [dispatch])

  // The initial route is read only when a navigator mounts, so the key makes a new one when the
  // mode changes, for instance from 'edit' to 'complete'. If the form is the first screen, its
  // header gets no onPress and the back button closes the modal instead.
  return (
    <GoalsContext value={{ args, running, close }}>
      {/* A goal can be reported as reached while its form is open. */}
      <Stack.Navigator key={args?.mode} initialRouteName={firstRouteOf(args, hasHomeGoal)}>
        <Stack.Screen name="GoalsValue" component={GoalsValueScreen} options={firstScreenOptions} />
        <Stack.Screen
          name="GoalsCreation"
          component={GoalsCreationScreen}
          options={{ headerLeft: ({ onPress }) => <NavigationBackButton canGoBack onPress={onPress ?? close} /> }}
        />
        <Stack.Screen name="GoalCompletion" component={GoalCompletionScreen} options={firstScreenOptions} />
      </Stack.Navigator>
    </GoalsContext>
  )
}
