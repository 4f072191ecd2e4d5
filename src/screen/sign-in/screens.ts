import type { ScreenEntry } from '@/core/navigation/screens'
import { SignInStackNavigator } from './SignInStackNavigator'

export const signInScreens: ScreenEntry[] = [
  { name: 'SignIn', place: 'modal', getComponent: () => SignInStackNavigator },
]
