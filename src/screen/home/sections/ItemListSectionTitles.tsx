import { StyleSheet } from 'react-native'
import { type AppNavigation, useAppNavigation } from '@/core/navigation/useAppNavigation'
import { SectionTitle, spacings } from '@/design'
import { api } from '@/schema/api'
import { useHomeComponentTracking } from '../hooks/useHomeComponentTracking'
import { SeeAllButton } from './SeeAllButton'

const { Style, Type } = api.HomeItemListContent

type OpenAll = (navigation: AppNavigation, content: api.HomeItemListContent) => void

const openSearch: OpenAll = (navigation, { criteria }) =>
  navigation.navigate('SearchResult', {
    criteria: criteria ?? new api.SearchCriteria(),
    inputFocused: false,
    searchType: api.TrackRequest.SearchType.SEARCH_FILTER,
  })

const SEE_ALL: Partial<Record<api.HomeItemListContent.Type, OpenAll>> = {
  [Type.SEARCH]: openSearch,
  [Type.NEW_ARRIVALS_FOR_YOU]: openSearch,
  [Type.RECENTLY_SOLD_LIQUIDITY]: openSearch,
  [Type.RECENT_VIEW_SERVER]: (navigation) => navigation.navigate('Home', { screen: 'RecentlyViewed' }),
  [Type.MY_LIKES]: (navigation) => navigation.navigate('LikesTab', { screen: 'Likes', params: { screen: 'MyLikes' } }),
}

export function ItemListSectionTitles({ content }: { content: api.HomeItemListContent }) {
  const navigation = useAppNavigation()
  const { trackHomeComponentMoreTap } = useHomeComponentTracking()
  const openAll = SEE_ALL[content.type]

  function seeAll() {
    openAll?.(navigation, content)
    trackHomeComponentMoreTap()
  }

  return (
    <SectionTitle
      title={content.title}
      option={openAll && <SeeAllButton onPress={seeAll} />}
      style={content.style === Style.GRID && styles.aboveGrid}
    />
  )
}

const styles = StyleSheet.create({
  // The tiles of a rail bring this space themselves.
  aboveGrid: { paddingBottom: spacings.xxSmall },
})
