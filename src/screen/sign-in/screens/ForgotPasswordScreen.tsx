import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { EmailInput } from '@/core/account/EmailInput'
import { reg_login_forgot_password_view } from '@/core/account/events/signInEvents'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { resetPassword } from '@/core/api/endpoints/password'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useEmailValidate } from '@/core/format/contactHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { useToast } from '@/core/ui/toast/useToast'
import { spacings, Text, TextButton } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { getRecaptcha } from '../operations/getRecaptcha'

export function ForgotPasswordScreen() {
  const { t } = useTranslation()
  const params = useAppRouteParams('ForgotPassword')
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const showToastOnError = useShowToastOnError()
  const { isBusy, run } = useBusyAction()
  const [email, setEmail] = useState('')
  const isValid = !useEmailValidate().validate(email)
  useViewEvent(reg_login_forgot_password_view)

  useEffect(() => {
    if (params.email !== undefined) setEmail(params.email)
  }, [params])

  async function send() {
    const recaptchaToken = (await getRecaptcha('password_reset')) ?? ''
    const result = await dispatch(
      resetPassword({ data: new api.PasswordResetRequest({ email, recaptchaToken }) }),
      showToastOnError(),
    )
    if (!resetPassword.fulfilled.match(result)) return
    showToast(result.payload.message)
    if (navigation.isFocused()) navigation.goBack()
  }

  return (
    <FormScreen isBusy={isBusy}>
      <View style={styles.texts}>
        <Text typography="h1" accessibilityRole="header">
          {t('sign-in:forgot-password')}
        </Text>
        <Text typography="p2">{t('sign-in:forgot-password-description')}</Text>
      </View>
      <EmailInput
        value={email}
        placeholder={t('common:email-placeholder')}
        autoFocus
        onChangeText={setEmail}
        onSubmitEditing={() => isValid && run(send)}
      />
      <TextButton kind="filledPrimary" title={t('common:send')} disabled={!isValid} onPress={() => run(send)} />
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  texts: { gap: spacings.tiny },
})
