import { useState } from 'react'
import { reg_signup_sms_code_view } from '@/core/account/events/signUpEvents'
import { SmsCodeInputForm } from '@/core/account/SmsCodeInputForm'
import { useCodeDelivery } from '@/core/account/useCodeDelivery'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { callPhone, sendSms } from '@/core/api/endpoints/sms'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { openRoute } from '@/core/navigation/openRoute'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { useBusyAction } from '@/util/useBusyAction'
import { verifyCode } from '../operations/signUpOperations'
import { SignUpStep } from '../SignUpStep'
import { SIGN_UP_SMS_VERIFICATION_STEP } from '../signUpSteps'

export function SmsVerificationScreen() {
  const { id, phoneNumber } = useAppRouteParams('SmsVerification')
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const { resendCode, callMe } = useCodeDelivery({ sendSms, callPhone }, id)
  const check = useBusyAction()
  const delivery = useBusyAction()
  const [code, setCode] = useState('')
  const [errorCodeInput, setErrorCodeInput] = useState<string>()
  useViewEvent(reg_signup_sms_code_view)

  const onError: ErrorHandler = (errorResult) =>
    errorResult.apiError?.error ? setErrorCodeInput(errorResult.friendlyErrorMessage) : showDialogOnError()(errorResult)

  async function submit() {
    const result = await dispatch(verifyCode({ id, code }), onError)
    // Also when the user has closed the sign-up meanwhile: the account is made, and the consent is all that is left.
    if (verifyCode.fulfilled.match(result)) openRoute('SignIn', { screen: 'SignUpTermsConsent' })
  }

  return (
    <SignUpStep step={SIGN_UP_SMS_VERIFICATION_STEP} isBusy={check.isBusy}>
      <SmsCodeInputForm
        phoneNumber={phoneNumber}
        smsCode={code}
        errorCodeInput={errorCodeInput}
        setSmsCode={setCode}
        setErrorCodeInput={setErrorCodeInput}
        resendCode={() => delivery.run(resendCode)}
        callMe={() => delivery.run(callMe)}
        nextButtonOnPress={() => check.run(submit)}
      />
    </SignUpStep>
  )
}
