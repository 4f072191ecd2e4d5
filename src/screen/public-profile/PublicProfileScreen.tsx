import { useCallback, useState } from 'react'
import { useTranslation } from 'react-i18next'
import {
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  StyleSheet,
  View,
} from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { ItemGrid } from '@/core/item/grid/ItemGrid'
import { ItemGridPlaceholder } from '@/core/item/grid/ItemGridPlaceholder'
import type { RenderTile } from '@/core/item/tile/GridItemListRow'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { useOnSelectFacetChip } from '@/core/search/chips/facetHooks'
import { SearchFacetGroups } from '@/core/search/chips/SearchFacetGroups'
import { SearchContext } from '@/core/search/searchContext'
import { public_profile_pill_filter_tap } from '@/core/search/searchEvents'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { LoadFailure } from '@/core/ui/list/LoadFailure'
import { public_profile_item_tap, public_profile_view } from '@/core/user/profileEvents'
import { ListZeroState, SearchBar, spacings, useHorizontalMargin } from '@/design'
import noResults from '@/design/art/no-results.svg'
import shelfEmpty from '@/design/art/shelf-empty.svg'
import type { api } from '@/schema/api'
import { PublicProfileHeader } from './header/PublicProfileHeader'
import { ProfileItemTile } from './items/ProfileItemTile'
import { useProfileItems } from './items/useProfileItems'
import { ProfileNotHeld } from './ProfileNotHeld'
import { useUserProfile } from './useUserProfile'

const TRACKING_INFO = { screen: 'profile' } as const

export function PublicProfileScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { key: searchId, params } = useAppRoute('PublicProfile')
  const { userId } = params
  const cart = useAppSelector((state) => state.cart.sortedCartItemIds.join())
  const { held, failure, reload } = useUserProfile(userId, cart)
  const items = useProfileItems(searchId, userId)
  const { onSelectFacetChip } = useOnSelectFacetChip(searchId)
  const { onHeaderLayout, ...refreshPlace } = useRefreshBelowHeader()
  const margin = useHorizontalMargin()
  const { bottom } = useSafeAreaInsets()
  const renderTile = useCallback<RenderTile>((tile) => <ProfileItemTile {...tile} sellerId={userId} />, [userId])
  useViewEvent(public_profile_view)

  function retry() {
    reload()
    if (items.face === 'failed') items.list.refresh()
  }

  if (!held) return <ProfileNotHeld failure={failure} onRetry={retry} />

  function openItem(itemId: string) {
    const source = { numberOfPreviousScreensToTrack: 2, itemIds: items.list.rows, additionalSources: ['PublicProfile'] }
    navigation.push('ItemDetail', { itemId, source })
    dispatch(public_profile_item_tap.trackThunk({ itemId }))
  }

  function openFacet(group: api.FacetGroup) {
    dispatch(public_profile_pill_filter_tap.trackThunk({ name: group.displayTitle }))
    onSelectFacetChip(group)
  }

  return (
    <SearchContext value={items.searchContext}>
      <ItemGrid
        testID="publicProfile"
        list={items.list}
        renderTile={renderTile}
        contentContainerStyle={{ paddingBottom: bottom }}
        ListHeaderComponent={
          <PublicProfileHeader
            {...held}
            numItems={items.numItems}
            appliedFilterCount={items.appliedFilterCount}
            searchFacetGroups={<SearchFacetGroups trackingInfo={TRACKING_INFO} onSelectFacetChip={openFacet} />}
            searchBar={
              items.field && <SearchBar {...items.field} placeholder={t('search:search-items')} style={margin} />
            }
            onLayout={onHeaderLayout}
          />
        }
        empty={<NoItems face={items.face} onRetry={items.list.refresh} />}
        onPressItem={openItem}
        {...refreshPlace}
      />
    </SearchContext>
  )
}

function NoItems({ face, onRetry }: { face: ReturnType<typeof useProfileItems>['face']; onRetry: () => void }) {
  const { t } = useTranslation()
  if (face === 'loading') return <ItemGridPlaceholder />
  return (
    <View style={styles.noItems}>
      {face === 'failed' && <LoadFailure onRetry={onRetry} />}
      {face === 'whole' && <ListZeroState art={shelfEmpty} headline={t('public-profile:empty-list-headline')} />}
      {face === 'narrowed' && (
        <ListZeroState
          art={noResults}
          headline={t('public-profile:empty-list-keywords')}
          body={t('public-profile:empty-list-message')}
        />
      )}
    </View>
  )
}

/** A pull reloads only the items, so Android's spinner, which floats, stands where they begin. */
function useRefreshBelowHeader() {
  const [headerHeight, setHeaderHeight] = useState(0)
  const [scrolled, setScrolled] = useState(0)
  if (Platform.OS !== 'android') return {}
  return {
    progressViewOffset: Math.max(0, headerHeight - scrolled),
    onHeaderLayout: ({ nativeEvent }: LayoutChangeEvent) => setHeaderHeight(nativeEvent.layout.height),
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      setScrolled(Math.min(nativeEvent.contentOffset.y, headerHeight)),
  }
}

const styles = StyleSheet.create({
  noItems: { minHeight: 360, paddingBottom: spacings.standard },
})
