import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { useCommonScreens } from '@/core/navigation/useCommonScreens'
import { useModalStack } from '@/core/navigation/useModalStack'
import { DebugScreen } from './menu/DebugScreen'
import { ClearStorageScreen } from './tool-screens/ClearStorageScreen'
import { DebugExperimentsScreen } from './tool-screens/DebugExperimentsScreen'
import { DebugGlobalExceptionsScreen } from './tool-screens/DebugGlobalExceptionsScreen'
import { DebugMicroservicesScreen } from './tool-screens/DebugMicroservicesScreen'

const Stack = createStackNavigator()

export function DebugStackNavigator() {
  const { firstScreenOptions } = useModalStack()
  const commonScreens = useCommonScreens(Stack.Screen)
  return (
    <Stack.Navigator>
      <Stack.Screen name="Debug" component={DebugScreen} options={firstScreenOptions} />
      <Stack.Screen name="ClearStorage" component={ClearStorageScreen} />
      <Stack.Screen name="DebugMicroservices" component={DebugMicroservicesScreen} />
      <Stack.Screen name="DebugGlobalExceptions" component={DebugGlobalExceptionsScreen} />
      <Stack.Screen name="DebugExperiments" component={DebugExperimentsScreen} />
      {commonScreens}
    </Stack.Navigator>
  )
}
