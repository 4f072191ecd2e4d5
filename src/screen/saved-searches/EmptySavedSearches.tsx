import { useTranslation } from 'react-i18next'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { zero_state_saved_search_search_tap } from '@/core/search/searchEvents'
import { useAppDispatch } from '@/core/store/hooks'
import { ListZeroState } from '@/design'
import savedSearches from '@/design/art/saved-searches.svg'
import bell from '@/design/art/spot-bell.svg'
import bookmark from '@/design/art/spot-bookmark.svg'
import search from '@/design/art/spot-search.svg'

export function EmptySavedSearches() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const params = useAppRouteParams('SavedSearches')

  function startSearching() {
    dispatch(zero_state_saved_search_search_tap.trackThunk())
    params?.focusSearchBar?.()
  }

  return (
    <ListZeroState
      art={savedSearches}
      headline={t('saved-searches:zero-state.headline')}
      body={[
        { art: search, text: t('saved-searches:zero-state.body1') },
        { art: bookmark, text: t('saved-searches:zero-state.body2') },
        { art: bell, text: t('saved-searches:zero-state.body3') },
      ]}
      ctaButtonProps={{ title: t('saved-searches:zero-state.cta'), onPress: startSearching }}
    />
  )
}
