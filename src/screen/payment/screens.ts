/*
 * Registers the payment list as a common screen and the two payment flows as modals.
 */
import type { ScreenEntry } from '@/core/navigation/screens'
import { PaymentMethodAddCardStackNavigator } from './add-card/PaymentMethodAddCardStackNavigator'
import { PaymentMethodListScreen } from './PaymentMethodListScreen'
import { CardVerificationStackNavigator } from './verification/CardVerificationStackNavigator'

/**
 * getComponent reads the imported component only when called, so the array can be built even if an
 * import cycle has not finished loading the screens.
 */
export const paymentScreens: ScreenEntry[] = [
  { name: 'PaymentMethodList', place: 'common', getComponent: () => PaymentMethodListScreen },
  { name: 'PaymentMethodAddCard', place: 'modal', getComponent: () => PaymentMethodAddCardStackNavigator },
  { name: 'CardVerification', place: 'modal', getComponent: () => CardVerificationStackNavigator },
]
