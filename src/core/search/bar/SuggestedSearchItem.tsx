import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useCompactNumberFormat } from '@/core/format/numberHooks'
import { useAppDispatch } from '@/core/store/hooks'
import { ListItem, PlatformPressable, Text } from '@/design'
import { api } from '@/schema/api'
import { useSubmitSearchCriteria } from '../hooks/useSubmitSearchCriteria'
import { search_suggest_hashtag_tap, search_suggest_query_tap } from '../searchEvents'
import { useSearchSuggestContext } from './searchSuggestContext'
import { splitStyledSuggestion, useSearchSuggestionFormatter } from './useSearchSuggestionFormatter'

type Props = { suggestedSearch: api.SuggestedSearch; searchQuery: string }

export function SuggestedSearchItem({ suggestedSearch, searchQuery }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const submit = useSubmitSearchCriteria()
  const { setKeyword, setIsActive } = useSearchSuggestContext()
  const { toStyledSuggestion } = useSearchSuggestionFormatter()
  const { toCompactForm } = useCompactNumberFormat()
  const showsCount = useExperiment('app-hashtag-in-search') > BaseExperimentVariant.CONTROL

  const { hashtag, keyword } = suggestedSearch
  const member = hashtag ?? keyword
  const value = toStyledSuggestion(hashtag?.hashtag ?? keyword?.keyword, searchQuery, Boolean(hashtag))

  function choose() {
    const criteria = new api.SearchCriteria({ ...member?.facet?.criteria })
    dispatch((hashtag ? search_suggest_hashtag_tap : search_suggest_query_tap).trackThunk())
    setKeyword(criteria.keyword)
    submit({ kind: 'suggestion', params: { criteria, searchType: api.TrackRequest.SearchType.SEARCH_SUGGEST } })
    setIsActive(false)
  }

  return (
    <PlatformPressable onPress={choose}>
      <ListItem
        style={styles.row}
        bodyContent={
          <Text typography="h5">
            {splitStyledSuggestion(t('search:suggestion', { value })).map(({ text, position, isTyped }) =>
              isTyped ? (
                <Text key={position} typography="p2">
                  {text}
                </Text>
              ) : (
                text
              ),
            )}
          </Text>
        }
        endContent={
          showsCount &&
          member && (
            <Text typography="p3" color="mediumGray">
              {t('search:item-count', { value: toCompactForm(member.itemCount) })}
            </Text>
          )
        }
      />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { minHeight: 48, paddingVertical: 0 },
})
