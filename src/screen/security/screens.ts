import type { ScreenEntry } from '@/core/navigation/screens'
import { PhoneVerificationScreen } from './PhoneVerificationScreen'
import { SmsVerificationScreen } from './SmsVerificationScreen'

export const securityScreens: ScreenEntry[] = [
  { name: 'PhoneVerification', place: 'common', getComponent: () => PhoneVerificationScreen },
  { name: 'SmsVerification', place: 'common', getComponent: () => SmsVerificationScreen },
]
