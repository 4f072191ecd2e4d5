import { shallowEqual } from 'react-redux'
import { useAppSelector } from '@/core/store/hooks'
import { api } from '@/schema/api'

/** Whether an item goes to the app's own share sheet, and what that sheet is opened with. */
export function useSocialShareItem({ itemId }: { itemId: string }) {
  return useAppSelector(({ auth, entity }) => {
    const item = entity.items[itemId]
    const detail = entity.itemDetails[itemId]
    return {
      shouldUseSocialShare: detail?.type !== api.ItemType.ITEM_TYPE_BUNDLE,
      isSharingMine: Boolean(auth.currentUserID) && auth.currentUserID === item?.sellerId,
      itemPhoto: detail?.photoUrls[0] ?? (item?.photoUrl || undefined),
      itemName: item?.name,
    }
  }, shallowEqual)
}
