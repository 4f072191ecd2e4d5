import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'

/** The ways on to other screens that buttons, banners and the menu have in common. */
export function useItemActions(itemId: string) {
  const navigation = useAppNavigation()
  const itemDetailStateId = useItemDetailContext().itemDetailState.id
  return {
    makeOffer: () => navigation.navigate('OfferBuyerTutorialBottomSheet', { itemDetailStateId }),
    promote: () => navigation.navigate('PromoteItemSheet', { itemId }),
    edit: () => navigation.navigate('ListingStack', { mode: 'edit', itemId }),
    list: (kind: 'similar' | 'resell' | 'relist') =>
      navigation.navigate('ListingStack', { mode: 'new', source: { kind, itemId } }),
    viewOrder: () => navigation.push('OrderStatus', { itemId }),
    report: () => navigation.navigate('ReportItem', { itemId }),
  }
}
