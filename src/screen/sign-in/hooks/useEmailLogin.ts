import { useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import * as events from '@/core/account/events/signInEvents'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAbortingDispatch } from '@/core/store/useAbortingDispatch'
import { useAlert } from '@/core/ui/useAlert'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { loginWithEmail } from '../operations/loginOperations'
import { useSignInContext } from '../signInContext'

const { Code } = api.Error
const REFUSAL_THAT_OFFERS_RESET = 3

export function useEmailLogin() {
  const { t } = useTranslation()
  const params = useAppRouteParams('Login')
  const navigation = useAppNavigation()
  // Once the user has left, a late answer must not sign them in over whoever came next.
  const dispatch = useAbortingDispatch()
  const { complete } = useSignInContext()
  const { showAlert } = useAlert()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const [email, setEmail] = useState('')
  const [password, setPassword] = useState('')
  const refusals = useRef(0)

  // Watches the record, not the address: after a renewal the same address comes back and the old password must go.
  useEffect(() => {
    if (params.email === undefined) return
    setEmail(params.email)
    setPassword('')
  }, [params])

  function forgotPassword() {
    dispatch(events.reg_login_forgot_password_tap.trackThunk())
    navigation.navigate('ForgotPassword', { email })
  }

  function showResetPasswordAlert() {
    function accept() {
      navigation.navigate('ForgotPassword', { email })
      dispatch(events.reg_login_reset_password_modal_yes_tap.trackThunk())
    }
    const decline = () => dispatch(events.reg_login_reset_password_modal_no_tap.trackThunk())

    dispatch(events.reg_login_reset_password_modal_view.trackThunk())
    showAlert({
      title: t('common:error'),
      message: t('sign-in:reset-password-dialog-message'),
      actionButtons: [{ text: t('common:yes'), onPress: accept }],
      dismissButton: { text: t('common:no'), onPress: decline },
    })
  }

  const onWrongPassword: ErrorHandler = (errorResult) => {
    refusals.current += 1
    if (refusals.current === REFUSAL_THAT_OFFERS_RESET) return showResetPasswordAlert()
    dispatch(events.reg_login_email_pass_not_valid_modal_view.trackThunk())
    const onDismiss = () => dispatch(events.reg_login_email_pass_not_valid_modal_ok_tap.trackThunk())
    showDialogOnError({ onDismiss })(errorResult)
  }

  const onError: ErrorHandler = (errorResult) => {
    if (!navigation.isFocused()) return
    const error = errorResult.apiError?.error
    if (!error) return showAlert({ title: t('common:error'), message: errorResult.friendlyErrorMessage })

    const { code, message } = error
    const passwordResetToken = error.loginFailure?.passwordResetToken
    if (code === Code.EMAIL_LOGIN_FAILED) return onWrongPassword(errorResult)
    if (code === Code.MFA_SMS_CONSENT_REQUIRED)
      return navigation.navigate('SmsMFAConsent', { email, password, message })
    if (code === Code.MFA_REQUIRED) return navigation.navigate('SmsMFAVerify', { email, password, message })
    if (code === Code.PASSWORD_UPDATE_REQUIRED && passwordResetToken) {
      return navigation.navigate('WeakPasswordWarning', { email, passwordResetToken })
    }
    showDialogOnError()(errorResult)
  }

  const submit = () =>
    run(async () => {
      dispatch(events.reg_login_email_login_tap.trackThunk())
      const result = await dispatch(loginWithEmail({ email, password }), onError)
      if (loginWithEmail.fulfilled.match(result)) complete()
    })

  return { email, setEmail, password, setPassword, isBusy, submit, forgotPassword }
}
