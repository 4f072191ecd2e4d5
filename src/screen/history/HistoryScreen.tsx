import { useScrollToTop } from '@react-navigation/native'
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { ItemGrid, type ItemGridRef } from '@/core/ui/item-grid/ItemGrid'
import { Illustration, spacings, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import recentlyViewedArt from '@/design/art/recently-viewed.svg'
import { api } from '@/schema/api'
import { home_item_tap } from '@/screen/home/homeEvents'
import { recently_viewed_item_tap, zero_state_recently_views_search_tap } from './historyEvents'
import { useHistory } from './useHistory'

export function HistoryScreen() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { list, isRefreshing, refresh, loadMore } = useHistory()
  const grid = useRef<ItemGridRef>(null)
  useScrollToTop(grid)

  function openItem(itemId: string) {
    const source = {
      additionalSources: ['Home', 'RecentlyViewed'],
      numberOfPreviousScreensToTrack: 2,
      itemIds: list.rows,
    }
    navigation.push('ItemDetail', { itemId, source })
    dispatch(home_item_tap.trackThunk({ itemId, tab: api.HomeTab.RECENTLY_VIEWED }))
    dispatch(recently_viewed_item_tap.trackThunk({ itemId }))
  }

  return (
    <ItemGrid
      ref={grid}
      testID="history"
      entries={list.rows}
      status={list.status}
      nextPageStatus={list.nextPageStatus}
      isRefreshing={isRefreshing}
      empty={<NothingViewed />}
      onPressItem={openItem}
      onRefresh={refresh}
      onLoadMore={loadMore}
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
    <ZeroState
      top={<Illustration source={recentlyViewedArt} size={ZERO_STATE_TOP_SIZE} />}
      headline={t('recently-viewed:zero-title')}
      body={t('recently-viewed:zero-description')}
      ctaButtonProps={{ title: t('recently-viewed:start-browsing'), onPress: startBrowsing }}
      style={styles.empty}
    />
  )
}

const styles = StyleSheet.create({
  empty: { marginTop: spacings.xLarge },
})
