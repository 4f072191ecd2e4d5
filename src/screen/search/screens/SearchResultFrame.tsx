import { type ReactNode, useEffect, useMemo } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { SearchBarHeader } from '@/core/search/bar/SearchBarHeader'
import { SearchSuggestContainer } from '@/core/search/bar/SearchSuggestContainer'
import { SearchSuggestContext, useSearchSuggestState } from '@/core/search/bar/searchSuggestContext'
import { SearchContext } from '@/core/search/searchContext'
import { colors } from '@/design'
import { SearchResultsFilter } from '../header/SearchResultsFilter'
import { useSearchResultBindings } from '../hooks/useSearchResultBindings'
import type { SearchResultParams } from '../routes'
import { SearchBottomBanner } from './SearchBottomBanner'

type Props = { route: { key: string; params: SearchResultParams }; children: ReactNode }

/** What both result screens share: the route's search instance, the search bar with its suggestions, the banner. */
export function SearchResultFrame({ route: { key, params }, children }: Props) {
  const { top } = useSafeAreaInsets()
  const instance = useMemo(() => ({ id: key }), [key])
  const suggest = useSearchSuggestState()
  const { keyword, isActive, setKeyword, setIsActive } = suggest
  useSearchResultBindings(key, params)

  useEffect(() => {
    if (params.inputFocused) runAfterNavigation(() => setIsActive(true))
  }, [params.inputFocused, setIsActive])

  return (
    <SearchContext value={instance}>
      <SearchSuggestContext value={suggest}>
        <View style={[styles.screen, { paddingTop: top }]}>
          <SearchBarHeader
            keyword={keyword}
            isActive={isActive}
            searchHeaderEnd={<SearchResultsFilter />}
            onKeywordChange={setKeyword}
            onIsActiveChange={setIsActive}
          />
          <SearchSuggestContainer keyword={keyword} isActive={isActive}>
            {children}
            <SearchBottomBanner />
          </SearchSuggestContainer>
        </View>
      </SearchSuggestContext>
    </SearchContext>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
})
