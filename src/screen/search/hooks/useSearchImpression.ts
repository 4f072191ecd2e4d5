/*
 * Gathers ids in a ref, which causes no render, and sends them as one event when focus is lost or
 * the app stops being active.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef } from 'react'
import { AppState } from 'react-native'
import { search_impression_actual } from '@/core/search/searchEvents'
import { selectSearchResult } from '@/core/search/state/searchSelectors'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'

/** Collects the result items that were shown, and reports them when the user leaves the screen or the app. */
export function useSearchImpression(id: string) {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  // A set, so an item that scrolls in and out of view several times counts once per report. After
  // a report it can be counted again.
  const pending = useRef(new Set<string>())

  useFocusEffect(
    useCallback(() => {
      // The ids are copied into an array before the set is cleared, so the event keeps them.
      // Leaving the app can bring two state changes, 'inactive' and then 'background'; the second
      // finds the set empty and sends nothing.
      function flush() {
        if (pending.current.size > 0)
          dispatch(search_impression_actual.trackThunk({ id, itemIds: [...pending.current] }))
        pending.current.clear()
      }
      const listener = AppState.addEventListener('change', (state) => state !== 'active' && flush())
      // Also runs when `id` changes, with the old `id` still in `flush`, so the ids collected so
      // far are reported under the search they belong to.
      return () => {
        listener.remove()
        flush()
      }
    }, [dispatch, id]),
  )

  // Keeps only ids among the search's own items; others in the list are ignored. The store is read
  // at the time of the call, so the hook needs no subscription.
  return (shownIds: string[]) => {
    const resultIds = selectSearchResult(store.getState(), id)?.items.rows
    for (const itemId of shownIds) if (resultIds?.includes(itemId)) pending.current.add(itemId)
  }
}
