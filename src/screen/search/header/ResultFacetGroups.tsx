import { StyleSheet } from 'react-native'
import { useOnSelectFacetChipOnSearchResult, useSearchFacetGroupsTrackingInfo } from '@/core/search/chips/facetHooks'
import { SearchFacetGroups } from '@/core/search/chips/SearchFacetGroups'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { useSearchContext } from '@/core/search/searchContext'

/** Held from the start, so that the list doesn't move when the chips arrive. */
const SEARCH_FACET_HEIGHT = 52

export function ResultFacetGroups() {
  const { id } = useSearchContext()
  const keyword = useSearchValue(id, ({ criteria }) => criteria?.keyword)
  return (
    <SearchFacetGroups
      // Other words bring other chips, so the strip goes back to its start.
      key={keyword}
      includeHashtagFacetGroup={false}
      trackingInfo={useSearchFacetGroupsTrackingInfo(id)}
      style={styles.strip}
      onSelectFacetChip={useOnSelectFacetChipOnSearchResult(id)}
    />
  )
}

const styles = StyleSheet.create({
  strip: { minHeight: SEARCH_FACET_HEIGHT },
})
