import { useState } from 'react'
import { reg_signup_phone_view } from '@/core/account/events/signUpEvents'
import { PhoneInputForm } from '@/core/account/PhoneInputForm'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { illegalState, throwError } from '@/util/illegalState'
import { useBusyAction } from '@/util/useBusyAction'
import { registerPhoneNumber } from '../operations/signUpOperations'
import { SignUpStep } from '../SignUpStep'
import { SIGN_UP_PHONE_VERIFICATION_STEP } from '../signUpSteps'

export function PhoneVerificationScreen() {
  const { id } = useAppRouteParams('PhoneVerification') ?? throwError(illegalState('PhoneVerificationScreen.tsx'))
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const [phoneNumber, setPhoneNumber] = useState('')
  useViewEvent(reg_signup_phone_view)

  async function submit() {
    const result = await dispatch(registerPhoneNumber({ id, phoneNumber }), showDialogOnError())
    if (registerPhoneNumber.fulfilled.match(result) && navigation.isFocused()) {
      navigation.navigate('SmsVerification', { id, phoneNumber })
    }
  }

  return (
    <SignUpStep step={SIGN_UP_PHONE_VERIFICATION_STEP} isBusy={isBusy}>
      <PhoneInputForm value={phoneNumber} onChange={setPhoneNumber} nextButtonOnPress={() => run(submit)} />
    </SignUpStep>
  )
}
