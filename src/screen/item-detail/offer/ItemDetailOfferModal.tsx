/*
 * Shows the offer sheet when the page's store entry names it as the active modal, and clears that
 * name on closing.
 */
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { OfferModal } from '@/core/offer/OfferModal'
import { OfferModals } from '@/core/offer/offerDialogs'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { setActiveModal } from '../itemDetailSlice'

export function ItemDetailOfferModal({ itemId }: { itemId: string }) {
  const dispatch = useAppDispatch()
  const { id } = useItemDetailContext().itemDetailState
  // There is no entry until the page has been started, and the sheet then stays hidden.
  const entry = useAppSelector((state) => state.itemDetail.state[id])
  return (
    <OfferModal
      itemId={itemId}
      isVisible={entry?.activeModalName === OfferModals.OFFER_MODAL_NORMAL}
      initialPrice={entry?.offerPrice}
      onClose={() => dispatch(setActiveModal({ id, activeModalName: null }))}
    />
  )
}
