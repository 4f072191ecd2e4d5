import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { TextButton } from '@/design'
import { api } from '@/schema/api'
import { mfa_code_entry_learn_more_tap } from './events/mfaEvents'
import { SmsCodeInputForm } from './SmsCodeInputForm'
import { isMaskedPhoneNumber } from './validation'

type Props = {
  /** The masked destination of the code. */
  message: string
  mfaActionType: api.TrackRequest.MfaActionType
  alternativeMfaOptions: { call: boolean }
  resendType: api.MfaResendRequest.Type
  submit: (code: string, onError: ErrorHandler) => void
  onResendPress: (type: api.MfaResendRequest.Type) => void
}

/** The ways to get another code, by where the first one went. */
export function resendOptionsFor(message: string) {
  const call = isMaskedPhoneNumber(message)
  return { alternativeMfaOptions: { call }, resendType: api.MfaResendRequest.Type[call ? 'SMS' : 'EMAIL'] }
}

export function MFAVerificationForm(props: Props) {
  const { message, mfaActionType, alternativeMfaOptions, resendType, submit, onResendPress } = props
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { openPath } = useHelpCenter()
  const [code, setCode] = useState('')
  const [refusal, setRefusal] = useState<string>()
  const { showToast } = useToast()

  const onError: ErrorHandler = ({ apiError, friendlyErrorMessage }) =>
    apiError?.error ? setRefusal(friendlyErrorMessage) : showToast(friendlyErrorMessage)

  function learnMore() {
    dispatch(mfa_code_entry_learn_more_tap.trackThunk({ mfaAction: mfaActionType }))
    openPath(HelpCenterUrlPaths.ARTICLE.ACCOUNT_SECURITY)
  }

  return (
    <SmsCodeInputForm
      phoneNumber={message}
      smsCode={code}
      errorCodeInput={refusal}
      setSmsCode={setCode}
      setErrorCodeInput={setRefusal}
      resendCode={() => onResendPress(resendType)}
      callMe={alternativeMfaOptions.call ? () => onResendPress(api.MfaResendRequest.Type.VOICE) : undefined}
      nextButtonOnPress={() => submit(code, onError)}
    >
      <TextButton kind="text" omitPadding title={t('common:learn-more')} onPress={learnMore} />
    </SmsCodeInputForm>
  )
}
