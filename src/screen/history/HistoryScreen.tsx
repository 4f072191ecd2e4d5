import { useScrollToTop } from '@react-navigation/native'
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { ItemGrid, type ItemGridRef } from '@/core/item/grid/ItemGrid'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { ListZeroState } from '@/design'
import recentlyViewedArt from '@/design/art/recently-viewed.svg'
import { api } from '@/schema/api'
import { useOpenTabItem } from '@/screen/home/hooks/useOpenTabItem'
import { recently_viewed_item_tap, zero_state_recently_views_search_tap } from './historyEvents'
import { useHistory } from './useHistory'

export function HistoryScreen() {
  const dispatch = useAppDispatch()
  const { list, isRefreshing, refresh, loadMore } = useHistory()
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
      entries={list.rows}
      // No placeholder here: the empty state shows under the first spinner.
      status={list.status === 'failed' ? 'failed' : 'loaded'}
      nextPageStatus={list.nextPageStatus}
      isRefreshing={isRefreshing}
      empty={<NothingViewed />}
      onPressItem={openItem}
      onRefresh={refresh}
      onLoadMore={loadMore}
      // Also after a failed page.
      onEndReached={loadMore}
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
