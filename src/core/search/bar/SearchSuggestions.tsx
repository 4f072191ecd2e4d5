import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useAppSelector } from '@/core/store/hooks'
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
import { RecentSearch } from './RecentSearch'
import { SuggestedSearchItem } from './SuggestedSearchItem'
import { useSearchSuggestions } from './useSearchSuggestions'

const FOLDED_ROWS = 4

type Props = { keyword: string; style?: StyleProp<ViewStyle> }

export function SearchSuggestions({ keyword, style }: Props) {
  const suggestions = useSearchSuggestions(keyword)
  const [isExpanded, setIsExpanded] = useState(false)

  return (
    <View style={[styles.overlay, style]}>
      {suggestions.length > 0 && <Divider />}
      <ScrollView
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets
        contentContainerStyle={styles.content}
      >
        {suggestions.length === 0 && <RecentSearches isExpanded={isExpanded} onIsExpandedChange={setIsExpanded} />}
        {suggestions.map((suggestion, index) => (
          <SuggestedSearchItem key={index} suggestedSearch={suggestion} searchQuery={keyword} />
        ))}
      </ScrollView>
    </View>
  )
}

type RecentSearchesProps = { isExpanded: boolean; onIsExpandedChange: (isExpanded: boolean) => void }

function RecentSearches({ isExpanded, onIsExpandedChange }: RecentSearchesProps) {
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
        animateNextLayout()
        onIsExpandedChange(!isExpanded)
      }}
    />
  )
  return (
    <>
      <SectionTitle title={t('search:recent-searches')} option={toggle} style={styles.title} />
      {recentSearches.slice(0, isExpanded ? undefined : FOLDED_ROWS).map((criteria) => (
        <RecentSearch key={criteria.keyword} criteria={criteria} />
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

const styles = StyleSheet.create({
  overlay: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, backgroundColor: colors.white },
  content: { flexGrow: 1, paddingVertical: spacings.tiny },
  title: { paddingTop: spacings.tiny },
  empty: { marginTop: 'auto', marginBottom: 'auto' },
})
