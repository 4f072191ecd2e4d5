import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { LoadingStateOverlay, Text, TextButton, useHorizontalPadding } from '@/design'
import { useCancelTransaction } from '@/screen/order/cancellation/useCancelTransaction'
import { LocalStep } from '../LocalStep'
import { NOT_AVAILABLE_REASON_ID } from '../localOperations'
import { useLocalDeliveryContext } from './localDeliveryContext'
import { localDeliveryDetailsSlice } from './localDeliveryDetailsSlice'

export function LocalDeliveryDetailsSellerCancelOrderScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const padding = useHorizontalPadding()
  const cancelTransaction = useCancelTransaction()
  const { args, complete } = useLocalDeliveryContext()
  const [isBusy, setIsBusy] = useState(false)
  if (args.mode !== 'seller') return null

  const cancel = () =>
    cancelTransaction({
      cancelReasonId: NOT_AVAILABLE_REASON_ID,
      orderId: args.orderId,
      isSeller: true,
      onLoading: () => setIsBusy(true),
      onComplete() {
        setIsBusy(false)
        complete()
      },
      onSuccess: () => dispatch(localDeliveryDetailsSlice.actions.reset({ itemId: args.itemId })),
    })

  const footer = (
    <>
      <TextButton kind="filledPrimary" title={t('local-delivery:timeframe-details.cancel-order')} onPress={cancel} />
      <TextButton
        kind="text"
        title={t('local-delivery:timeframe-details.never-mind')}
        onPress={() => navigation.isFocused() && navigation.pop()}
      />
    </>
  )
  return (
    <LocalStep title={t('local-delivery:timeframe-details.are-you-sure')} footer={footer}>
      <Text typography="p2" style={padding}>
        {t('local-delivery:timeframe-details.cancellation-prompt')}
      </Text>
      {isBusy && <LoadingStateOverlay kind={{ name: 'standard', fullscreen: true }} />}
    </LocalStep>
  )
}
