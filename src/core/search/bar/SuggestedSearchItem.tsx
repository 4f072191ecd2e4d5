/*
 * Draws one suggestion as a pressable row, with the typed part of its text set apart and,
 * depending on an experiment, its item count. Work per keystroke is kept small in two steps: only
 * the label reads the typed text from the context, and the text below it is memoized by its
 * formatted string.
 */
import { memo } from 'react'
import { StyleSheet } from 'react-native'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useCompactNumberFormat } from '@/core/format/numberHooks'
import { ListItem, PlatformPressable, spacings, Text } from '@/design'
import { t } from '@/locales/i18n'
import type { api } from '@/schema/api'
import { useSearchSuggestContext } from './searchSuggestContext'
import { splitStyledSuggestion, useSearchSuggestionFormatter } from './useSearchSuggestionFormatter'

type Props = { suggestedSearch: api.SuggestedSearch; onChoose: (suggestedSearch: api.SuggestedSearch) => void }

export function SuggestedSearchItem({ suggestedSearch, onChoose }: Props) {
  const { toCompactForm } = useCompactNumberFormat()
  // The control variant shows no counts; any variant above it does.
  const showsCount = useExperiment('app-hashtag-in-search') > BaseExperimentVariant.CONTROL
  // The test further down is on this object and not on its count, so a count of 0 is shown too.
  // With neither a hashtag nor a keyword the row has no count.
  const member = suggestedSearch.hashtag ?? suggestedSearch.keyword

  return (
    <PlatformPressable onPress={() => onChoose(suggestedSearch)}>
      <ListItem
        style={styles.row}
        bodyContent={<Label suggestedSearch={suggestedSearch} />}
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

/** The only part of a row that follows the typed text. */
function Label({ suggestedSearch: { hashtag, keyword } }: Pick<Props, 'suggestedSearch'>) {
  const searchQuery = useSearchSuggestContext().keyword
  const { toStyledSuggestion } = useSearchSuggestionFormatter()
  return <StyledText value={toStyledSuggestion(hashtag?.hashtag ?? keyword?.keyword, searchQuery, Boolean(hashtag))} />
}

/**
 * The suggestion is put into the translated phrase first and split afterwards, so the wording
 * around it can differ by language. Typed pieces get their own typography and the rest inherits
 * the outer one. A keystroke that leaves the formatted string unchanged doesn't draw it again.
 */
const StyledText = memo(function StyledText({ value }: { value: string }) {
  return (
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
  )
})

const styles = StyleSheet.create({
  row: { minHeight: 48, paddingVertical: spacings.tiny },
})
