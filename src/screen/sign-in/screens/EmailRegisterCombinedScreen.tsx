import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { EmailInput } from '@/core/account/EmailInput'
import { NewPasswordInput } from '@/core/account/NewPasswordInput'
import { useUsernameValidate } from '@/core/account/validation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { FormScreen } from '@/core/ui/FormScreen'
import { LabeledTextInput, spacings, Text, TextButton, type TextInputHandle, TitledDivider } from '@/design'
import { AlreadyHaveAccount } from '../AlreadyHaveAccount'
import { useEmailRegistration } from '../hooks/useEmailRegistration'
import { InvitationCodeRow } from '../InvitationCodeRow'
import { SignUpStep } from '../SignUpStep'
import { SIGN_UP_EMAIL_REGISTRATION_STEP } from '../signUpSteps'

export function EmailRegisterCombinedScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { email, setEmail, name, setName, password, setPassword, isComplete, isBusy, submit } = useEmailRegistration()
  const nameError = useUsernameValidate().validate(name)
  const nameInput = useRef<TextInputHandle>(null)
  const passwordInput = useRef<TextInputHandle>(null)

  return (
    <SignUpStep step={SIGN_UP_EMAIL_REGISTRATION_STEP} isBusy={isBusy}>
      <FormScreen>
        <Text typography="p2" style={styles.invitation}>
          {t('sign-in:sign-up-to-continue')}
        </Text>
        <EmailInput
          value={email}
          placeholder={t('common:email-placeholder')}
          nextInput={nameInput}
          onChangeText={setEmail}
        />
        <LabeledTextInput
          ref={nameInput}
          title={t('sign-in:display-name')}
          placeholder={t('sign-in:display-name-placeholder')}
          value={name}
          errorMessage={nameError}
          textContentType="nickname"
          autoCorrect={false}
          nextInput={passwordInput}
          onChangeText={setName}
        />
        <NewPasswordInput
          ref={passwordInput}
          title={t('common:password')}
          value={password}
          email={email}
          username={name}
          onChangeText={setPassword}
          onSubmitEditing={submit}
        />
        <InvitationCodeRow onPress={() => navigation.navigate('InvitationCodeVerification')} />
        <TextButton kind="filledPrimary" title={t('common:next')} disabled={!isComplete} onPress={submit} />
        <TitledDivider title={t('sign-in:or')} color="mediumGray" style={styles.or} />
        <AlreadyHaveAccount onLoginPress={() => navigation.navigate('Login', {})} />
      </FormScreen>
    </SignUpStep>
  )
}

const styles = StyleSheet.create({
  invitation: { textAlign: 'center', marginBottom: spacings.tiny },
  or: { marginVertical: spacings.tiny },
})
