import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppDispatch } from '@/core/store/hooks'
import { Spacer } from '@/design'
import { ResultFacetGroups } from '../header/ResultFacetGroups'
import { SearchResultAnimatedHeader, useSlidingHeader } from '../header/SearchResultAnimatedHeader'
import { SearchResult } from '../list/SearchResult'
import { SaveSearchSwitch } from '../saving/SaveSearchSwitch'

/** Stands inside the `SearchContext` of its `searchId`. */
export function SearchResultItemsTab() {
  const { searchId: id, searchType, bottomSpace } = useAppRouteParams('ItemResults')
  const dispatch = useAppDispatch()
  const header = useSlidingHeader()
  const lacksSearchType = useSearchValue(id, (result) => result.searchType === undefined)
  const showsBar = useSearchValue(
    id,
    ({ searchedVersion, items }) => searchedVersion !== undefined && items.status !== 'failed',
  )

  // The search's events wait for it.
  useEffect(() => {
    if (lacksSearchType) dispatch(searchActions.updateSearchType({ id, searchType }))
  }, [dispatch, id, searchType, lacksSearchType])

  return (
    <View style={styles.tab}>
      <SearchResult
        searchType={searchType}
        coveredHeight={header.height}
        bottomSpace={bottomSpace}
        onScroll={header.onScroll}
      />
      <View aria-hidden={!showsBar} style={[styles.bar, !showsBar && styles.hidden]}>
        <SearchResultAnimatedHeader header={header}>
          <SaveSearchSwitch />
          <ResultFacetGroups />
          <Spacer spacing="tiny" />
        </SearchResultAnimatedHeader>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  tab: { flex: 1, overflow: 'hidden' },
  bar: { position: 'absolute', inset: 0, pointerEvents: 'box-none' },
  // It is still measured, so that the list starts where it will stay.
  hidden: { opacity: 0, pointerEvents: 'none' },
})
