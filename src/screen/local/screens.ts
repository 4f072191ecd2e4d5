import type { ScreenEntry } from '@/core/navigation/screens'
import { LocalDeliveryDetailsStackNavigator } from './details/LocalDeliveryDetailsStackNavigator'
import { LocalEligibleItemsListScreen } from './eligible/LocalEligibleItemsListScreen'
import { LocalEligibleItemsStackNavigator } from './eligible/LocalEligibleItemsStackNavigator'
import { SellingLocalConfigScreen } from './eligible/SellingLocalConfigScreen'
import { LocalSchedulerStackNavigator } from './scheduler/LocalSchedulerStackNavigator'

export const localScreens: ScreenEntry[] = [
  { name: 'LocalDeliveryDetails', place: 'modal', getComponent: () => LocalDeliveryDetailsStackNavigator },
  { name: 'LocalScheduler', place: 'modal', getComponent: () => LocalSchedulerStackNavigator },
  { name: 'LocalEligibleItems', place: 'modal', getComponent: () => LocalEligibleItemsStackNavigator },
  { name: 'LocalEligibleItemsList', place: 'common', getComponent: () => LocalEligibleItemsListScreen },
  { name: 'SellingLocalConfig', place: 'common', getComponent: () => SellingLocalConfigScreen },
]
