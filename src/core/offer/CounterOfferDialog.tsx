import { useContext } from 'react'
import { useTranslation } from 'react-i18next'
import { hasChangedMeanwhile, refusalOf } from '@/core/api/apiError'
import { getItem } from '@/core/api/endpoints/item'
import { ChatContext } from '@/core/item/ChatContext'
import { makeIsViewerSeller, useItemSelector } from '@/core/item/itemSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { showAlertOnce, useAlert } from '@/core/ui/useAlert'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useIsMountedRef } from '@/util/useIsMountedRef'
import { NewPriceForm } from './NewPriceForm'
import { useOfferDeliveryType } from './offerHooks'
import { offerCreateCounterOffer } from './offerOperations'
import { type OfferSteps, useSubmitOffer } from './useSubmitOffer'

type Props = OfferSteps & {
  itemId: string
  originalOfferId: string
  originalOfferPrice: number
  onClose: () => void
  onOfferCreated?: () => void
}

const { USER_SUSPENDED, PAYMENT_METHOD_REQUIRED } = api.Error.Code

export function CounterOfferDialog(props: Props) {
  const { itemId, originalOfferId, originalOfferPrice, onClose, onOfferCreated } = props
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showAlert } = useAlert()
  const { isBusy, run } = useBusyAction()
  const isMounted = useIsMountedRef()
  const checkOut = useSubmitOffer(props)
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
        ({ apiError, friendlyErrorMessage }) => {
          if (apiError?.error?.code !== PAYMENT_METHOD_REQUIRED)
            showAlert({ title: t('common:error'), message: friendlyErrorMessage })
        },
      )
      const code = refusalOf(outcome)?.code
      // What the buyer approved doesn't cover the new price. The chat may hold the item as it was before an edit.
      if (code === PAYMENT_METHOD_REQUIRED) {
        await dispatch(getItem({ id: itemId }))
        return checkOut.submit(price)
      }
      const isOver = code === USER_SUSPENDED || hasChangedMeanwhile(outcome)
      if (!offerCreateCounterOffer.fulfilled.match(outcome) && !isOver) return
      onOfferCreated?.()
      if (isMounted.current) onClose()
    })

  const confirmAndSend = (price: number) =>
    showAlertOnce('counterOffer', {
      title: t('offer:counter-confirmation-title'),
      message: t('offer:counter-confirmation-message'),
      // A link can lead to another page below the open question, which speaks of the price in the sheet.
      actionButtons: [{ text: t('common:ok'), onPress: () => navigation.isFocused() && send(price) }],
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
