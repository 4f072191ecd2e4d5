/*
 * Ties the search bar to the keyword and active flag in the Home slice, and reports a tap when the
 * bar becomes active.
 */
import { useMemo } from 'react'
import type { SearchSuggestValue } from '@/core/search/bar/searchSuggestContext'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { home_search_bar_tap } from '../homeEvents'
import { updateSearchSuggestState } from '../homeSlice'

export function useHomeSearchBar() {
  const dispatch = useAppDispatch()
  const { keyword, active } = useAppSelector((state) => state.home.searchSuggestState)

  // Kept apart from the values below, so typing renews `suggest` but not its setters.
  const setters = useMemo<Pick<SearchSuggestValue, 'setKeyword' | 'setIsActive'>>(
    () => ({
      setKeyword: (keyword) => dispatch(updateSearchSuggestState({ keyword })),
      setIsActive: (isActive) => dispatch(updateSearchSuggestState({ isActive })),
    }),
    [dispatch],
  )
  const suggest = useMemo(() => ({ keyword, isActive: active, ...setters }), [keyword, active, setters])

  function onIsActiveChange(isActive: boolean) {
    // Compared with the state before the change, so a second `true` in a row is not reported
    // again.
    if (isActive && !active) dispatch(home_search_bar_tap.trackThunk({ tab: api.HomeTab.BUY }))
    suggest.setIsActive(isActive)
  }

  return { suggest, onIsActiveChange }
}
