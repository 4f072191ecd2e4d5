/*
 * Runs the web page and the camera screens as one modal stack. The route's arguments and the list
 * of photos waiting for the page live in a context above the navigator, so they outlast moves
 * between the page and the camera.
 */
import { useMemo, useState } from 'react'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { toScreens } from '@/core/navigation/useCommonScreens'
import { useModalStack } from '@/core/navigation/useModalStack'
import { cameraScreens } from '@/screen/camera/screens'
import { HelpCenterButton } from './HelpCenterButton'
import { WebScreen } from './WebScreen'
import { WebContext } from './webContext'

const Stack = createStackNavigator()

export function WebStackNavigator() {
  const args = useAppRouteParams('WebStack')
  const { firstScreenOptions } = useModalStack()
  const [pendingUploadImageUris, setPendingUploadImageUris] = useState<string[]>([])
  // Without the memo each render would make a new object and rerender all readers of the context.
  const context = useMemo(
    () => ({ args, pendingUploadImageUris, setPendingUploadImageUris }),
    [args, pendingUploadImageUris],
  )
  const { helpCenterPath } = args
  // Without a path this gives `false`, which draws nothing; an empty path still gets its button.
  const headerRight = () => helpCenterPath !== undefined && <HelpCenterButton path={helpCenterPath} />

  return (
    <WebContext value={context}>
      <Stack.Navigator>
        <Stack.Screen name="Web" component={WebScreen} options={{ ...firstScreenOptions, headerRight }} />
        {toScreens(Stack.Screen, cameraScreens)}
      </Stack.Navigator>
    </WebContext>
  )
}
