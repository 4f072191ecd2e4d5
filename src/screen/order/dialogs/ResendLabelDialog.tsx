/*
 * Offers to send the return label again to the email shown, or to change that address first.
 * Resending runs as a critical action with its own tracking event and a toast on success; changing
 * the address records an event and moves to the account screen.
 */
import { useTranslation } from 'react-i18next'
import { printReturnLabel } from '@/core/api/endpoints/shipping'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useToast } from '@/core/ui/toast/useToast'
import { Dialog, DialogContent, Spacer, TextButton } from '@/design'
import { api } from '@/schema/api'
import { os_shipping_resend, os_shipping_update_email } from '../orderEvents'
import { useOrder } from '../useOrder'
import { useOrderStatusCriticalAction } from '../useOrderStatusCriticalAction'
import type { OrderDialogProps } from './useClosingDialog'

export function ResendLabelDialog({ visible, onCloseButtonPress }: OrderDialogProps) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { showToast } = useToast()
  const { orderId, order, track } = useOrder()
  const runCriticalAction = useOrderStatusCriticalAction()

  function resend() {
    // The dialog is told to close before the request starts, so the toast or the error alert does
    // not have to compete with it.
    onCloseButtonPress()
    runCriticalAction({
      thunkAction: printReturnLabel(new api.PostShippingLabelPrintRequest({ orderId })),
      trackingThunk: os_shipping_resend,
      errorType: 'alert',
      // The toast is tied to success, so the user is not told that a label was sent when the
      // request failed; `errorType` asks for an alert in that case.
      onSuccess: () => showToast(t('order-status:resend.sent')),
    })
  }

  function changeEmail() {
    track(os_shipping_update_email)
    // Closing comes before the push, so the dialog is not left open over the account screen.
    onCloseButtonPress()
    navigation.push('EditAccount')
  }

  return (
    <Dialog isVisible={visible} onCloseButtonPress={onCloseButtonPress}>
      <Spacer spacing="tiny" />
      <DialogContent
        bodyText={t('order-status:resend.will-resend-label', { email: order?.self.email ?? '' })}
        primaryButton={<TextButton kind="filledPrimary" title={t('order-status:resend.resend')} onPress={resend} />}
        secondaryButton={<TextButton kind="text" title={t('order-status:resend.update-email')} onPress={changeEmail} />}
      />
    </Dialog>
  )
}
