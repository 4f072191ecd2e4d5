/*
 * Renders the top tabs of a community hashtag page and owns the search behind its items tab. The
 * tab contents passed in become routes through `shownTabs`; the comments route gets the comments
 * list, and other routes get the component passed as `itemsTab`. That component can reach the
 * search in two ways: through `SearchContext` and through the `searchId` in its initial route
 * params.
 */
import { type ComponentType, useEffect, useState } from 'react'
import { Platform } from 'react-native'
import { createTopTabNavigator } from '@/core/navigation/createTopTabNavigator'
import { toHashtagSearch } from '@/core/search/hooks/useHashtagNavigation'
import { useSearchInstance } from '@/core/search/hooks/useSearchInstance'
import { SearchContext } from '@/core/search/searchContext'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppDispatch } from '@/core/store/hooks'
import { randomUUID } from '@/platform/crypto'
import { api } from '@/schema/api'
import { CommunityHashtagCommentsTab } from './comments/CommunityHashtagCommentsTab'
import { useCommunityHashtagContext } from './communityContext'
import { SPACE_BELOW_LISTS } from './FloatingCta'
import { COMMUNITY_HASHTAG_TAB_COMMENTS, type CommunityTabName } from './routes'
import { shownTabs } from './shownTabs'

const TopTab = createTopTabNavigator()

type Props = { tabs: api.HashtagTabContent[]; initialRouteName: CommunityTabName; itemsTab: ComponentType }

export function CommunityHashtagTabs({ tabs, initialRouteName, itemsTab }: Props) {
  const search = useItemsSearch(useCommunityHashtagContext().hashtag)
  // If `initialRouteName` isn't among these tabs, the lookup below gives undefined, which leaves
  // the choice of the first tab to the navigator.
  const shown = shownTabs(tabs)
  const searchParams = {
    searchId: search.id,
    searchType: api.TrackRequest.SearchType.SEARCH_HASHTAG,
    bottomSpace: SPACE_BELOW_LISTS,
  }

  return (
    <SearchContext value={search}>
      <TopTab.Navigator
        initialRouteName={shown.find(({ name }) => name === initialRouteName)?.name}
        screenOptions={{ animationEnabled: Platform.OS === 'ios' }}
      >
        {shown.map(({ name, title }) => {
          const options = { title, tabBarAccessibilityLabel: title }
          return name === COMMUNITY_HASHTAG_TAB_COMMENTS ? (
            <TopTab.Screen key={name} name={name} component={CommunityHashtagCommentsTab} options={options} />
          ) : (
            <TopTab.Screen key={name} name={name} component={itemsTab} options={options} initialParams={searchParams} />
          )
        })}
      </TopTab.Navigator>
    </SearchContext>
  )
}

/** Each page has a search of its own, also beside another page of the same hashtag. */
function useItemsSearch(hashtag: string) {
  const dispatch = useAppDispatch()
  // The state initializer runs once per mount, so the id and the object stay the same across
  // renders. A new object each time would re-render every consumer of `SearchContext`.
  const [search] = useState(() => ({ id: `${randomUUID()}-${hashtag}-community-hashtag-items` }))
  const { id } = search
  const exists = useSearchInstance(id)

  useEffect(() => {
    // The criteria wait until the search instance exists. The effect runs again when `exists`
    // turns true or the hashtag changes, while the id stays as it was.
    if (exists) dispatch(searchActions.updateCriteria({ id, criteria: toHashtagSearch(hashtag).criteria }))
  }, [dispatch, exists, id, hashtag])

  return search
}
