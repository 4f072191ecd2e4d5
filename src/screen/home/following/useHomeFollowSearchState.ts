import { useState } from 'react'
import { getFollowingItems } from '@/core/api/endpoints/me'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useSearchInstance, useSearchOnChange, useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { initialSearchResult, type SearchResultState } from '@/core/search/state/searchState'
import { useLatestDispatch } from '@/core/store/useLatestDispatch'
import { randomUUID } from '@/platform/crypto'
import { useBusyAction } from '@/util/useBusyAction'

const PAGE_SIZE = 50
const NOT_STARTED = initialSearchResult()

/** The items of followed sellers, kept in a search instance of the tab's own. */
export function useHomeFollowSearchState() {
  const dispatchLatest = useLatestDispatch()
  const showToastOnError = useShowToastOnError()
  const pull = useBusyAction()
  const [searchContext] = useState(() => ({ id: `${randomUUID()}-following-item-tab` }))
  const { id } = searchContext
  const result = useSearchValue(id, (held) => held) ?? NOT_STARTED
  // Items found for other filters would contradict the chips above them.
  const isCurrent = result.searchedVersion === result.criteriaVersion
  const itemIds = isCurrent ? result.itemIds : NOT_STARTED.itemIds

  function loadFirstPage({ criteria }: SearchResultState) {
    const query = { searchId: id, limit: PAGE_SIZE, searchCriteria: criteria, isInitialLoad: !criteria }
    return dispatchLatest(getFollowingItems(query), itemIds.length > 0 ? showToastOnError() : undefined)
  }

  function loadMore() {
    const { nextKey, criteria, isFetching, isPaginating } = result
    if (!nextKey || !isCurrent || isFetching || isPaginating) return
    dispatchLatest(getFollowingItems({ searchId: id, limit: PAGE_SIZE, searchCriteria: criteria, startKey: nextKey }))
  }

  useSearchInstance(id)
  useSearchOnChange(id, loadFirstPage)

  return {
    searchContext,
    facetGroups: result.facetGroups,
    itemIds,
    status: firstPageStatusOf(result, isCurrent),
    nextPageStatus: nextPageStatusOf(result),
    isRefreshing: pull.isBusy,
    refresh: () => pull.run(() => loadFirstPage(result)),
    loadMore,
  } as const
}

function firstPageStatusOf(result: SearchResultState, isCurrent: boolean) {
  if (result.hasErrorInLastSearchApiCall) return 'failed'
  return isCurrent ? 'loaded' : 'loading'
}

function nextPageStatusOf(result: SearchResultState) {
  if (result.isPaginating) return 'loading'
  return result.hasNextPageFailed ? 'failed' : 'idle'
}
