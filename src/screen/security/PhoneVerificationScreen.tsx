import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { PhoneInputForm } from '@/core/account/PhoneInputForm'
import { doNothing } from '@/core/api/errorHandlers'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { LoadingStateOverlay, useDialog } from '@/design'
import { useBusyAction } from '@/util/useBusyAction'
import { MfaWarning } from './MfaWarning'
import { getMfaOptInStatus } from './mfaOperations'
import { selectIsSmsMfaOn } from './mfaSlice'
import { phone_verification_tap_next } from './phoneEvents'
import { registerPhoneNumber, startVerification } from './phoneOperations'

export function PhoneVerificationScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { showDialog } = useDialog()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const isSmsMfaOn = useAppSelector(selectIsSmsMfaOn)
  const [phoneNumber, setPhoneNumber] = useState('')

  useEffectWithAutoCleanup(({ dispatchWAC }) => void dispatchWAC(getMfaOptInStatus(), doNothing))

  async function submit() {
    dispatch(phone_verification_tap_next.trackThunk())
    const started = await dispatch(startVerification(), showDialogOnError())
    if (!startVerification.fulfilled.match(started)) return
    const id = started.payload.smsVerification?.id
    if (id === undefined) {
      return showDialog({ bodyText: t('common:unknown-error'), primaryButtonProps: { title: t('common:ok') } })
    }
    const registered = await dispatch(registerPhoneNumber({ id, phoneNumber }), showDialogOnError())
    if (registerPhoneNumber.fulfilled.match(registered) && navigation.isFocused()) {
      navigation.navigate('SmsVerification', { id, phoneNumber })
    }
  }

  return (
    <>
      <PhoneInputForm
        value={phoneNumber}
        autoFocus={!isSmsMfaOn}
        onChange={setPhoneNumber}
        nextButtonOnPress={() => run(submit)}
      />
      {isBusy && <LoadingStateOverlay />}
      {isSmsMfaOn && <MfaWarning />}
    </>
  )
}
