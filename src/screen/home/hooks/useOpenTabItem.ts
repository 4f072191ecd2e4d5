import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { home_item_tap } from '../homeEvents'

/** Opens an item of a top tab that is one grid. `source` names the tab in the item page's events. */
export function useOpenTabItem(tab: api.HomeTab, source: string, itemIds: string[]) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  return (itemId: string) => {
    const additionalSources = ['Home', source]
    navigation.push('ItemDetail', { itemId, source: { additionalSources, numberOfPreviousScreensToTrack: 2, itemIds } })
    dispatch(home_item_tap.trackThunk({ itemId, tab }))
  }
}
