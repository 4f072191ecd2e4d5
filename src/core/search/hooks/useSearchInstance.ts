import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect } from 'react'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { afterPaint } from '@/platform/afterPaint'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { needsSearch, selectSearchResult } from '../state/searchSelectors'
import { searchActions } from '../state/searchSlice'
import type { SearchResultState } from '../state/searchState'

/** Reads from an instance; nothing while it doesn't exist. */
export const useSearchValue = <Value>(id: string, select: (result: SearchResultState) => Value) =>
  useAppSelector((state) => {
    const result = selectSearchResult(state, id)
    return result && select(result)
  })

/** Owns an instance: it lives as long as the component, and starts again when a change of user empties the store. */
export function useSearchInstance(id: string) {
  const dispatch = useAppDispatch()
  const exists = useSearchValue(id, () => true) ?? false

  useEffect(() => {
    if (!exists) dispatch(searchActions.start(id))
  }, [dispatch, id, exists])

  useEffect(
    () => () => {
      dispatch(searchActions.deleteResults(id))
    },
    [dispatch, id],
  )

  return exists
}

/**
 * Calls `search` when the held items don't answer the held criteria: at once on a focused screen, once after a sheet
 * has closed, and on a return after a failure. A new instance asks too, before it has criteria.
 */
export function useSearchOnChange(id: string, search: (result: SearchResultState) => void) {
  const store = useAppStore()
  const latest = useAutoUpdatedRef(search)

  useFocusEffect(
    useCallback(() => {
      const read = () => selectSearchResult(store.getState(), id)
      let version: number | undefined
      let timer: ReturnType<typeof setTimeout> | undefined
      let isFocused = true

      function searchIfNeeded() {
        const result = read()
        if (isFocused && result && needsSearch(result)) latest.current(result)
      }

      // The tapped chip is painted before the list does any work. A timer alone can run before a browser's frame,
      // and on a phone `afterPaint` alone would go on within the tap.
      function watch() {
        if (read()?.criteriaVersion === version) return
        version = read()?.criteriaVersion
        afterPaint().then(() => {
          clearTimeout(timer)
          timer = setTimeout(searchIfNeeded)
        })
      }

      watch()
      const unsubscribe = store.subscribe(watch)
      return () => {
        unsubscribe()
        isFocused = false
      }
    }, [store, id, latest]),
  )
}
