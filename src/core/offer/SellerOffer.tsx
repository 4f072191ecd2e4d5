import { useContext } from 'react'
import { useTranslation } from 'react-i18next'
import { hasChangedMeanwhile } from '@/core/api/apiError'
import { getChatMessages } from '@/core/api/endpoints/chat'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { ChatContext } from '@/core/item/ChatContext'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useBusyAction } from '@/util/useBusyAction'
import { useIsMountedRef } from '@/util/useIsMountedRef'
import { NewPriceForm } from './NewPriceForm'
import { useOfferDeliveryType } from './offerHooks'
import { offerCreateSellerOffer } from './offerOperations'

/** The seller's offer to the buyer of the surrounding chat. */
export function SellerOffer({ itemId, onClose }: { itemId: string; onClose: () => void }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const isMounted = useIsMountedRef()
  const buyerId = useContext(ChatContext)?.guestId ?? ''
  const offerDeliveryType = useOfferDeliveryType(itemId)
  const listPrice = useAppSelector((state) => state.entity.items[itemId]?.price ?? 0)

  const send = (offerPrice: number) =>
    run(async () => {
      const offer = { itemId, offerPrice, buyerId, offerDeliveryType }
      const outcome = await dispatch(offerCreateSellerOffer(offer), showDialogOnError())
      const isOver = hasChangedMeanwhile(outcome)
      if (!offerCreateSellerOffer.fulfilled.match(outcome) && !isOver) return
      dispatch(getChatMessages({ itemId, guestId: buyerId }))
      if (isMounted.current) onClose()
    })

  return (
    <NewPriceForm
      itemId={itemId}
      label={t('offer:listed-price')}
      formerPrice={listPrice}
      submitTitle={t('offer:send-offer')}
      isSubmitting={isBusy}
      onSubmit={send}
    />
  )
}
