import { StackActions } from '@react-navigation/native'
import { useCallback, useEffect, useState } from 'react'
import { SmsCodeInputForm } from '@/core/account/SmsCodeInputForm'
import { useCodeDelivery } from '@/core/account/useCodeDelivery'
import type { TrackEvent } from '@/core/analytics/createTrackEvent'
import { callPhone, sendSms } from '@/core/api/endpoints/user'
import type { ErrorHandler } from '@/core/api/errorResult'
import { logOnError } from '@/core/api/logOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import { LoadingStateOverlay } from '@/design'
import { useBusyAction } from '@/util/useBusyAction'
import * as events from './phoneEvents'
import { verifyCode } from './phoneOperations'
import { VerificationDialog } from './VerificationDialog'

/** The screens of a verification: the number's and this one. */
const STEPS = 2
const SUCCESS_SHOWN_MS = 3000

export function SmsVerificationScreen() {
  const { key, params } = useAppRoute('SmsVerification')
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { showAlert } = useAlert()
  const { resendCode, callMe } = useCodeDelivery({ sendSms, callPhone }, params.id)
  const { isBusy, run } = useBusyAction()
  const [code, setCode] = useState('')
  const [errorCodeInput, setErrorCodeInput] = useState<string>()
  const [isVerified, setIsVerified] = useState(false)

  const leave = useCallback(() => {
    setIsVerified(false)
    // Counted from this screen, so that one opened above it stays.
    navigation.dispatch({ ...StackActions.pop(STEPS), source: key, target: navigation.getState().key })
  }, [navigation, key])

  useEffect(() => {
    if (!isVerified) return
    const timer = setTimeout(leave, SUCCESS_SHOWN_MS)
    return () => clearTimeout(timer)
  }, [isVerified, leave])

  const onError: ErrorHandler = (errorResult) => {
    logOnError(errorResult)
    const message = errorResult.friendlyErrorMessage
    if (errorResult.apiError?.error) setErrorCodeInput(message)
    showAlert({ message })
  }

  async function submit() {
    const result = await dispatch(verifyCode({ id: params.id, code }), onError)
    if (!verifyCode.fulfilled.match(result)) return
    dispatch(events.sms_verification_comp.trackThunk())
    setIsVerified(true)
  }

  const tracked = (tap: TrackEvent, action: () => Promise<void>) => () =>
    run(() => {
      dispatch(tap.trackThunk())
      return action()
    })

  return (
    <>
      <SmsCodeInputForm
        phoneNumber={params.phoneNumber}
        smsCode={code}
        errorCodeInput={errorCodeInput}
        setSmsCode={setCode}
        setErrorCodeInput={setErrorCodeInput}
        resendCode={tracked(events.sms_verification_tap_resend, resendCode)}
        callMe={tracked(events.sms_verification_tap_call, callMe)}
        nextButtonOnPress={tracked(events.sms_verification_tap_next, submit)}
      />
      <VerificationDialog visible={isVerified} onCloseVerificationDialog={leave} />
      {isBusy && <LoadingStateOverlay />}
    </>
  )
}
