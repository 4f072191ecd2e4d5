import { useTranslation } from 'react-i18next'
import { Dialog, DialogContent, TextButton } from '@/design'
import type { api } from '@/schema/api'
import { useToggleMfa } from './useToggleMfa'

type Props = { isVisible: boolean; mfaType: api.MFAType | undefined; onClose: () => void }

export function TurnOffMfaWarning({ isVisible, mfaType, onClose }: Props) {
  const { t } = useTranslation()
  const toggleMfa = useToggleMfa()

  function disable() {
    if (mfaType !== undefined) toggleMfa(mfaType, false)
    onClose()
  }

  return (
    <Dialog isVisible={isVisible} showCloseButton={false} onBackdropPress={onClose} onBackButtonPress={onClose}>
      <DialogContent
        title={t('account-security:disable-mfa-warning-title')}
        bodyText={t('account-security:disable-mfa-warning-body')}
        buttonOrientation="horizontal"
        primaryButton={<TextButton kind="filledPrimary" title={t('account-security:disable')} onPress={disable} />}
        secondaryButton={<TextButton kind="text" title={t('common:cancel')} onPress={() => onClose()} />}
      />
    </Dialog>
  )
}
