/*
 * Fills the overlay under an active search bar with suggestions for the typed text, or with recent
 * searches when there are none, or with a placeholder when those are missing too. The outer
 * component listens to the context and hands the memoized overlay only the suggestions and the two
 * setters. Choosing a row submits its criteria and then makes the bar inactive.
 */
import { memo, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import {
  animateNextLayout,
  colors,
  Divider,
  Illustration,
  SectionTitle,
  spacings,
  TextButton,
  ZeroState,
} from '@/design'
import searchStart from '@/design/art/search-start.svg'
import { api } from '@/schema/api'
import { useSubmitSearchCriteria } from '../hooks/useSubmitSearchCriteria'
import { search_suggest_hashtag_tap, search_suggest_query_tap } from '../searchEvents'
import { RecentSearch } from './RecentSearch'
import { SuggestedSearchItem } from './SuggestedSearchItem'
import { type SearchSuggestValue, useSearchSuggestContext } from './searchSuggestContext'
import { useSearchSuggestions } from './useSearchSuggestions'

/**
 * Four recent searches are all shown without a toggle; with five, four are shown and the toggle
 * appears.
 */
const FOLDED_ROWS = 4
const { SEARCH_RECENT, SEARCH_SUGGEST } = api.TrackRequest.SearchType

export function SearchSuggestions({ keyword }: { keyword: string }) {
  const { setKeyword, setIsActive } = useSearchSuggestContext()
  // The memo below helps only as long as these three props keep their identity between keystrokes,
  // so anything derived from the keyword here would undo it.
  return <Overlay suggestions={useSearchSuggestions(keyword)} setKeyword={setKeyword} setIsActive={setIsActive} />
}

type OverlayProps = { suggestions: api.SuggestedSearch[] } & Pick<SearchSuggestValue, 'setKeyword' | 'setIsActive'>

/** Knows nothing of the typed text, so that a key doesn't draw the list again. */
const Overlay = memo(function Overlay({ suggestions, setKeyword, setIsActive }: OverlayProps) {
  const dispatch = useAppDispatch()
  const submit = useSubmitSearchCriteria()
  // Kept here and not in `RecentSearches`, which leaves the tree whenever suggestions arrive. An
  // expanded list is thus still expanded after the typed text is cleared again.
  const [isExpanded, setIsExpanded] = useState(false)

  // A hashtag takes precedence over a keyword, both for the criteria and for the tracked event.
  // The criteria are copied into a new object, so the suggestion in the store isn't shared with
  // the search, and a suggestion without a facet gives empty criteria.
  function chooseSuggestion({ hashtag, keyword }: api.SuggestedSearch) {
    const criteria = new api.SearchCriteria({ ...(hashtag ?? keyword)?.facet?.criteria })
    dispatch((hashtag ? search_suggest_hashtag_tap : search_suggest_query_tap).trackThunk())
    setKeyword(criteria.keyword)
    submit({ kind: 'suggestion', params: { criteria, searchType: SEARCH_SUGGEST } })
    setIsActive(false)
  }

  function chooseRecent(criteria: api.SearchCriteria) {
    submit({ params: { criteria, searchType: SEARCH_RECENT } })
    setIsActive(false)
  }

  // "handled" lets the first tap on a row reach it while the keyboard is open; by default that tap
  // would only close the keyboard.
  return (
    <View style={styles.overlay}>
      {suggestions.length > 0 && <Divider />}
      <ScrollView
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets
        contentContainerStyle={styles.content}
      >
        {suggestions.length === 0 && (
          <RecentSearches isExpanded={isExpanded} onIsExpandedChange={setIsExpanded} onChoose={chooseRecent} />
        )}
        {suggestions.map((suggestion, index) => (
          <SuggestedSearchItem key={index} suggestedSearch={suggestion} onChoose={chooseSuggestion} />
        ))}
      </ScrollView>
    </View>
  )
})

type RecentSearchesProps = {
  isExpanded: boolean
  onIsExpandedChange: (isExpanded: boolean) => void
  onChoose: (criteria: api.SearchCriteria) => void
}

function RecentSearches({ isExpanded, onIsExpandedChange, onChoose }: RecentSearchesProps) {
  const { t } = useTranslation()
  const recentSearches = useAppSelector((state) => state.search.recentSearches)
  if (recentSearches.length === 0) return <EmptySuggestions />

  const toggle = recentSearches.length > FOLDED_ROWS && (
    <TextButton
      kind="text"
      size="small"
      omitPadding
      title={t(isExpanded ? 'common:view-less' : 'common:view-more')}
      onPress={() => {
        // Announces the animation before the state changes, so that the rows that come or go are
        // included in it.
        animateNextLayout()
        onIsExpandedChange(!isExpanded)
      }}
    />
  )
  return (
    <>
      <SectionTitle title={t('search:recent-searches')} option={toggle} style={styles.title} />
      {recentSearches.slice(0, isExpanded ? undefined : FOLDED_ROWS).map((criteria) => (
        <RecentSearch key={criteria.keyword} criteria={criteria} onChoose={onChoose} />
      ))}
    </>
  )
}

function EmptySuggestions() {
  const { t } = useTranslation()
  return (
    <ZeroState
      top={<Illustration source={searchStart} size={120} />}
      headline={t('common:nothing-here')}
      body={t('search:empty-search-suggest-description')}
      style={styles.empty}
    />
  )
}

/**
 * `flexGrow` stretches the content to the height of the scroll view, which gives the automatic
 * margins of `empty` the space in which to centre it.
 */
const styles = StyleSheet.create({
  overlay: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, backgroundColor: colors.white },
  content: { flexGrow: 1, paddingVertical: spacings.tiny },
  title: { paddingTop: spacings.tiny },
  empty: { marginTop: 'auto', marginBottom: 'auto' },
})
