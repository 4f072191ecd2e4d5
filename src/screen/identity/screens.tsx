import type { ScreenEntry } from '@/core/navigation/screens'
import { useAppSelector } from '@/core/store/hooks'
import { HelpHeaderButton } from '@/core/web/HelpHeaderButton'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { api } from '@/schema/api'
import { CipVerificationStackNavigator } from './cip/CipVerificationStackNavigator'
import { GovernmentIdVerificationScreen } from './government-id/GovernmentIdVerificationScreen'
import { EmailVerificationScreen } from './trust/EmailVerificationScreen'
import { TrustAndVerificationScreen } from './trust/TrustAndVerificationScreen'

const Help = () => <HelpHeaderButton path={HelpCenterUrlPaths.ARTICLE.PROFILE_VERIFICATIONS} />

function HelpUntilVerified() {
  const needsNoHelp = useAppSelector(
    ({ system, governmentIdVerification }) =>
      system.isRootedDevice ||
      governmentIdVerification.verificationStatus.data ===
        api.KycRequestVerificationStatus.KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_SUCCESS,
  )
  return needsNoHelp ? null : <Help />
}

export const identityScreens: ScreenEntry[] = [
  {
    name: 'TrustAndVerification',
    place: 'common',
    getComponent: () => TrustAndVerificationScreen,
    options: { headerRight: () => <Help /> },
  },
  { name: 'EmailVerification', place: 'common', getComponent: () => EmailVerificationScreen },
  {
    name: 'GovernmentIdVerification',
    place: 'common',
    getComponent: () => GovernmentIdVerificationScreen,
    options: { headerRight: () => <HelpUntilVerified /> },
  },
  { name: 'CipVerification', place: 'modal', getComponent: () => CipVerificationStackNavigator },
]
