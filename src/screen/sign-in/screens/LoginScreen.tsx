import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { EmailInput } from '@/core/account/EmailInput'
import { reg_login_view } from '@/core/account/events/signInEvents'
import { usePasswordValidate } from '@/core/account/validation'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { useEmailValidate } from '@/core/format/contactHooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { Link, PasswordInput, spacings, TextButton, type TextInputHandle, TitledDivider, testIDs } from '@/design'
import { useEmailLogin } from '../hooks/useEmailLogin'
import { ThirdPartySignInProviders } from '../social/ThirdPartySignInProviders'

const ids = testIDs.loginScreen

export function LoginScreen() {
  const { t } = useTranslation()
  const { email, setEmail, password, setPassword, isBusy, submit, forgotPassword } = useEmailLogin()
  const emailError = useEmailValidate().validate(email)
  const passwordError = usePasswordValidate().validate(password)
  const passwordInput = useRef<TextInputHandle>(null)
  const [isAskingProvider, setIsAskingProvider] = useState(false)
  useViewEvent(reg_login_view)

  return (
    <FormScreen isBusy={isBusy || isAskingProvider} contentStyle={styles.form}>
      <EmailInput
        value={email}
        autoComplete="username"
        importantForAutofill="yes"
        nextInput={passwordInput}
        testID={ids.emailField.ID}
        onChangeText={setEmail}
      />
      <PasswordInput
        ref={passwordInput}
        title={t('common:password')}
        value={password}
        errorMessage={passwordError}
        textContentType="password"
        autoComplete="current-password"
        importantForAutofill="yes"
        returnKeyType="go"
        testID={ids.passwordField.ID}
        onChangeText={setPassword}
        onSubmitEditing={submit}
      />
      <TextButton
        kind="filledPrimary"
        title={t('common:login')}
        disabled={Boolean(emailError || passwordError)}
        testID={ids.loginButton.ID}
        onPress={submit}
      />
      <Link typography="p3" style={styles.forgotten} onPress={forgotPassword}>
        {t('sign-in:forgot-password')}
      </Link>
      <TitledDivider title={t('sign-in:or')} color="mediumGray" />
      <ThirdPartySignInProviders tapSource="login" setIsLoading={setIsAskingProvider} />
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  form: { paddingTop: spacings.standard },
  forgotten: {
    alignSelf: 'center',
    textAlign: 'center',
    padding: spacings.xxSmall,
    marginVertical: -spacings.xxSmall,
  },
})
