import type { StackNavigationOptions } from '@react-navigation/stack'
import { Platform } from 'react-native'
import { type AppStack, createStackNavigator } from '@/core/navigation/createStackNavigator'
import { keepUntilReset } from '@/core/navigation/keepUntilReset'
import { sheetGuardRouter } from '@/core/navigation/sheetGuard'
import { useTransitions } from '@/core/navigation/transitions'
import { toScreens } from '@/core/navigation/useCommonScreens'
import { RootNavigationBindings } from './RootNavigationBindings'
import { screensIn } from './screens'
import { TabNavigator } from './TabNavigator'

const Stack = createStackNavigator()

const overEverything: StackNavigationOptions = {
  headerShown: false,
  presentation: 'transparentModal',
  gestureEnabled: false,
  cardOverlayEnabled: false,
}
// Only under a card is a screen concealed. The browser would otherwise paint it with every frame of the modal.
const covering: StackNavigationOptions = Platform.OS === 'web' ? { presentation: 'card' } : {}
const withoutTransition: StackNavigationOptions = { animation: 'none' }

export function RootStackNavigator() {
  const transitions = useTransitions()
  return (
    <>
      <RootNavigationBindings />
      <Stack.Navigator
        initialRouteName="Tab"
        screenOptions={overEverything}
        UNSTABLE_router={(router) => keepUntilReset('UserAgreementConsent', { ...router, ...sheetGuardRouter(router) })}
      >
        <Stack.Screen name="Tab" component={TabNavigator} options={withoutTransition} />
        <Stack.Group screenOptions={{ ...transitions.modal, ...covering }}>
          {toScreens(Stack.Screen, screensIn('modal'))}
        </Stack.Group>
        {bottomSheetStackGroup(Stack)}
      </Stack.Navigator>
    </>
  )
}

const bottomSheetStackGroup = ({ Group, Screen }: AppStack) => (
  <Group screenOptions={withoutTransition}>{toScreens(Screen, screensIn('sheet'))}</Group>
)
