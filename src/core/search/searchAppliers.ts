import { waitForState } from '@/core/store/waitForState'
import type { api } from '@/schema/api'
import { makeSelectIsSavedCriteria } from './state/savedSearchSelectors'
import { isEndOfSearch, selectSearchResult } from './state/searchSelectors'
import type { PaginationType } from './state/searchState'

/** Which search an item page was opened from. */
type SearchResultSource = { stateId: string; paginationType: PaginationType; componentName?: string }

const selectIsSaved = makeSelectIsSavedCriteria()

/** Waits for the instance's first page, and fails when its screen has closed. */
export async function applySearchResultState(request: api.TrackRequest, id: string) {
  const fields = await waitForState((state) => {
    const result = selectSearchResult(state, id)
    if (!result?.criteria || result.searchType === undefined || result.searchedVersion === undefined) return undefined
    return {
      searchCriteria: result.criteria,
      searchType: result.searchType,
      searchId: result.searchId ?? '',
      prevSearchId: result.prevSearchId ?? '',
      searchQueryId: result.queryId ?? '',
      saveSearchEnabled: selectIsSaved(state, { criteria: result.criteria }) ? 1 : 0,
      endlessSearchId: result.relatedSearchId ?? '',
      zorFilterInd: result.appliedFilters.length > 0,
      searchResultEnd:
        result.relatedSearchId === undefined ? isEndOfSearch(result) : result.items.nextKey === undefined,
    } satisfies Partial<api.TrackRequest>
  })
  Object.assign(request, fields)
}

/** For the events of an item page, given the `searchResult` of its source. */
export async function applySearchResultSource(request: api.TrackRequest, source: SearchResultSource | undefined) {
  request.componentName = source?.componentName ?? ''
  if (source?.stateId) await applySearchResultState(request, source.stateId)
  if (source?.paginationType === 'related') request.searchCriteria = null
  else request.endlessSearchId = ''
}
