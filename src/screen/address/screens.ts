import type { ScreenEntry } from '@/core/navigation/screens'
import { AddressEditStackNavigator } from './AddressEditStackNavigator'
import { AddressListScreen } from './AddressListScreen'

export const addressScreens: ScreenEntry[] = [
  { name: 'AddressList', place: 'common', getComponent: () => AddressListScreen },
  { name: 'AddressEditStack', place: 'modal', getComponent: () => AddressEditStackNavigator },
]
