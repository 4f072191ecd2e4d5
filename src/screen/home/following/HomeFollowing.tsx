/*
 * Shows the items of followed sellers as a grid, below facet chips that appear once the search has
 * facet groups. One hook supplies the search context, the groups and the list, and the chip
 * handler gets the same context's id, so chips and grid work on one search. While the list counts
 * as loading, a placeholder stands in for the grid. The user's followings go only to the empty
 * state, which picks its text by them.
 */
import { useScrollToTop } from '@react-navigation/native'
import { useRef } from 'react'
import { ItemGrid, type ItemGridRef } from '@/core/item/grid/ItemGrid'
import { useOnSelectFacetChip } from '@/core/search/chips/facetHooks'
import { SearchFacetGroups } from '@/core/search/chips/SearchFacetGroups'
import { SearchContext } from '@/core/search/searchContext'
import { faceOf } from '@/core/store/pagedList'
import { api } from '@/schema/api'
import { useMyFollowings } from '@/screen/follow/useMyFollowings'
import { HomeLayoutPlaceholder } from '../HomeLayoutPlaceholder'
import { useOpenTabItem } from '../hooks/useOpenTabItem'
import { HomeFollowingEmptyState } from './HomeFollowingEmptyState'
import { useHomeFollowSearchState } from './useHomeFollowSearchState'

const TRACKING_INFO = { screen: 'homeFollowTab' } as const

export function HomeFollowing() {
  const { searchContext, facetGroups, list } = useHomeFollowSearchState()
  const { onSelectFacetChip } = useOnSelectFacetChip(searchContext.id, TRACKING_INFO)
  const openItem = useOpenTabItem(api.HomeTab.FOLLOWING, 'Following', list.rows)
  const followings = useMyFollowings().list
  const grid = useRef<ItemGridRef>(null)

  // While the placeholder is shown the grid isn't mounted and the ref is null, so a tab press then
  // has nothing to scroll.
  useScrollToTop(grid)

  return (
    <SearchContext value={searchContext}>
      {facetGroups.length > 0 && (
        <SearchFacetGroups trackingInfo={TRACKING_INFO} onSelectFacetChip={onSelectFacetChip} />
      )}
      {faceOf(list) === 'loading' ? (
        <HomeLayoutPlaceholder tab={api.HomeTab.FOLLOWING} />
      ) : (
        <ItemGrid
          ref={grid}
          testID="following"
          list={list}
          empty={<HomeFollowingEmptyState followings={followings} />}
          onPressItem={openItem}
        />
      )}
    </SearchContext>
  )
}
