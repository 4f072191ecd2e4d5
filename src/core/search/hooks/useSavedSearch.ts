/*
 * Links criteria to the matching saved search in the store and to the thunks that add or delete
 * one. `saved` is selected, not kept here, so it follows the store after either change. An error
 * goes to the handler, and the caller gets only a boolean.
 */
import { useContext } from 'react'
import { deleteSearchCondition } from '@/core/api/endpoints/search'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { addSavedSearch } from '../operations/searchOperations'
import { SearchContext } from '../searchContext'
import {
  type SavedSearchTapSource,
  saved_search_remove_tap,
  search_save_search_completed,
  search_save_search_tap,
} from '../searchEvents'
import { makeSelectSavedSearchWithSearchCriteria } from '../state/savedSearchSelectors'

/** Whether criteria are saved, and the two ways to change that. Both answer whether they succeeded. */
export function useSavedSearch(criteria: api.SearchCriteria) {
  const dispatch = useAppDispatch()
  // Read without demanding a provider: outside a search instance saving still works, but its two
  // events aren't sent.
  const instance = useContext(SearchContext)
  const saved = useMemoizedAppSelector(
    makeSelectSavedSearchWithSearchCriteria,
    (state, select) => select(state, { criteria })?.value,
  )

  async function save(onError: ErrorHandler) {
    if (instance) dispatch(search_save_search_tap.trackThunk(instance))
    // Matches only the fulfilled action, so a failed save gives false and sends no completed
    // event.
    const isDone = addSavedSearch.fulfilled.match(await dispatch(addSavedSearch({ criteria }), onError))
    if (isDone && instance) dispatch(search_save_search_completed.trackThunk(instance))
    return isDone
  }

  async function remove(tapSource: SavedSearchTapSource, onError?: ErrorHandler) {
    // A search that is still being saved has no id to be removed by.
    if (!saved?.id) return false
    // Sent before the request, so it also counts a tap whose deletion then fails.
    dispatch(saved_search_remove_tap.trackThunk({ tapSource }))
    return deleteSearchCondition.fulfilled.match(await dispatch(deleteSearchCondition({ id: saved.id }), onError))
  }

  return { saved, save, remove }
}
