import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ConnectToVenmoButton } from '@/core/payment/connect/ConnectButtons'
import { useConnectToVenmo } from '@/core/payment/connect/connectHooks'
import { InstallVenmoDialog } from '@/core/payment/connect/InstallVenmoDialog'
import { useAppSelector } from '@/core/store/hooks'
import { Dialog, DialogContent, LoadingStateOverlay, useDialog } from '@/design'
import { useBusyAction } from '@/util/useBusyAction'

type Props = { isVisible: boolean; onClose: () => void }

/** A reconnected account only closes it: the buyer then presses the checkout's button again. */
export function CheckoutVenmoTokenExpiredDialog({ isVisible, onClose }: Props) {
  const { t } = useTranslation()
  const { showDialog } = useDialog()
  const { run } = useBusyAction()
  const connectToVenmo = useConnectToVenmo()
  const isLoading = useAppSelector((state) => state.payment.isLoading)
  const [needsApp, setNeedsApp] = useState(false)

  function onError() {
    onClose()
    showDialog({
      bodyText: t('checkout:venmo-token-expired-dialog.failed'),
      primaryButtonProps: { title: t('common:ok') },
    })
  }
  const connect = () =>
    run(() => connectToVenmo({ showInstallVenmoDialog: () => setNeedsApp(true), onSuccess: onClose, onError }))

  return (
    <Dialog isVisible={isVisible} onCloseButtonPress={onClose}>
      <DialogContent
        title={t('checkout:venmo-token-expired-dialog.title')}
        bodyText={t('checkout:venmo-token-expired-dialog.body')}
        primaryButton={<ConnectToVenmoButton onPress={connect} />}
      />
      <InstallVenmoDialog isVisible={needsApp} onDismiss={() => setNeedsApp(false)} />
      {isLoading && <LoadingStateOverlay />}
    </Dialog>
  )
}
