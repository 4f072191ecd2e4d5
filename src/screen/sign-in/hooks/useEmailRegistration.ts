import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import * as events from '@/core/account/events/signUpEvents'
import { validatePassword, validateUsername } from '@/core/account/validation'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { validateEmail } from '@/core/format/contact'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAskToDiscard } from '@/core/navigation/useAskToDiscard'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import { useDialog } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { startVerification } from '../operations/signUpOperations'

export function useEmailRegistration() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { showAlert } = useAlert()
  const { showDialog } = useDialog()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const [email, setEmail] = useState('')
  const [name, setName] = useState('')
  const [password, setPassword] = useState('')
  const isRegistered = useAppSelector(selectCurrentUserID) !== undefined
  useAskToDiscard(!isRegistered && `${email}${name}${password}` !== '', isBusy)
  const isComplete = !validateEmail(email) && !validateUsername(name) && !validatePassword(password)

  function offerLogin() {
    function accept() {
      dispatch(events.reg_signup_email_dupe_account_exists_modal_login_tap.trackThunk())
      navigation.navigate('Login', { email })
    }
    const decline = () => dispatch(events.reg_signup_email_dupe_account_exists_modal_close_tap.trackThunk())

    dispatch(events.reg_signup_email_dupe_account_exists_modal_view.trackThunk())
    showAlert({
      title: t('sign-in:login-to-continue'),
      message: t('sign-in:duplicated-email'),
      actionButtons: [{ text: t('common:login'), onPress: accept }],
      dismissButton: { text: t('common:close'), onPress: decline },
    })
  }

  const onError: ErrorHandler = (errorResult) => {
    if (!navigation.isFocused()) return
    if (errorResult.apiError?.error?.code === api.Error.Code.DUPLICATED_EMAIL) offerLogin()
    else showDialogOnError()(errorResult)
  }

  async function verifySignUpCredentials() {
    const result = await dispatch(startVerification({ name, emailAddress: email, password }), onError)
    if (!startVerification.fulfilled.match(result) || !navigation.isFocused()) return
    const { smsVerification } = result.payload
    if (smsVerification) navigation.navigate('PhoneVerification', { id: smsVerification.id })
    else showDialog({ bodyText: t('common:unknown-error'), primaryButtonProps: { title: t('common:ok') } })
  }

  const submit = () => isComplete && run(verifySignUpCredentials)

  return { email, setEmail, name, setName, password, setPassword, isComplete, isBusy, submit }
}
