import type { StackNavigationOptions } from '@react-navigation/stack'
import { useTranslation } from 'react-i18next'
import { mfa_code_entry_close, mfa_sms_consent_screen_close } from '@/core/account/events/mfaEvents'
import { reg_signup_close_tap } from '@/core/account/events/signUpEvents'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { NavigationBackButton } from '@/core/navigation/NavigationBackButton'
import { useAppDispatch } from '@/core/store/hooks'
import { AT_LOGIN } from './hooks/useSecondFactorLogin'
import { useSignInFlow } from './hooks/useSignInFlow'
import { EmailRegisterCombinedScreen } from './screens/EmailRegisterCombinedScreen'
import { ForgotPasswordScreen } from './screens/ForgotPasswordScreen'
import { GenderSelectScreen } from './screens/GenderSelectScreen'
import { InvitationCodeScreen } from './screens/InvitationCodeScreen'
import { InvitationCodeVerificationScreen } from './screens/InvitationCodeVerificationScreen'
import { LoginScreen } from './screens/LoginScreen'
import { PasswordRegisterScreen } from './screens/PasswordRegisterScreen'
import { PasswordUpdatedScreen } from './screens/PasswordUpdatedScreen'
import { PhoneVerificationScreen } from './screens/PhoneVerificationScreen'
import { SignInMFAVerificationScreen } from './screens/SignInMFAVerificationScreen'
import { SignInSmsMFAConsentScreen } from './screens/SignInSmsMFAConsentScreen'
import { SignInTopScreen } from './screens/SignInTopScreen'
import { SignUpConfirmScreen } from './screens/SignUpConfirmScreen'
import { SignUpTermsConsentScreen } from './screens/SignUpTermsConsentScreen'
import { SmsVerificationScreen } from './screens/SmsVerificationScreen'
import { WeakPasswordWarningScreen } from './screens/WeakPasswordWarningScreen'
import { SignInContext } from './signInContext'
import { SIGN_UP_PHONE_VERIFICATION_STEP, SIGN_UP_SMS_VERIFICATION_STEP, SIGN_UP_TOTAL_STEPS } from './signUpSteps'

const { Navigator, Screen } = createStackNavigator()

export function SignInStackNavigator() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const flow = useSignInFlow()

  const numbered = (step: number) => ({ title: t('sign-in:step', { step: step + 1, total: SIGN_UP_TOTAL_STEPS }) })

  function closingFlow(track: () => void): StackNavigationOptions {
    function onPress() {
      track()
      flow.close()
    }
    return { headerLeft: () => <NavigationBackButton canGoBack onPress={onPress} /> }
  }

  return (
    <SignInContext value={flow}>
      <Navigator>
        <Screen
          name="SignInTop"
          component={SignInTopScreen}
          options={closingFlow(() => dispatch(reg_signup_close_tap.trackThunk()))}
        />
        <Screen name="Login" component={LoginScreen} />
        <Screen name="EmailRegisterCombined" component={EmailRegisterCombinedScreen} />
        <Screen name="PasswordRegister" component={PasswordRegisterScreen} />
        <Screen
          name="PhoneVerification"
          component={PhoneVerificationScreen}
          options={numbered(SIGN_UP_PHONE_VERIFICATION_STEP)}
        />
        <Screen
          name="SmsVerification"
          component={SmsVerificationScreen}
          options={numbered(SIGN_UP_SMS_VERIFICATION_STEP)}
        />
        <Screen name="SignUpConfirm" component={SignUpConfirmScreen} />
        <Screen name="GenderSelect" component={GenderSelectScreen} />
        <Screen name="SignUpTermsConsent" component={SignUpTermsConsentScreen} />
        <Screen name="ForgotPassword" component={ForgotPasswordScreen} />
        <Screen name="InvitationCode" component={InvitationCodeScreen} />
        <Screen name="InvitationCodeVerification" component={InvitationCodeVerificationScreen} />
        <Screen
          name="SmsMFAConsent"
          component={SignInSmsMFAConsentScreen}
          options={closingFlow(() => dispatch(mfa_sms_consent_screen_close.trackThunk(AT_LOGIN)))}
        />
        <Screen
          name="SmsMFAVerify"
          component={SignInMFAVerificationScreen}
          options={closingFlow(() => dispatch(mfa_code_entry_close.trackThunk(AT_LOGIN)))}
        />
        <Screen name="WeakPasswordWarning" component={WeakPasswordWarningScreen} />
        <Screen name="PasswordUpdated" component={PasswordUpdatedScreen} />
      </Navigator>
    </SignInContext>
  )
}
