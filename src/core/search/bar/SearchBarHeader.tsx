/*
 * Draws the search field with its back button and turns typing, focus and submitting into calls to
 * the parent, which owns both the keyword and the active state. Focusing the field makes the bar
 * active; cancelling or submitting ends that. The on-screen button and the phone's back button
 * share one handler, which cancels while the bar is active. Escape cancels in the same way.
 */
import { useFocusEffect } from '@react-navigation/native'
import {
  memo,
  type ReactNode,
  type Ref,
  use,
  useCallback,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
} from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { useEscapeKey } from '@/core/ui/useEscapeKey'
import { colors, IconButton, keepsFieldFocused, SearchBar, type SearchBarHandle, spacings, useGrids } from '@/design'
import { backKey } from '@/platform/backKey'
import { api } from '@/schema/api'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { useSubmitSearchCriteria } from '../hooks/useSubmitSearchCriteria'
import { SearchContext } from '../searchContext'

type SearchBarHeaderProps = {
  keyword: string
  isActive: boolean
  searchHeaderEnd?: ReactNode
  barRef?: Ref<Pick<SearchBarHandle, 'focus'>>
  onKeywordChange: (keyword: string) => void
  onIsActiveChange: (isActive: boolean) => void
}

/** Inside a `SearchContext` it shows that search's keyword while at rest, and its back button leaves the screen. */
export function SearchBarHeader({
  keyword,
  isActive,
  searchHeaderEnd,
  barRef,
  onKeywordChange,
  onIsActiveChange,
}: SearchBarHeaderProps) {
  const { margin } = useGrids()
  const navigation = useAppNavigation()
  const submit = useSubmitSearchCriteria()
  const bar = useRef<SearchBarHandle>(null)
  const search = use(SearchContext)
  const searchedKeyword = useAppSelector((state) => search && state.search.results[search.id]?.criteria?.keyword)

  // Typed text that was never submitted is dropped in favour of the keyword of the shown search,
  // or of an empty field when there is none.
  function cancel() {
    onKeywordChange(searchedKeyword ?? '')
    onIsActiveChange(false)
  }

  function submitKeyword() {
    const typed = keyword.trim()
    // A field of blanks submits nothing and leaves the bar active, while " red bag " searches for
    // "red bag".
    if (!typed) return
    const criteria = new api.SearchCriteria({ keyword: typed })
    submit({ params: { criteria, searchType: api.TrackRequest.SearchType.SEARCH_KEYWORD } })
    onIsActiveChange(false)
  }

  // As an effect event this calls the latest `onKeywordChange` without being a dependency, so a
  // parent that passes a new function at each render doesn't make the effect below run again.
  const showKeyword = useEffectEvent(onKeywordChange)
  useEffect(() => {
    if (!isActive && searchedKeyword !== undefined) showKeyword(searchedKeyword)
  }, [isActive, searchedKeyword])
  // The field follows `isActive`, but its blur doesn't end it: scrolling or pressing a suggestion blurs it too.
  useEffect(() => (isActive ? bar.current?.focus() : bar.current?.blur()), [isActive])
  useImperativeHandle(barRef, () => ({ focus: () => bar.current?.focus() }), [])

  // The ref follows the current state while `goBack` keeps its identity. Typing therefore neither
  // redraws the memoized back button nor registers the phone's listener anew.
  const latestBack = useAutoUpdatedRef(isActive ? cancel : () => navigation.goBack())
  const goBack = useCallback(() => latestBack.current(), [latestBack])
  usePhoneBackButton(isActive, goBack)
  useEscapeKey(() => isActive && cancel())

  return (
    <View style={[styles.row, { paddingHorizontal: margin }]}>
      {(isActive || search) && <BackButton onPress={goBack} />}
      <SearchBar
        ref={bar}
        value={keyword}
        style={styles.bar}
        onChangeText={onKeywordChange}
        onFocus={() => onIsActiveChange(true)}
        onSubmitEditing={submitKeyword}
      />
      {searchHeaderEnd ? <View style={styles.end}>{searchHeaderEnd}</View> : null}
    </View>
  )
}

const BackButton = memo(function BackButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation()
  return (
    <IconButton
      type={{ name: 'iconOnly' }}
      iconKind="left_24"
      accessibilityLabel={t('accessibility:back')}
      style={styles.back}
      {...keepsFieldFocused}
      onPress={onPress}
    />
  )
})

/**
 * Listens only while the screen has focus and `isCaught` is true; the cleanup removes the listener
 * as soon as either ends. At rest nothing is caught, so the phone's button keeps its usual effect.
 * `useFocusEffect` needs the stable callback, or it would run again after each render.
 */
function usePhoneBackButton(isCaught: boolean, onPress: () => void) {
  useFocusEffect(
    useCallback(() => {
      if (!isCaught) return
      const listener = backKey.onPress(onPress)
      return () => listener.remove()
    }, [isCaught, onPress]),
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', backgroundColor: colors.white },
  back: { marginStart: -spacings.tiny, marginEnd: spacings.tiny },
  bar: { flex: 1 },
  end: { marginStart: spacings.xSmall },
})
