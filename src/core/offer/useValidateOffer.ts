/*
 * Asks the backend whether an offer may be made at its price and sorts the reply into three
 * verdicts. The request runs inside useBusyAction, whose flag is handed out as isValidating. A
 * fulfilled request can still say no; a rejected one counts as outdated if the item has changed or
 * gone, and as refused otherwise.
 */
import { useTranslation } from 'react-i18next'
import { hasChangedMeanwhile, refusalOf, saysGone } from '@/core/api/apiError'
import { validateOfferPrice } from '@/core/api/endpoints/offer'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { refreshItemDetails } from '@/core/item/itemOperations'
import { useAppDispatch } from '@/core/store/hooks'
import { useLatestDispatch } from '@/core/store/useLatestDispatch'
import { useDialog } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

type Offer = { itemIds: string[]; price: number; deliveryType: api.OfferDeliveryType; isBundle?: boolean }

export function useValidateOffer() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const dispatchLatest = useLatestDispatch()
  const showDialogOnError = useShowDialogOnError()
  const { showDialog } = useDialog()
  const { isBusy, run } = useBusyAction()

  /** "valid" lets the offer go on; the others have been explained in a dialog. A second press gets nothing. */
  const validateOffer = ({ isBundle, ...offer }: Offer) =>
    run(async (): Promise<'valid' | 'refused' | 'outdated'> => {
      const type = isBundle ? api.Offer.Type.TYPE_PERSONAL_BUNDLE : api.Offer.Type.TYPE_PERSONAL
      // isBundle was split off above, so the spread carries just the items, the price and the
      // delivery type.
      const request = new api.ValidateOfferPriceRequest({ ...offer, type })
      const answer = await dispatchLatest(validateOfferPrice({ request }), showDialogOnError())
      if (validateOfferPrice.fulfilled.match(answer)) {
        if (answer.payload.isValid) return 'valid'
        // This refusal comes in a fulfilled answer, which the error handler passed with the
        // request doesn't cover, so it needs its own dialog.
        showDialog({ bodyText: t('offer:price-refused'), primaryButtonProps: { title: t('common:ok') } })
        return 'refused'
      }
      if (!hasChangedMeanwhile(answer) && !saysGone(refusalOf(answer)?.code)) return 'refused'
      // Reloads each item of the offer, all of a bundle's too. Nothing waits for it, so the
      // verdict is returned at once.
      for (const id of offer.itemIds) dispatch(refreshItemDetails(id))
      return 'outdated'
    })

  return { isValidating: isBusy, validateOffer }
}
