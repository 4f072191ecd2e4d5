import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useCommonScreens } from '@/core/navigation/useCommonScreens'
import { useModalStack } from '@/core/navigation/useModalStack'
import { LocalHelpButton } from '../LocalStep'
import { LocalSchedulerConfirmationScreen, LocalSchedulerMatchScreen } from './bookingScreens'
import {
  LocalSchedulerAddressScreen,
  LocalSchedulerItemSizeScreen,
  LocalSchedulerPickupTimesScreen,
} from './choiceScreens'
import { LocalSchedulerNotesScreen } from './LocalSchedulerNotesScreen'
import { LocalSchedulerContext, useLocalScheduler } from './localSchedulerContext'

const { Navigator, Group, Screen } = createStackNavigator()

const NO_WAY_OUT = { headerLeft: () => null, gestureEnabled: false }

export function LocalSchedulerStackNavigator() {
  const { orderId, itemId } = useAppRouteParams('LocalScheduler')
  const { close, firstScreenOptions } = useModalStack()
  return (
    <LocalSchedulerContext value={useLocalScheduler(orderId, close)}>
      <Navigator>
        <Group screenOptions={{ headerRight: () => <LocalHelpButton isSeller itemId={itemId} /> }}>
          <Screen name="LocalSchedulerAddress" component={LocalSchedulerAddressScreen} options={firstScreenOptions} />
          <Screen name="LocalSchedulerPickupTimes" component={LocalSchedulerPickupTimesScreen} />
          <Screen name="LocalSchedulerItemSize" component={LocalSchedulerItemSizeScreen} />
          <Screen name="LocalSchedulerNotes" component={LocalSchedulerNotesScreen} />
          <Screen
            name="LocalSchedulerConfirmation"
            component={LocalSchedulerConfirmationScreen}
            options={firstScreenOptions}
          />
        </Group>
        <Screen name="LocalSchedulerMatch" component={LocalSchedulerMatchScreen} options={NO_WAY_OUT} />
        {useCommonScreens(Screen, (name) => name === 'AddressList')}
      </Navigator>
    </LocalSchedulerContext>
  )
}
