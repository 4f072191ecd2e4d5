import type { ScreenEntry } from '@/core/navigation/screens'
import { CipVerificationStackNavigator } from './cip/CipVerificationStackNavigator'
import { GovernmentIdVerificationScreen } from './government-id/GovernmentIdVerificationScreen'
import { GovernmentIdVerificationHeaderEnd, TrustAndVerificationHeaderEnd } from './HeaderEnds'
import { EmailVerificationScreen } from './trust/EmailVerificationScreen'
import { TrustAndVerificationScreen } from './trust/TrustAndVerificationScreen'

export const identityScreens: ScreenEntry[] = [
  {
    name: 'TrustAndVerification',
    place: 'common',
    getComponent: () => TrustAndVerificationScreen,
    options: { headerRight: () => <TrustAndVerificationHeaderEnd /> },
  },
  { name: 'EmailVerification', place: 'common', getComponent: () => EmailVerificationScreen },
  {
    name: 'GovernmentIdVerification',
    place: 'common',
    getComponent: () => GovernmentIdVerificationScreen,
    options: { headerRight: () => <GovernmentIdVerificationHeaderEnd /> },
  },
  { name: 'CipVerification', place: 'modal', getComponent: () => CipVerificationStackNavigator },
]
