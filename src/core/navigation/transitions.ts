import { CardStyleInterpolators, type StackNavigationOptions } from '@react-navigation/stack'
import { Easing, Platform } from 'react-native'
import { useReducedMotion } from 'react-native-reanimated'

function easeOut(duration: number): StackNavigationOptions['transitionSpec'] {
  const timing = { animation: 'timing', config: { duration, easing: Easing.out(Easing.cubic) } } as const
  return { open: timing, close: timing }
}

export const fade: StackNavigationOptions = {
  animation: 'fade',
  transitionSpec: easeOut(150),
  cardStyleInterpolator: ({ current }) => ({ cardStyle: { opacity: current.progress } }),
}

// The phones bring their own push; in the browser there would be none.
const push: StackNavigationOptions =
  Platform.OS === 'web' ? { animation: 'slide_from_right', transitionSpec: easeOut(250) } : {}

const modal: StackNavigationOptions = {
  animation: 'slide_from_bottom',
  transitionSpec: easeOut(300),
  cardStyleInterpolator: CardStyleInterpolators.forVerticalIOS,
}

export const useTransitions = () => (useReducedMotion() ? { push: fade, modal: fade } : { push, modal })
