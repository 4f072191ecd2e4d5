import type { ScreenEntry } from '@/core/navigation/screens'
import { CheckoutStackNavigator } from './CheckoutStackNavigator'

export const checkoutScreens: ScreenEntry[] = [
  { name: 'CheckoutStack', place: 'modal', getComponent: () => CheckoutStackNavigator },
]
