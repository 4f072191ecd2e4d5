import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { L0Categories } from './L0Categories'
import { L1Categories } from './L1Categories'

const Stack = createStackNavigator()

export function HomeBroseCategories() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="L0Categories" component={L0Categories} />
      <Stack.Screen name="L1Categories" component={L1Categories} />
    </Stack.Navigator>
  )
}
