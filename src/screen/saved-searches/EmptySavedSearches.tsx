import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { zero_state_saved_search_search_tap } from '@/core/search/searchEvents'
import { useAppDispatch } from '@/core/store/hooks'
import { EmptyRow, Illustration, spacings, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import savedSearches from '@/design/art/saved-searches.svg'
import bell from '@/design/art/spot-bell.svg'
import bookmark from '@/design/art/spot-bookmark.svg'
import search from '@/design/art/spot-search.svg'

const STEPS = [
  { drawing: search, text: 'saved-searches:zero-state.body1' },
  { drawing: bookmark, text: 'saved-searches:zero-state.body2' },
  { drawing: bell, text: 'saved-searches:zero-state.body3' },
] as const

export function EmptySavedSearches() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const params = useAppRouteParams('SavedSearches')

  function startSearching() {
    dispatch(zero_state_saved_search_search_tap.trackThunk())
    params?.focusSearchBar?.()
  }

  return (
    <ZeroState
      top={<Illustration source={savedSearches} size={ZERO_STATE_TOP_SIZE} />}
      headline={t('saved-searches:zero-state.headline')}
      body={({ textProps }) => (
        <View style={styles.steps}>
          {STEPS.map(({ drawing, text }) => (
            <EmptyRow
              key={text}
              icon={<Illustration source={drawing} size={40} style={styles.drawing} />}
              text={t(text)}
              textProps={textProps}
            />
          ))}
        </View>
      )}
      ctaButtonProps={{ title: t('saved-searches:zero-state.cta'), onPress: startSearching }}
      style={styles.block}
    />
  )
}

const styles = StyleSheet.create({
  block: { marginTop: 'auto', marginBottom: 'auto' },
  steps: { alignSelf: 'stretch', gap: spacings.xSmall, marginTop: spacings.standard },
  drawing: { marginEnd: spacings.xSmall },
})
