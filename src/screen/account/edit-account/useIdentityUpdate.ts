/*
 * Holds the state of the email and password form and takes a save through its steps. submit checks
 * the fields, then has the user turn off email codes if they are on; start asks whether MFA is
 * required, and update sends the change at once or after the verification screen completes. The
 * later steps are started by a dialog button or by another screen, when the first busy action is
 * already over, so each is wrapped in run again. Local faults block submitting; refusals from the
 * server are only displayed.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { validatePassword } from '@/core/account/validation'
import { hasChangedMeanwhile } from '@/core/api/apiError'
import { mfaAssess } from '@/core/api/endpoints/mfa'
import { getUserSelf, updateUserIdentity } from '@/core/api/endpoints/user'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { validateEmail } from '@/core/format/contact'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { useDialog } from '@/design'
import { api } from '@/schema/api'
import { useOfferPhoneOnError } from '@/screen/security/key-action/useOfferPhoneOnError'
import { toggleMfaOptInStatus } from '@/screen/security/mfaOperations'
import { selectIsMfaOn } from '@/screen/security/mfaSlice'
import { useBusyAction } from '@/util/useBusyAction'
import * as events from '../accountEvents'
import { changeOf, type IdentityForm } from './identityChange'

type Messages = Partial<Record<keyof IdentityForm, string>>

/**
 * Has no email key on purpose: spreading it over held state clears the passwords and keeps a typed
 * address, while setting it as the whole state drops that address too.
 */
const NO_PASSWORDS = { currentPassword: '', password: '', confirmation: '' }
const action = api.MFAAction.MFA_ACTION_UPDATE_EMAIL_OR_PASSWORD

export function useIdentityUpdate(presentEmail: string) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { showDialog } = useDialog()
  const { showToast } = useToast()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const hasEmailCodes = useAppSelector((state) => selectIsMfaOn(state, api.MFAType.MFA_TYPE_EMAIL))
  // The address follows what is saved until somebody types into it.
  const [typed, setTyped] = useState<Omit<IdentityForm, 'email'> & { email?: string }>(NO_PASSWORDS)
  // `??` falls back for undefined only, so an address the user has emptied stays empty and does
  // not jump back to the saved one.
  const form = { ...typed, email: typed.email ?? presentEmail }
  const [refusals, setRefusals] = useState<Messages>({})
  const onAssessError = useOfferPhoneOnError({
    title: t('edit-account:register-phone-number-title'),
    accept: t('edit-account:register-phone-number-button'),
    decline: t('edit-account:back'),
  })

  // An empty new password is valid, as it means no change; the confirmation must then be empty as
  // well. Once something is typed, both password checks apply.
  const faults: Messages = {
    email: validateEmail(form.email),
    password: form.password === '' ? undefined : validatePassword(form.password),
    confirmation: form.confirmation === form.password ? undefined : t('edit-account:passwords-differ'),
  }
  const submitGuard = Object.values(faults).find(Boolean)
  const change = changeOf(form, presentEmail)

  // The dialog appears for each error, and two known ones also mark the field concerned. Each
  // setRefusals call replaces the whole object, so messages from an earlier attempt vanish.
  const onUpdateError: ErrorHandler = (errorResult) => {
    showDialogOnError()(errorResult)
    const error = errorResult.apiError?.error
    if (error?.code === api.Error.Code.DUPLICATED_EMAIL) setRefusals({ email: error.message })
    if (error?.exception === 'PasswordNotMatchException') setRefusals({ currentPassword: error.message })
  }

  // Works on the form and change of the render in which submit was pressed, even when it runs
  // after MFA, so the request and the tracked events describe the same values.
  async function update() {
    const { email, password, currentPassword } = form
    const request = new api.UpdateIdentityRequest({ email, password, currentPassword })
    const result = await dispatch(updateUserIdentity({ request, savedEmail: presentEmail }), onUpdateError)
    // Reloads the user when the failure shows that the record changed in the meantime, so that a
    // further attempt starts from the current data.
    if (hasChangedMeanwhile(result)) await dispatch(getUserSelf())
    if (!updateUserIdentity.fulfilled.match(result)) return
    dispatch(events.edit_account_comp.trackThunk())
    if (change.isPasswordChanged) dispatch(events.edit_account_pw.trackThunk())
    if (change.isEmailChanged) dispatch(events.edit_account_email.trackThunk())
    showToast(result.payload.message)
    // Passwords are cleared at once, but the typed email stays until the reload succeeds. Dropping
    // it earlier would show the old address again, since the field would fall back to a
    // presentEmail not yet updated.
    setTyped((held) => ({ ...held, ...NO_PASSWORDS }))
    if (getUserSelf.fulfilled.match(await dispatch(getUserSelf()))) setTyped(NO_PASSWORDS)
  }

  async function start() {
    const result = await dispatch(mfaAssess(new api.MFAAssessRequest({ action })), onAssessError)
    // Goes no further once the user has left the screen, which would otherwise be interrupted by
    // the verification screen or followed by an unexpected save.
    if (!mfaAssess.fulfilled.match(result) || !navigation.isFocused()) return
    if (!result.payload.isMfaRequired) return update()
    navigation.navigate('MFAVerification', {
      screen: 'KeyActionsSmsMFAConsentScreen',
      action,
      message: result.payload.maskedMfaCodeDestination,
      mfaActionType: change.mfaActionType,
      onComplete: () => run(update),
    })
  }

  // Continues with the save only if the codes were really turned off; a failure is shown in a
  // dialog and leaves the form as it is.
  async function turnOffEmailCodesAndStart() {
    const turnOff = toggleMfaOptInStatus({ type: api.MFAType.MFA_TYPE_EMAIL, consentPromptShown: false })
    if (toggleMfaOptInStatus.fulfilled.match(await dispatch(turnOff, showDialogOnError()))) await start()
  }

  // The guard is repeated here because the keyboard's submit key on the last field calls this
  // without passing the disabled button.
  function submit() {
    if (submitGuard) return
    run(async () => {
      dispatch(events.edit_account_tap_save_changes.trackThunk())
      if (!hasEmailCodes) return start()
      showDialog({
        title: t('edit-account:mfa-required-step-title'),
        bodyText: t('edit-account:mfa-required-step-body'),
        primaryButtonProps: { title: t('edit-account:mfa-turn-off'), onPress: () => run(turnOffEmailCodesAndStart) },
        secondaryButtonProps: { title: t('edit-account:mfa-cancel') },
        dialogProps: { showCloseButton: false },
      })
    })
  }

  // A local fault takes precedence over a server refusal for the same field. Typing clears that
  // field's refusal, which concerned the old value, and the functional updates keep changes to
  // other fields intact.
  const fieldProps = (name: keyof IdentityForm) => ({
    value: form[name],
    errorMessage: faults[name] ?? refusals[name],
    onChangeText(text: string) {
      setTyped((held) => ({ ...held, [name]: text }))
      setRefusals((held) => ({ ...held, [name]: undefined }))
    },
  })

  return { email: form.email, fieldProps, canSubmit: !submitGuard, isBusy, submit }
}
