import { useEffect, useState } from 'react'
import type { ItemDetailState } from '@/core/item/ItemDetailContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { useAppSelector } from '@/core/store/hooks'
import { useExperimentalSwipeBetweenListings } from '../swipe/useItemDetailSwipe'

export function useSwipeBetweenListingsExperiment() {
  const navigation = useAppNavigation()
  const { key, params } = useAppRoute('ItemDetail')
  const isAvailable = useExperimentalSwipeBetweenListings()
  const isTutorialViewed = useAppSelector((state) => state.itemDetail.swipeBetweenListingsViewed)
  // Flags are read anew at each sign-in, which must not build the open page anew.
  const [canUseExperimentalSwipeBetweenListings] = useState(isAvailable)

  const listIds = [...new Set(params.source?.itemIds)]
  const itemIds = isAvailable && listIds.includes(params.itemId) ? listIds : [params.itemId]

  // An item that stands alone, as from a link, has no neighbour to show it with.
  const isTutorialDue = itemIds.length > 1 && !isTutorialViewed
  useEffect(() => {
    if (isTutorialDue && navigation.isFocused()) navigation.navigate('SwipeBetweenListings')
  }, [isTutorialDue, navigation])

  const value: ItemDetailState = { id: key, args: { ...params }, itemIds }
  return { value, canUseExperimentalSwipeBetweenListings }
}
