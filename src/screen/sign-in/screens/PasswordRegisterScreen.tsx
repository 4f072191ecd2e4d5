import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { NewPasswordInput } from '@/core/account/NewPasswordInput'
import { usePasswordValidate } from '@/core/account/validation'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { resetUpdatePassword } from '@/core/api/endpoints/password'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { TextButton } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import * as events from '../weakPasswordEvents'

export function PasswordRegisterScreen() {
  const { t } = useTranslation()
  const { email, passwordResetToken: token } = useAppRouteParams('PasswordRegister')
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const [password, setPassword] = useState('')
  const isValid = !usePasswordValidate().validate(password)
  useViewEvent(events.weak_password_update_enter_new_password_view)

  async function renew() {
    dispatch(events.weak_password_update_enter_new_password_updated_tap.trackThunk())
    const data = new api.PasswordResetUpdateRequest({ token, password, passwordConfirmation: password })
    const result = await dispatch(resetUpdatePassword({ data }), showDialogOnError())
    if (resetUpdatePassword.fulfilled.match(result) && navigation.isFocused()) {
      navigation.navigate('PasswordUpdated', { email })
    }
  }

  const submit = () => isValid && run(renew)

  return (
    <FormScreen
      isBusy={isBusy}
      footer={
        <TextButton
          kind="filledPrimary"
          title={t('common:update')}
          disabled={!isValid}
          horizontalPadding="medium"
          style={styles.atEnd}
          onPress={submit}
        />
      }
    >
      <NewPasswordInput
        title={t('sign-in:new-password')}
        value={password}
        email={email}
        autoFocus
        onChangeText={setPassword}
        onSubmitEditing={submit}
      />
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  atEnd: { alignSelf: 'flex-end' },
})
