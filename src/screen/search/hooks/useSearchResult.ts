import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { logOnError } from '@/core/api/logOnError'
import { useSearchOnChange, useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { paginateSearchResult, refreshSearchResultWithTracking } from '@/core/search/operations/searchOperations'
import { isOutdated } from '@/core/search/state/searchSelectors'
import type { SearchResultState } from '@/core/search/state/searchState'
import { useAppDispatch } from '@/core/store/hooks'
import type { PagedList } from '@/core/store/pagedList'
import { useScreenErrorHandling } from '@/core/ui/useScreenErrorHandling'

function nextPageStatusOf({ isPaginating, hasNextPageFailed }: SearchResultState): PagedList<string>['nextPageStatus'] {
  if (isPaginating) return 'loading'
  return hasNextPageFailed ? 'failed' : 'idle'
}

function failureOf(result: SearchResultState) {
  if (!result.hasErrorInLastSearchApiCall) return undefined
  // Items of other criteria must not stay as if they were the answer.
  return isOutdated(result) || result.itemIds.length === 0 ? 'withoutItems' : 'overItems'
}

/** Runs an instance's searches and pages. */
export function useSearchResult(id: string) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const [message, setMessage] = useState<string>()
  const isFetching = useSearchValue(id, (result) => result.isFetching) ?? false
  const failure = useSearchValue(id, failureOf)

  function search() {
    dispatch(refreshSearchResultWithTracking({ id }), (errorResult) => {
      logOnError(errorResult)
      setMessage(errorResult.friendlyErrorMessage)
    })
  }
  useSearchOnChange(id, ({ criteria }) => criteria && search())

  const { errorScreenOverlay } = useScreenErrorHandling({
    errorMessage: failure ? (message ?? t('common:unknown-error')) : undefined,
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
