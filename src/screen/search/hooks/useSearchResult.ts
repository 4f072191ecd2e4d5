/*
 * Starts the searches of one instance and translates its state into what a result list shows:
 * fetching, the status of the next page and an error overlay. A change of criteria leads to a
 * search by itself, while `search` and `loadMore` are there for the caller to start one.
 */
import { useSearchOnChange, useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { paginateSearchResult, refreshSearchResultWithTracking } from '@/core/search/operations/searchOperations'
import { isOutdated } from '@/core/search/state/searchSelectors'
import type { SearchResultState } from '@/core/search/state/searchState'
import type { PagedList } from '@/core/store/pagedList'
import { useAbortingDispatch } from '@/core/store/useAbortingDispatch'
import { useScreenErrorHandling } from '@/core/ui/useScreenErrorHandling'

/**
 * Loading is checked first, so a retry after a failed page shows as loading even if the failure
 * flag is still set.
 */
function nextPageStatusOf({ isPaginating, hasNextPageFailed }: SearchResultState): PagedList<string>['nextPageStatus'] {
  if (isPaginating) return 'loading'
  return hasNextPageFailed ? 'failed' : 'idle'
}

/**
 * Tells an error that replaces the list from one shown over it. With 20 items for the current
 * criteria it is 'overItems'; with no items, or with 20 items of older criteria, it is
 * 'withoutItems'.
 */
function failureOf(result: SearchResultState) {
  if (!result.hasErrorInLastSearchApiCall) return undefined
  // Items of other criteria must not stay as if they were the answer.
  return isOutdated(result) || result.itemIds.length === 0 ? 'withoutItems' : 'overItems'
}

/** Runs an instance's searches and pages. */
export function useSearchResult(id: string) {
  const dispatch = useAbortingDispatch()
  const message = useSearchValue(id, (result) => result.errorMessage)
  const isFetching = useSearchValue(id, (result) => result.isFetching) ?? false
  const failure = useSearchValue(id, failureOf)

  const search = () => void dispatch(refreshSearchResultWithTracking({ id }))
  // Nothing is searched until the instance has criteria.
  useSearchOnChange(id, ({ criteria }) => criteria && search())

  // The message is passed on only together with a failure, and a refresh from the error display
  // runs the same search again.
  const { errorScreenOverlay } = useScreenErrorHandling({
    errorMessage: failure ? message : undefined,
    isLoading: isFetching,
    isEmpty: failure === 'withoutItems',
    onRefresh: search,
  })

  return {
    isFetching,
    errorScreenOverlay,
    nextPageStatus: useSearchValue(id, nextPageStatusOf),
    search,
    loadMore: () => void dispatch(paginateSearchResult({ id })),
  }
}
