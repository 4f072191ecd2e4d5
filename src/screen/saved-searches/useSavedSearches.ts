/*
 * Supplies a saved-search screen with its rows, request state and a fetch function. On focus the
 * hook sends a fetch unless one began from focus within the last ten minutes, then logs a view
 * event. The rows come back through the store, where a memoized selector filters and orders them,
 * while the error text is kept in local state.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef, useState } from 'react'
import { getSearchConditions } from '@/core/api/endpoints/search'
import { save_search_list_view } from '@/core/search/searchEvents'
import { countsAsSaved } from '@/core/search/state/savedSearchSelectors'
import { createAppSelector } from '@/core/store/createAppSelector'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { toMS } from '@/util/toMS'

const FOCUS_FETCH_PAUSE_MS = toMS({ min: 10 })

/** The latest pin on top, then the order of the applied sort. */
const selectShownEntries = createAppSelector(
  'selectShownEntries',
  [(state: AppState) => state.search.savedSearches.conditions],
  (entries) => entries.filter(countsAsSaved).sort((a, b) => b.value.pinnedTimestamp - a.value.pinnedTimestamp),
)

export function useSavedSearches() {
  const dispatch = useAppDispatch()
  // The selector's filter makes a new array, so its in-place sort leaves the store's list alone.
  // The sort is stable, so entries with equal pin timestamps keep the store's order.
  const entries = useAppSelector(selectShownEntries)
  const { isFetching, appliedSort, showSortButton } = useAppSelector((state) => state.search.savedSearches)
  const [errorMessage, setErrorMessage] = useState<string>()
  // A ref, since moving the time must not cause a render. Starting at 0 lets the first focus
  // fetch.
  const nextFocusFetchAt = useRef(0)

  const fetchSearchConditions = useCallback(
    (sort: api.SavedSearchesSort = api.SavedSearchesSort.SAVED_SEARCHES_SORT_DEFAULT) => {
      // Clears the old message first, so it doesn't stay up during a retry.
      setErrorMessage(undefined)
      dispatch(getSearchConditions({ sort }), (error) => setErrorMessage(error.friendlyErrorMessage))
    },
    [dispatch],
  )

  // The inner useCallback keeps the effect's identity stable; without it each render on a focused
  // screen would run the effect again and log another view.
  useFocusEffect(
    useCallback(() => {
      if (Date.now() >= nextFocusFetchAt.current) {
        // Set before the request goes out, so a failed fetch also starts the pause. Direct calls
        // to the returned fetchSearchConditions don't consult it.
        nextFocusFetchAt.current = Date.now() + FOCUS_FETCH_PAUSE_MS
        fetchSearchConditions()
      }
      dispatch(save_search_list_view.trackThunk())
    }, [dispatch, fetchSearchConditions]),
  )

  return { entries, isFetching, appliedSort, showSortButton, errorMessage, fetchSearchConditions }
}
