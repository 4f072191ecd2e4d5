import type { StackNavigationOptions } from '@react-navigation/stack'
import type { ScreenEntry } from '@/core/navigation/screens'
import { MaintenanceScreen } from './MaintenanceScreen'
import { NoticeStack } from './NoticeStack'
import { MaintenanceContext, UserAgreementConsentContext, UserSuspendedContext } from './noticeContexts'
import { UserAgreementConsentScreen } from './UserAgreementConsentScreen'
import { UserSuspendedScreen } from './UserSuspendedScreen'

const withoutWayBack: StackNavigationOptions = { headerLeft: () => null, gestureEnabled: false }

const MaintenanceStackNavigator = () => (
  <NoticeStack name="Maintenance" context={MaintenanceContext} screen={MaintenanceScreen} />
)

const UserSuspendedNavigator = () => (
  <NoticeStack name="UserSuspended" context={UserSuspendedContext} screen={UserSuspendedScreen} />
)

const UserAgreementConsentNavigator = () => (
  <NoticeStack
    name="UserAgreementConsent"
    context={UserAgreementConsentContext}
    screen={UserAgreementConsentScreen}
    options={withoutWayBack}
  />
)

export const noticeScreens: ScreenEntry[] = [
  { name: 'Maintenance', place: 'modal', getComponent: () => MaintenanceStackNavigator },
  { name: 'UserSuspended', place: 'modal', getComponent: () => UserSuspendedNavigator },
  {
    name: 'UserAgreementConsent',
    place: 'modal',
    getComponent: () => UserAgreementConsentNavigator,
    options: withoutWayBack,
  },
]
