import { useTranslation } from 'react-i18next'
import { Dialog, DialogContent, Illustration, testIDs, ZERO_STATE_TOP_SIZE } from '@/design'
import verifiedArt from '@/design/art/phone-verified.svg'

type Props = { visible: boolean; onCloseVerificationDialog: () => void }

export function VerificationDialog({ visible, onCloseVerificationDialog }: Props) {
  const { t } = useTranslation()
  return (
    <Dialog
      isVisible={visible}
      testID={testIDs.smsVerificationScreen.successDialog.ID}
      onCloseButtonPress={onCloseVerificationDialog}
    >
      <DialogContent
        image={<Illustration source={verifiedArt} size={ZERO_STATE_TOP_SIZE} />}
        title={t('phone-verification:phone-number-verified')}
        bodyText={t('phone-verification:phone-number-verified-body')}
      />
    </Dialog>
  )
}
