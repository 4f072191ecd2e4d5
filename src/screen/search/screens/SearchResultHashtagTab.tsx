import { StyleSheet } from 'react-native'
import { getSearchHashtags } from '@/core/api/endpoints/search'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { selectSearchResult } from '@/core/search/state/searchSelectors'
import { PagedListView } from '@/core/ui/list/PagedListView'
import { usePagedList } from '@/core/ui/list/usePagedList'
import { spacings } from '@/design'
import { EmptyResults } from '../list/EmptyResults'
import { HashtagEntry } from '../list/HashtagEntry'

/** Loads on the first visit and after each change of the criteria, not on every visit. */
export function SearchResultHashtagTab() {
  const { searchId } = useAppRouteParams('HashtagResults')
  const keyword = useSearchValue(searchId, (result) => result.criteria?.keyword)
  const hashtags = usePagedList({
    select(state) {
      const tab = selectSearchResult(state, searchId)?.tabState.hashtag
      return tab?.keyword === keyword ? tab?.contents : undefined
    },
    load: () => getSearchHashtags({ keyword: keyword ?? '', searchId }),
    subject: useSearchValue(searchId, (result) => result.criteriaVersion),
    isEnabled: keyword !== undefined,
    freshFor: Number.POSITIVE_INFINITY,
  })

  return (
    <PagedListView
      list={hashtags}
      keyOf={({ name }) => name}
      renderRow={(hashtag) => <HashtagEntry hashtag={hashtag} />}
      empty={<EmptyResults />}
      contentContainerStyle={styles.content}
    />
  )
}

const styles = StyleSheet.create({
  content: { paddingTop: spacings.xSmall },
})
