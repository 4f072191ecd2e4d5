import type { StackNavigationOptions } from '@react-navigation/stack'
import { useMemo, useState } from 'react'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useModalStack } from '@/core/navigation/useModalStack'
import { HelpCenterButton } from './HelpCenterButton'
import { SystemCameraScreen } from './SystemCameraScreen'
import { WebScreen } from './WebScreen'
import { WebContext } from './webContext'

const Stack = createStackNavigator()

const CAMERA_SCREEN_NAVIGATION_OPTIONS: StackNavigationOptions = { headerShown: false, animation: 'slide_from_bottom' }

export function WebStackNavigator() {
  const args = useAppRouteParams('WebStack')
  const { firstScreenOptions } = useModalStack()
  const [pendingUploadImageUris, setPendingUploadImageUris] = useState<string[]>([])
  const context = useMemo(
    () => ({ args, pendingUploadImageUris, setPendingUploadImageUris }),
    [args, pendingUploadImageUris],
  )
  const { helpCenterPath } = args
  const headerRight = () => helpCenterPath !== undefined && <HelpCenterButton path={helpCenterPath} />

  return (
    <WebContext value={context}>
      <Stack.Navigator>
        <Stack.Screen name="Web" component={WebScreen} options={{ ...firstScreenOptions, headerRight }} />
        <Stack.Screen name="Camera" component={SystemCameraScreen} options={CAMERA_SCREEN_NAVIGATION_OPTIONS} />
      </Stack.Navigator>
    </WebContext>
  )
}
