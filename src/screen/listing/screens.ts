import type { ScreenEntry } from '@/core/navigation/screens'
import { ListingStackNavigator } from './ListingStackNavigator'

export const listingScreens: ScreenEntry[] = [
  { name: 'ListingStack', place: 'modal', getComponent: () => ListingStackNavigator },
]
