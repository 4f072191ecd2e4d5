/*
 * Edits the hashtags of a listing and completes the word at the cursor. The cursor position yields
 * a query, the query fetches suggestions after a pause in typing, and a picked one replaces the
 * word in the text. The overlay needs both active editing and an answer for the query. While it
 * shows, the surrounding form is scrolled to the field and its own scrolling is switched off.
 */
import { useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Keyboard, StyleSheet } from 'react-native'
import { doNothing } from '@/core/api/errorHandlers'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useCompactNumberFormat } from '@/core/format/numberHooks'
import { useListingContext } from '@/core/listing/listingContext'
import { MAX_NUM_OF_TAGS } from '@/core/listing/listingLimits'
import { useSearchSuggestionFormatter } from '@/core/search/bar/useSearchSuggestionFormatter'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { PlatformPressable, spacings, TaggedText, Text, type TextFieldProps } from '@/design'
import type { api } from '@/schema/api'
import { sell_hashtag_suggest_tap } from '../listingEvents'
import { fetchSuggestedHashtags } from '../operations/suggestionOperations'
import { scrollToSectionItem } from '../state/listingSlice'
import { AutocompleteTextInput } from './Autocomplete'
import { findQueryTextBoundaries, isValidQueryBoundary } from './hashtagText'

const TYPING_PAUSE_MS = 300
// The form scrolls the field to its top first.
const SCROLL_MS = 200
const TAGS = { section: 'description', item: 'tags' }

type Props = TextFieldProps & {
  value: string
  onChangeText: (text: string) => void
  setIsScrollEnabled: (isEnabled: boolean) => void
}

/** A tags field that suggests hashtags for the word at the cursor. */
export function AutocompleteHashTags({ setIsScrollEnabled, ...field }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const { value: text, onChangeText } = field
  const [cursor, setCursor] = useState(0)
  const [isFocused, setIsFocused] = useState(false)
  const editing = useActiveEditing()
  const isKeyboardShown = useAppSelector((state) => state.system.isKeyboardShown)

  // The cursor stands behind the character just typed, hence the minus one. `end` is the index of
  // the word's last character, so slices add one: start 5 and end 8 give slice(5, 9), four
  // characters.
  const boundary = findQueryTextBoundaries(text, cursor - 1)
  const query = isValidQueryBoundary(text, boundary) ? text.slice(boundary.start, boundary.end + 1).trim() : ''
  const suggestions = useHashtagSuggestions(query)
  // An empty answer keeps the layer up only while the keyboard is shown; once the keyboard has
  // gone, there must be something to pick.
  const showOverlay = editing.isActive && !!suggestions && (isKeyboardShown || suggestions.length > 0)

  // The cleanup gives scrolling back when the overlay closes and also when the field unmounts with
  // it open.
  useEffect(() => {
    if (!showOverlay) return
    dispatch(scrollToSectionItem({ id, sectionItem: TAGS }))
    setIsScrollEnabled(false)
    return () => setIsScrollEnabled(true)
  }, [dispatch, id, setIsScrollEnabled, showOverlay])

  // Replaces the word and makes ready for the next tag. With the text "#red #blu", start 5 and end
  // 8, picking "#blue" gives "#red #blue". Those are two words, so with a higher limit a blank is
  // added and editing goes on; at the limit the text stays without one and editing ends.
  function pick(hashtag: string) {
    dispatch(sell_hashtag_suggest_tap.trackThunk({ id, hashtag }))
    const completed = text.slice(0, boundary.start) + hashtag + text.slice(boundary.end + 1)
    const hasRoom = completed.split(' ').length < MAX_NUM_OF_TAGS
    if (!hasRoom) editing.end()
    // The old position belonged to the text before the pick. The next selection event sets the new
    // one.
    setCursor(0)
    // A second blank would join this tag and the next.
    onChangeText(hasRoom ? `${completed.trimEnd()} ` : completed)
  }

  return (
    <AutocompleteTextInput
      {...field}
      placeholder={isFocused ? t('listing:hashtags-typing') : field.placeholder}
      showOverlay={showOverlay}
      suggestions={suggestions?.map((suggestion) => (
        <SuggestionView key={suggestion.hashtag} suggestion={suggestion} query={query} onPress={pick} />
      ))}
      onDismiss={editing.end}
      onTouchStart={editing.begin}
      onFocus={() => {
        setIsFocused(true)
        editing.begin()
      }}
      onBlur={() => setIsFocused(false)}
      onSelectionChange={({ nativeEvent }) => setCursor(nativeEvent.selection.end)}
      onSubmitEditing={editing.end}
    />
  )
}

/** Losing the focus doesn't end it: dragging the suggestions puts the keyboard away. */
function useActiveEditing() {
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const [isActive, setIsActive] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Without this a timer still running at unmount would set state on a field that has gone.
  useEffect(() => () => clearTimeout(timer.current), [])

  // Touch and focus may both call this for one tap. Clearing the timer first leaves a single one
  // running, counted from the later call.
  function begin() {
    dispatch(scrollToSectionItem({ id, sectionItem: TAGS }))
    clearTimeout(timer.current)
    timer.current = setTimeout(() => setIsActive(true), SCROLL_MS)
  }

  // The pending timer has to go too, or a `begin` shortly before would open the suggestions again
  // after they were dismissed.
  function end() {
    clearTimeout(timer.current)
    setIsActive(false)
    Keyboard.dismiss()
  }

  return { isActive, begin, end }
}

/** Nothing without a query, and until the first answer for a word has come. */
function useHashtagSuggestions(query: string) {
  const [suggestions, setSuggestions] = useState<api.SuggestedHashtag[]>()
  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      // Returns undefined, so no cleanup is registered; no timer has been started at this point.
      if (!query) return setSuggestions(undefined)
      const timer = setTimeout(async () => {
        // A failure isn't shown to the user but counts as an empty answer. An aborted request
        // changes nothing, since a newer query may already be under way. From one word to the
        // next, the former list stays until the new answer comes.
        const result = await dispatchWAC(fetchSuggestedHashtags(query), doNothing)
        if (fetchSuggestedHashtags.fulfilled.match(result)) setSuggestions(result.payload.suggestedHashtags)
        else if (!result.meta.aborted) setSuggestions([])
      }, TYPING_PAUSE_MS)
      // Each new query cancels the waiting one, so only a pause of 300 ms sends a request.
      return () => clearTimeout(timer)
    },
    [query],
  )
  // The effect clears the state only after the render in which the query became empty; this check
  // hides the old list in that render already.
  return query ? suggestions : undefined
}

type RowProps = { suggestion: api.SuggestedHashtag; query: string; onPress: (hashtag: string) => void }

function SuggestionView({ suggestion: { hashtag, itemCount }, query, onPress }: RowProps) {
  const { t } = useTranslation()
  const { toStyledSuggestion } = useSearchSuggestionFormatter()
  const { toCompactForm } = useCompactNumberFormat()
  // The variants are compared by order: only those above `EXPERIMENT` show the item count.
  const showsCount = useExperiment('app-hashtag-in-listing') > BaseExperimentVariant.EXPERIMENT

  return (
    <PlatformPressable style={styles.row} onPress={() => onPress(hashtag)}>
      <TaggedText
        text={t('listing:suggestion-name', { value: toStyledSuggestion(hashtag, query) })}
        typography="h5"
        looks={{ query: { typography: 'p2' } }}
        style={styles.name}
      />
      {showsCount && (
        <Text typography="p2" color="mediumGray">
          {t('search:item-count', { value: toCompactForm(itemCount) })}
        </Text>
      )}
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: spacings.tiny,
    paddingVertical: spacings.xxSmall,
    paddingHorizontal: spacings.xSmall,
  },
  name: { flex: 1 },
})
