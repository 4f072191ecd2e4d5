/*
 * Edits the listing's title on a page of its own, with suggested keywords below the input. The
 * title is kept in local state while the seller types or picks, and the suggestions follow the
 * trimmed text after a pause. Leaving by the header button or the return key writes the title, and
 * the picked keyword's metadata value if there is one, to the form and goes back to it. Leaving in
 * another way stores nothing.
 */
import { createContext, memo, useCallback, useContext, useLayoutEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, ScrollView, StyleSheet, View } from 'react-native'
import { getTitleSuggestion } from '@/core/api/endpoints/suggest'
import { useListingContext } from '@/core/listing/listingContext'
import { MAX_NAME_CHARS } from '@/core/listing/listingLimits'
import { HeaderButton } from '@/core/navigation/HeaderButton'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { Divider, keepsFieldFocused, PlatformPressable, spacings, Text, TextInput } from '@/design'
import type { api } from '@/schema/api'
import { escapeRegExp } from '@/util/text'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { ListingPage } from '../form/ListingFrame'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { useListingForm, useListingViewEvent } from '../hooks/useListingForm'
import { sell_title_suggest_page_view, sell_title_suggest_tap } from '../listingEvents'
import { updateMetadataValueId, updateName } from '../state/listingSlice'

const TYPING_PAUSE_MS = 500

// So that a key redraws the texts of the suggestions and not their rows.
const TypedContext = createContext('')

/**
 * `valueId` belongs to a picked suggestion. Typing afterwards sets a title without it, because the
 * id might no longer fit the changed text.
 */
type Title = { text: string; valueId?: string }

export function ListingNameEditScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  // The form's name is only the starting value; later changes in the store don't overwrite what is
  // being typed.
  const [title, setTitle] = useState<Title>({ text: useListingForm((form) => form.sellItem.name) })
  // Trimmed, so that a blank typed at the end doesn't start another request.
  const suggestions = useTitleSuggestions(title.text.trim())
  const done = useDone(title)
  useListingViewEvent(sell_title_suggest_page_view)

  // Has to keep its identity across key presses, as the memoized rows would otherwise all redraw.
  const pick = useCallback(
    ({ keyword, valueId }: api.SuggestedKeyword) => {
      dispatch(sell_title_suggest_tap.trackThunk(id))
      setTitle({ text: keyword, valueId })
    },
    [dispatch, id],
  )

  return (
    <ListingPage>
      <View>
        <TextInput
          autoFocus
          cursorAtTheEndOnFocus
          enablesReturnKeyAutomatically
          blurOnSubmit={false}
          typography="p2"
          maxLength={MAX_NAME_CHARS}
          value={title.text}
          accessibilityLabel={t('listing:name-placeholder')}
          style={styles.input}
          onChangeText={(text) => setTitle({ text })}
          onSubmitEditing={done}
        />
        {!title.text && (
          <View aria-hidden style={styles.placeholder}>
            <Text typography="p3" color="mediumGray">
              <Text color="negative">{t('common:asterisk-symbol')}</Text>
              {t('listing:name-placeholder')}
            </Text>
          </View>
        )}
      </View>
      <Divider />
      <TypedContext value={title.text}>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode={Platform.OS === 'ios' ? 'interactive' : 'none'}
        >
          {suggestions.map((value) => (
            <ListingSuggestedKeyword key={value.keyword} value={value} onPress={pick} />
          ))}
        </ScrollView>
      </TypedContext>
    </ListingPage>
  )
}

function useTitleSuggestions(keyword: string) {
  const [suggestions, setSuggestions] = useState<api.SuggestedKeyword[]>([])
  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      // Clears the list at once for an empty title, without waiting for the pause.
      if (!keyword) return setSuggestions([])
      const timer = setTimeout(async () => {
        const result = await dispatchWAC(getTitleSuggestion({ keyword }))
        // A failed request leaves the former suggestions in place.
        if (getTitleSuggestion.fulfilled.match(result)) setSuggestions(result.payload.keywords)
      }, TYPING_PAUSE_MS)
      return () => clearTimeout(timer)
    },
    [keyword],
  )
  return suggestions
}

/** Only Done stores the title; its button stands in the header. */
function useDone({ text, valueId }: Title) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const toForm = useHandleListingNavigation()
  const { id } = useListingContext()
  // Reduced to a boolean so that the header is set anew when the title becomes empty or stops
  // being so, and not at each key.
  const isEmpty = text === ''

  // Stores before it navigates. A title without a `valueId` leaves the form's metadata as it is,
  // rather than clearing it.
  function done() {
    dispatch(updateName({ id, name: text }))
    if (valueId !== undefined) dispatch(updateMetadataValueId({ id, metadataValueId: valueId }))
    toForm.navigate()
  }
  // The header button outlives many renders. Through the ref it calls the newest `done`; a direct
  // reference would store the title as it was when the button was made.
  const latest = useAutoUpdatedRef(done)

  // A layout effect, so that the button is set before the screen is painted.
  useLayoutEffect(() => {
    const headerRight = () => (
      <HeaderButton kind="text" title={t('common:done')} disabled={isEmpty} onPress={() => latest.current()} />
    )
    navigation.setOptions({ headerRight })
  }, [navigation, t, isEmpty, latest])

  return done
}

type RowProps = { value: api.SuggestedKeyword; onPress: (value: api.SuggestedKeyword) => void }

/**
 * Redraws only when its suggestion or handler changes. The typed text deliberately isn't a prop;
 * `Completion` takes it from the context.
 */
const ListingSuggestedKeyword = memo(function ListingSuggestedKeyword({ value, onPress }: RowProps) {
  return (
    <PlatformPressable style={styles.suggestion} onPress={() => onPress(value)} {...keepsFieldFocused}>
      <Completion text={value.keyword} />
    </PlatformPressable>
  )
})

/**
 * Splits the keyword at the first match of the typed text, ignoring case, and draws the match in
 * another typography. For "Nike Air Max" and "air", start is 5 and end is 8, which gives "Nike ",
 * "Air" and " Max". Without a match start is -1 and the keyword is drawn whole.
 */
function Completion({ text }: { text: string }) {
  const typed = useContext(TypedContext)
  // Escaped because a title may contain characters with a meaning in patterns: an unescaped "("
  // would throw while rendering.
  const start = text.search(new RegExp(escapeRegExp(typed), 'i'))
  const end = start + typed.length
  return (
    <Text typography="h5" color="primary">
      {start === -1 ? text : text.slice(0, start)}
      {start !== -1 && (
        <Text typography="p2" color="none">
          {text.slice(start, end)}
        </Text>
      )}
      {start !== -1 && text.slice(end)}
    </Text>
  )
}

/**
 * The placeholder lies over the input, so it lets touches through; otherwise a tap on it wouldn't
 * reach the field.
 */
const styles = StyleSheet.create({
  input: { padding: spacings.xSmall },
  placeholder: {
    position: 'absolute',
    inset: 0,
    start: spacings.small,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  suggestion: { paddingVertical: spacings.xxSmall, paddingHorizontal: spacings.xSmall },
})
