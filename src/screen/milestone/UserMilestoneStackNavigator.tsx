/*
 * Gives the milestone screen a stack of its own, so that it has a header when opened as a modal,
 * with the options `useModalStack` supplies for a first screen.
 */
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { useModalStack } from '@/core/navigation/useModalStack'
import { UserMilestoneShareScreen } from './UserMilestoneShareScreen'

const Stack = createStackNavigator()

export function UserMilestoneStackNavigator() {
  const { firstScreenOptions } = useModalStack()
  return (
    <Stack.Navigator>
      <Stack.Screen name="UserMilestoneShare" component={UserMilestoneShareScreen} options={firstScreenOptions} />
    </Stack.Navigator>
  )
}
