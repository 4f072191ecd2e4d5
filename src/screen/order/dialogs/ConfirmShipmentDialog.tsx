/*
 * Asks the seller to confirm that the parcel is on its way and then marks the order as shipped.
 * The content is separate from its `Dialog` so that the tracking dialog can show the same question
 * inside its own and supply a different action.
 */
import { useTranslation } from 'react-i18next'
import { postShippedTransaction } from '@/core/api/endpoints/transaction'
import { Dialog, DialogContent, Illustration, TextButton } from '@/design'
import parcelOnItsWay from '@/design/art/parcel-on-its-way.svg'
import { api } from '@/schema/api'
import { useOrder } from '../useOrder'
import { useOrderStatusCriticalAction } from '../useOrderStatusCriticalAction'
import type { OrderDialogProps } from './useClosingDialog'

/**
 * Builds the request without dispatching it, so callers can run it alone or list it with other
 * thunks in one critical action.
 */
export const markShipped = (orderId: string) =>
  postShippedTransaction(new api.PostTransactionShippedRequest({ orderId }))

export function ConfirmShipmentDialog({ visible, onCloseButtonPress }: OrderDialogProps) {
  return (
    <Dialog isVisible={visible} onCloseButtonPress={onCloseButtonPress}>
      <ConfirmShipmentDialogContent onCloseButtonPress={onCloseButtonPress} />
    </Dialog>
  )
}

/**
 * When `confirmShipment` is given it replaces the default action entirely, so that callback has to
 * mark the order as shipped itself.
 */
type ContentProps = { onCloseButtonPress: () => void; confirmShipment?: () => void }

export function ConfirmShipmentDialogContent({ onCloseButtonPress, confirmShipment }: ContentProps) {
  const { t } = useTranslation()
  const { orderId } = useOrder()
  const runCriticalAction = useOrderStatusCriticalAction()

  function confirm() {
    // Closing is requested before the action starts, so the result is not waited for with the
    // question still open.
    onCloseButtonPress()
    if (confirmShipment) confirmShipment()
    else runCriticalAction({ thunkAction: markShipped(orderId), errorType: 'alert' })
  }

  return (
    <DialogContent
      image={<Illustration source={parcelOnItsWay} size={120} />}
      title={t('order-status:confirm-shipment.title')}
      bodyText={t('order-status:confirm-shipment.body')}
      footerText={t('order-status:confirm-shipment.footer')}
      primaryButton={<TextButton kind="filledPrimary" title={t('common:confirm')} onPress={confirm} />}
      secondaryButton={<TextButton kind="text" title={t('common:go-back')} onPress={onCloseButtonPress} />}
    />
  )
}
