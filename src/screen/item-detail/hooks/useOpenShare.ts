import { useShareItem } from '@/core/item/useShareItem'
import { useSocialShareItem } from '@/core/item/useSocialShareItem'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'

/** A bundle goes to the phone's share sheet, any other item to the app's own. */
export function useOpenShare(itemId: string) {
  const navigation = useAppNavigation()
  const { share } = useShareItem()
  const { shouldUseSocialShare, isSharingMine: isMine, itemPhoto, itemName } = useSocialShareItem({ itemId })
  return () =>
    shouldUseSocialShare
      ? navigation.navigate('SocialShareBottomSheet', { type: 'item', itemId, itemPhoto, itemName, isMine })
      : share(itemId)
}
