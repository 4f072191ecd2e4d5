import { useScrollToTop } from '@react-navigation/native'
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { ItemGrid, type ItemGridRef } from '@/core/item/grid/ItemGrid'
import { fetchHistoryPage } from '@/core/item/historiesSlice'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { usePagedList } from '@/core/ui/list/usePagedList'
import { ListZeroState } from '@/design'
import recentlyViewedArt from '@/design/art/recently-viewed.svg'
import { api } from '@/schema/api'
import { useOpenTabItem } from '@/screen/home/hooks/useOpenTabItem'
import { toMS } from '@/util/toMS'
import { recently_viewed_item_tap, zero_state_recently_views_search_tap } from './historyEvents'

export function HistoryScreen() {
  const dispatch = useAppDispatch()
  const list = usePagedList({ select: (state) => state.histories, load: fetchHistoryPage, freshFor: toMS({ min: 1 }) })
  const openTabItem = useOpenTabItem(api.HomeTab.RECENTLY_VIEWED, 'RecentlyViewed', list.rows)
  const grid = useRef<ItemGridRef>(null)
  useScrollToTop(grid)

  function openItem(itemId: string) {
    openTabItem(itemId)
    dispatch(recently_viewed_item_tap.trackThunk({ itemId }))
  }

  return (
    <ItemGrid
      ref={grid}
      testID="history"
      // No placeholder here: the empty state shows under the first spinner.
      list={list.status === 'loading' ? { ...list, status: 'refreshing', isRefreshing: true } : list}
      empty={<NothingViewed />}
      onPressItem={openItem}
      // Also after a failed page.
      onEndReached={list.loadMore}
    />
  )
}

function NothingViewed() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const params = useAppRouteParams('RecentlyViewed')

  function startBrowsing() {
    dispatch(zero_state_recently_views_search_tap.trackThunk())
    params?.focusSearchBar?.()
  }

  return (
    <ListZeroState
      art={recentlyViewedArt}
      headline={t('recently-viewed:zero-title')}
      body={t('recently-viewed:zero-description')}
      ctaButtonProps={{ title: t('recently-viewed:start-browsing'), onPress: startBrowsing }}
    />
  )
}
