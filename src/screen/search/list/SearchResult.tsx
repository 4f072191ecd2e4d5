import { type ReactNode, useEffect, useMemo, useRef } from 'react'
import { type ScrollViewProps, StyleSheet, View } from 'react-native'
import type { GridEntry } from '@/core/item/grid/gridRows'
import { ItemGrid, type ItemGridRef } from '@/core/item/grid/ItemGrid'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { useSearchItems } from '@/core/search/hooks/useSearchItems'
import { refreshSearchResultWithTracking } from '@/core/search/operations/searchOperations'
import { useSearchContext } from '@/core/search/searchContext'
import { EVERY_SCROLL_EVENT } from '@/core/ui/floating/useHandleScroll'
import { Spacer, spacings } from '@/design'
import type { api } from '@/schema/api'
import { useOpenResultItem } from '../hooks/useOpenResultItem'
import { useResultSections } from '../hooks/useResultSections'
import { useSearchImpression } from '../hooks/useSearchImpression'
import { SavedSearchPrompt } from '../saving/SavedSearchPrompt'
import { EmptyResults } from './EmptyResults'
import { ItemListComponent } from './MeetupCarouselComponent'
import { RelatedSearchQueries, RelatedSearchTitle } from './RelatedSearches'
import { SearchCustomList } from './SearchCustomList'
import { SearchResultHashtagsComponent } from './SearchResultHashtagsComponent'
import { placeOf, type SearchResultSection } from './sections'

type Props = {
  /** How the screen was opened. */
  searchType: api.TrackRequest.SearchType
  /** Scrolls with the rows. */
  header?: ReactNode
  /** Of a header that lies over the list. */
  coveredHeight: number
  /** Below the last row, clear of what floats there. By default that is one button. */
  bottomSpace?: number
  onScroll: ScrollViewProps['onScroll']
}

const HALF_VISIBLE = { itemVisiblePercentThreshold: 50 }

/** The results of the surrounding search instance. This list is what searches; all else only changes the criteria. */
export function SearchResult({
  searchType,
  header,
  coveredHeight,
  bottomSpace = spacings.xLarge + spacings.tiny,
  onScroll,
}: Props) {
  const { id } = useSearchContext()
  const items = useSearchItems(id, { search: ({ criteria }) => criteria && refreshSearchResultWithTracking({ id }) })
  const sections = useResultSections(id)
  const entries = useMemo(() => sections.flatMap(toEntries), [sections])
  const addImpressions = useSearchImpression(id)
  const openItem = useOpenResultItem()

  const grid = useRef<ItemGridRef>(null)
  const searchId = useSearchValue(id, (result) => result.searchId)
  useEffect(() => {
    if (searchId) grid.current?.scrollToTop()
  }, [searchId])

  return (
    <View style={styles.fill}>
      <ItemGrid
        ref={grid}
        testID="SearchResult"
        list={{ ...items, rows: entries, isRefreshing: items.status === 'refreshing' }}
        progressViewOffset={coveredHeight}
        viewabilityConfig={HALF_VISIBLE}
        scrollEventThrottle={EVERY_SCROLL_EVENT}
        ListHeaderComponent={
          <>
            <Spacer spacing={coveredHeight} />
            {header}
          </>
        }
        contentContainerStyle={{ paddingBottom: bottomSpace }}
        onScroll={onScroll}
        onItemsSeen={addImpressions}
        onPressItem={(itemId) => openItem(itemId, placeOf(sections, itemId))}
      />
      <SavedSearchPrompt searchType={searchType} />
    </View>
  )
}

function toEntries(section: SearchResultSection): GridEntry[] {
  const key = section.kind
  switch (section.kind) {
    case 'items':
    case 'static':
      return section.itemIds
    case 'related_items':
      return [{ key, element: <RelatedSearchTitle /> }, ...section.itemIds]
    case 'related_hashtags':
      return [{ key, element: <SearchResultHashtagsComponent hashtags={section.hashtags} /> }]
    case 'custom_item_list':
      return [{ key: `${key} ${section.component.id}`, element: <SearchCustomList component={section.component} /> }]
    case 'item_list_component':
      return [{ key, element: <ItemListComponent itemListComponent={section.component} /> }]
    case 'related_searches':
      return [{ key, element: <RelatedSearchQueries queries={section.queries} /> }]
    case 'empty':
      return [{ key, element: <EmptyResults /> }]
  }
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
})
