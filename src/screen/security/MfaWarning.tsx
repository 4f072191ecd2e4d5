import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { Dialog, DialogContent, TextButton, testIDs } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { toggleMfaOptInStatus } from './mfaOperations'

export function MfaWarning() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()
  const { run } = useBusyAction()
  const [isVisible, setIsVisible] = useState(true)

  const turnOff = () =>
    dispatch(toggleMfaOptInStatus({ type: api.MFAType.MFA_TYPE_SMS, consentPromptShown: false }), showToastOnError())

  function leave() {
    setIsVisible(false)
    if (navigation.isFocused()) navigation.goBack()
  }

  return (
    <Dialog
      isVisible={isVisible}
      showCloseButton={false}
      testID={testIDs.phoneVerificationScreen.mfaWarningDialog.ID}
      onBackdropPress={leave}
      onBackButtonPress={leave}
    >
      <DialogContent
        bodyText={t('phone-verification:2fa-warning')}
        buttonOrientation="horizontal"
        primaryButton={
          <TextButton kind="filledPrimary" title={t('phone-verification:turn-off')} onPress={() => run(turnOff)} />
        }
        secondaryButton={<TextButton kind="text" title={t('common:go-back')} onPress={leave} />}
      />
    </Dialog>
  )
}
