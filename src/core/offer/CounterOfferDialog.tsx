import { useContext } from 'react'
import { useTranslation } from 'react-i18next'
import { refusalOf } from '@/core/api/apiError'
import { ChatContext } from '@/core/item/ChatContext'
import { makeIsViewerSeller, useItemSelector } from '@/core/item/itemSelectors'
import { useAppDispatch } from '@/core/store/hooks'
import { showAlertOnce, useAlert } from '@/core/ui/useAlert'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useIsMountedRef } from '@/util/useIsMountedRef'
import { NewPriceForm } from './NewPriceForm'
import { useOfferDeliveryType } from './offerHooks'
import { offerCreateCounterOffer } from './offerOperations'

type Props = {
  itemId: string
  originalOfferId: string
  originalOfferPrice: number
  onClose: () => void
  onOfferCreated?: () => void
}

export function CounterOfferDialog({ itemId, originalOfferId, originalOfferPrice, onClose, onOfferCreated }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showAlert } = useAlert()
  const { isBusy, run } = useBusyAction()
  const isMounted = useIsMountedRef()
  const guestId = useContext(ChatContext)?.guestId
  const offerDeliveryType = useOfferDeliveryType(itemId)
  const isSeller = useItemSelector(makeIsViewerSeller, itemId)

  const send = (price: number) =>
    run(async () => {
      const outcome = await dispatch(
        offerCreateCounterOffer({
          ...{ offerId: originalOfferId, seenPrice: originalOfferPrice, price },
          ...{ itemId, guestId, offerDeliveryType },
        }),
        ({ friendlyErrorMessage }) => showAlert({ title: t('common:error'), message: friendlyErrorMessage }),
      )
      const isSuspended = refusalOf(outcome)?.code === api.Error.Code.USER_SUSPENDED
      if (!offerCreateCounterOffer.fulfilled.match(outcome) && !isSuspended) return
      onOfferCreated?.()
      if (isMounted.current) onClose()
    })

  const confirmAndSend = (price: number) =>
    showAlertOnce('counterOffer', {
      title: t('offer:counter-confirmation-title'),
      message: t('offer:counter-confirmation-message'),
      actionButtons: [{ text: t('common:ok'), onPress: () => send(price) }],
    })

  return (
    <NewPriceForm
      itemId={itemId}
      label={t('offer:new-offer')}
      formerPrice={originalOfferPrice}
      submitTitle={t('common:next')}
      isSubmitting={isBusy}
      onSubmit={isSeller ? send : confirmAndSend}
    />
  )
}
