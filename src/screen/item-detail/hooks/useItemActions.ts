import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { OfferModals } from '@/core/offer/offerDialogs'
import { makeShowOfferTutorial } from '@/core/offer/offerSlice'
import { useAppStore } from '@/core/store/hooks'
import { setActiveModal, setOfferPrice } from '../itemDetailSlice'

/** The ways on to other screens that buttons, banners and the menu have in common. */
export function useItemActions(itemId: string) {
  const store = useAppStore()
  const navigation = useAppNavigation()
  const itemDetailStateId = useItemDetailContext().itemDetailState.id

  function makeOffer(offerPrice?: number) {
    store.dispatch(setOfferPrice({ id: itemDetailStateId, offerPrice }))
    if (makeShowOfferTutorial()(store.getState()))
      navigation.navigate('OfferBuyerTutorialBottomSheet', { itemDetailStateId })
    else store.dispatch(setActiveModal({ id: itemDetailStateId, activeModalName: OfferModals.OFFER_MODAL_NORMAL }))
  }

  return {
    makeOffer,
    edit: () => navigation.navigate('ListingStack', { mode: 'edit', itemId }),
    list: (kind: 'similar' | 'resell' | 'relist') =>
      navigation.navigate('ListingStack', { mode: 'new', source: { kind, itemId } }),
    viewOrder: () => navigation.push('OrderStatus', { itemId }),
    report: () => navigation.navigate('ReportItem', { itemId }),
  }
}
