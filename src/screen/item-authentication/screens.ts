import type { ScreenEntry } from '@/core/navigation/screens'
import { ItemAuthenticationStackNavigator } from './ItemAuthenticationStackNavigator'

export const itemAuthenticationScreens: ScreenEntry[] = [
  { name: 'ItemAuthentication', place: 'modal', getComponent: () => ItemAuthenticationStackNavigator },
]
