import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { isHashtagKeyword } from '@/core/search/criteria'
import { useSearchContext } from '@/core/search/searchContext'
import { hashtag_page_item_tap, search_result_item_tap } from '@/core/search/searchEvents'
import { selectSearchResult } from '@/core/search/state/searchSelectors'
import type { PaginationType } from '@/core/search/state/searchState'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'

type Place = {
  itemPosition: number
  paginationType: PaginationType
  /** For an item of a component: its name, and the items among which the item page can move on. */
  component?: { name: string; itemIds: string[] }
}

/** Reads the search when an item is pressed, so that no row has to follow it. */
export function useOpenResultItem() {
  const { id } = useSearchContext()
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()

  return (itemId: string, { itemPosition, paginationType, component }: Place) => {
    const result = selectSearchResult(store.getState(), id)
    const componentName = component?.name
    const event = isHashtagKeyword(result?.criteria?.keyword) ? hashtag_page_item_tap : search_result_item_tap
    dispatch(event.trackThunk({ id, itemId, itemPosition, componentName }))
    navigation.push('ItemDetail', {
      itemId,
      source: {
        additionalSources: ['SearchResult', 'SearchResultItemRow'],
        numberOfPreviousScreensToTrack: 1,
        itemIds:
          component?.itemIds ?? (paginationType === 'related' ? result?.relatedSearchItemIDs : result?.items.rows),
        searchResult: { stateId: id, paginationType, componentName },
      },
    })
  }
}
