import type { StackNavigationOptions } from '@react-navigation/stack'
import { useMemo } from 'react'
import { mfa_code_entry_close, mfa_sms_consent_screen_close } from '@/core/account/events/mfaEvents'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { NavigationBackButton } from '@/core/navigation/NavigationBackButton'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useHardwareBack } from '@/core/navigation/useHardwareBack'
import { useModalStack } from '@/core/navigation/useModalStack'
import { useAppDispatch } from '@/core/store/hooks'
import { KeyActionsMFAVerificationScreen } from './KeyActionsMFAVerificationScreen'
import { KeyActionsSmsMFAConsentScreen } from './KeyActionsSmsMFAConsentScreen'
import { MFAVerificationContext } from './mfaVerificationContext'

const { Navigator, Screen } = createStackNavigator()

export function MFAVerificationStackNavigator() {
  const params = useAppRouteParams('MFAVerification')
  const dispatch = useAppDispatch()
  const { close } = useModalStack()
  useHardwareBack(close)

  const context = useMemo(() => {
    const { onComplete, ...args } = params
    return {
      args,
      onComplete() {
        close()
        runAfterNavigation(onComplete)
      },
    }
  }, [params, close])

  function closingWith(event: typeof mfa_code_entry_close): StackNavigationOptions {
    function onPress() {
      dispatch(event.trackThunk({ mfaAction: params.mfaActionType }))
      close()
    }
    return { gestureEnabled: false, headerLeft: () => <NavigationBackButton canGoBack onPress={onPress} /> }
  }

  return (
    <MFAVerificationContext value={context}>
      <Navigator>
        <Screen
          name="KeyActionsMFAVerificationScreen"
          component={KeyActionsMFAVerificationScreen}
          options={closingWith(mfa_code_entry_close)}
        />
        <Screen
          name="KeyActionsSmsMFAConsentScreen"
          component={KeyActionsSmsMFAConsentScreen}
          options={closingWith(mfa_sms_consent_screen_close)}
        />
      </Navigator>
    </MFAVerificationContext>
  )
}
