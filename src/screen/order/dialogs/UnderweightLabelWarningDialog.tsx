import { useTranslation } from 'react-i18next'
import { POUND_MULTIPLIER } from '@/core/delivery/weights'
import { getShippingSizeInfo } from '@/core/item/itemDelivery'
import { useAppSelector } from '@/core/store/hooks'
import { Dialog, DialogContent, Illustration, TaggedText, TextButton } from '@/design'
import parcelTooHeavy from '@/design/art/parcel-too-heavy.svg'
import { useChangeLabel } from '../label/useCreateLabelFlow'
import { os_underweight_label_update } from '../orderEvents'
import { useOrder } from '../useOrder'
import { useOrderStatusCriticalAction } from '../useOrderStatusCriticalAction'
import { markShipped } from './ConfirmShipmentDialog'
import { type ButtonDialogProps, useClosingDialog } from './useClosingDialog'

export function UnderweightLabelWarningDialog({ button, ...props }: ButtonDialogProps) {
  const { suggestedShippingClassIds, availableShippingClassIds } = button
  const { t } = useTranslation()
  const { itemId, orderId, track } = useOrder()
  const { dialogProps, closeThen } = useClosingDialog(props)
  const changeLabel = useChangeLabel()
  const runCriticalAction = useOrderStatusCriticalAction()
  const maxWeight = useAppSelector((state) => getShippingSizeInfo(state.entity.itemDetails[itemId]).maxWeight)
  const body = t('order-status:underweight-label-warning.body', { maxWeightInPounds: maxWeight / POUND_MULTIPLIER })

  function change() {
    track(os_underweight_label_update)
    closeThen(() => changeLabel({ suggestedShippingClassIds, availableShippingClassIds }))()
  }
  const shipAnyway = closeThen(() => runCriticalAction({ thunkAction: markShipped(orderId) }))

  return (
    <Dialog {...dialogProps}>
      <DialogContent
        image={<Illustration source={parcelTooHeavy} size={120} />}
        title={t('order-status:underweight-label-warning.title')}
        bodyText={(textProps) => <TaggedText {...textProps} text={body} looks={{ bold: { typography: 'h5' } }} />}
        primaryButton={
          <TextButton
            kind="filledPrimary"
            title={t('order-status:underweight-label-warning.primary-cta')}
            onPress={change}
          />
        }
        secondaryButton={
          <TextButton
            kind="text"
            title={t('order-status:underweight-label-warning.secondary-cta')}
            onPress={shipAnyway}
          />
        }
      />
    </Dialog>
  )
}
