/*
 * Hosts the cancellation screens in a modal stack that starts at the screen named in the route
 * params, so a flow can begin at the reasons, the warning or the success screen. The reasons and
 * warning screens receive the modal's `close` as `onDone`. The success screen does not, because it
 * leaves by resetting to the root.
 */
import { useState } from 'react'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { resetToRootScreen } from '@/core/navigation/openRoute'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useModalStack } from '@/core/navigation/useModalStack'
import { NavigationCloseButton } from '@/design'
import { OrderCancelFeedbackScreen } from './OrderCancelFeedbackScreen'
import { OrderCancellationReasonsScreen } from './OrderCancellationReasonsScreen'
import { OrderCancellationSuccessScreen } from './OrderCancellationSuccessScreen'
import { OrderCancellationWarningScreen } from './OrderCancellationWarningScreen'

const Stack = createStackNavigator()

/**
 * The cancellation is already done on this screen, so the back swipe is off and the header button
 * resets to the root instead of returning to the form.
 */
const SUCCESS_OPTIONS = {
  gestureEnabled: false,
  headerLeft: () => <NavigationCloseButton onPress={() => resetToRootScreen()} />,
}

export function OrderCancellationStackNavigator() {
  // Later openings only navigate inside the stack.
  const [firstScreen] = useState(useAppRouteParams('OrderCancellation').screen)
  const { close, firstScreenOptions } = useModalStack()

  // Render callbacks are used where a screen needs `close` as a prop; the screens without it are
  // passed as plain components.
  return (
    <Stack.Navigator initialRouteName={firstScreen} screenOptions={firstScreenOptions}>
      <Stack.Screen name="OrderCancellationReasons">
        {() => <OrderCancellationReasonsScreen onDone={close} />}
      </Stack.Screen>
      <Stack.Screen name="OrderCancellationWarning">
        {() => <OrderCancellationWarningScreen onDone={close} />}
      </Stack.Screen>
      <Stack.Screen
        name="OrderCancellationSuccess"
        component={OrderCancellationSuccessScreen}
        options={SUCCESS_OPTIONS}
      />
      <Stack.Screen name="OrderCancelFeedback" component={OrderCancelFeedbackScreen} />
    </Stack.Navigator>
  )
}
