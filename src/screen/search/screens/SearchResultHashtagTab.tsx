import { useIsFocused } from '@react-navigation/native'
import { FlashList } from '@shopify/flash-list'
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { getSearchHashtags } from '@/core/api/endpoints/search'
import { logOnError } from '@/core/api/logOnError'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppDispatch } from '@/core/store/hooks'
import { Boundary } from '@/core/ui/Boundary'
import { useScreenErrorHandling } from '@/core/ui/useScreenErrorHandling'
import { RefreshControl, spacings } from '@/design'
import { EmptyResults } from '../list/EmptyResults'
import { HashtagEntry } from '../list/HashtagEntry'

export function SearchResultHashtagTab() {
  const { hashtags, isLoading, errorScreenOverlay, load } = useHashtagTab(useAppRouteParams('HashtagResults').searchId)
  return (
    <View style={styles.tab}>
      <FlashList
        data={hashtags}
        contentContainerStyle={styles.content}
        keyExtractor={({ name }) => name}
        renderItem={({ item }) => (
          <Boundary resetKey={item}>
            <HashtagEntry hashtag={item} />
          </Boundary>
        )}
        refreshControl={<RefreshControl refreshing={isLoading} onRefresh={load} />}
        ListEmptyComponent={hashtags && !isLoading ? EmptyResults : undefined}
      />
      {errorScreenOverlay}
    </View>
  )
}

/** Loads on the first visit and after each change of the criteria, not on every visit. */
function useHashtagTab(id: string) {
  const dispatch = useAppDispatch()
  const isFocused = useIsFocused()
  const criteria = useSearchValue(id, (result) => result.criteria)
  const tab = useSearchValue(id, (result) => result.tabState.hashtag)
  const [errorMessage, setErrorMessage] = useState<string>()
  const isLoading = tab?.isHashtagTabFetching ?? false
  const isDue = isFocused && !!criteria && !!tab?.shouldRefreshOnFocus

  function load() {
    if (!criteria) return
    setErrorMessage(undefined)
    dispatch(getSearchHashtags({ keyword: criteria.keyword, searchId: id }), (errorResult) => {
      logOnError(errorResult)
      setErrorMessage(errorResult.friendlyErrorMessage)
    })
  }

  useEffect(() => {
    if (criteria) dispatch(searchActions.updateHashtagTabRefreshOnFocus({ id, shouldRefreshOnFocus: true }))
  }, [dispatch, id, criteria])

  const loadNow = useEffectEvent(load)
  useEffect(() => {
    if (!isDue) return
    loadNow()
    dispatch(searchActions.updateHashtagTabRefreshOnFocus({ id, shouldRefreshOnFocus: false }))
  }, [dispatch, id, isDue])

  const isEmpty = !tab?.contents?.length
  const { errorScreenOverlay } = useScreenErrorHandling({ errorMessage, isLoading, isEmpty, onRefresh: load })
  return { hashtags: tab?.contents, isLoading, errorScreenOverlay, load }
}

const styles = StyleSheet.create({
  tab: { flex: 1 },
  content: { paddingTop: spacings.xSmall },
})
