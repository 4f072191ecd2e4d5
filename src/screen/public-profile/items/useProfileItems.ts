import { useEffect, useMemo, useState } from 'react'
import { useShowGenericToastOnError } from '@/core/api/toastOnError'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useSearchInstance, useSearchOnChange, useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { paginateSearchResult, refreshSearchResult } from '@/core/search/operations/searchOperations'
import { isOutdated, makeSelectAppliedFilterCount } from '@/core/search/state/searchSelectors'
import { searchActions } from '@/core/search/state/searchSlice'
import { initialSearchResult, type SearchResultState } from '@/core/search/state/searchState'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

const SEARCHABLE_FROM = 24
const NOT_STARTED = initialSearchResult()

/** One seller's items, newest first, in a search instance of the screen's own. */
export function useProfileItems(id: string, userId: string) {
  const dispatch = useAppDispatch()
  const showGenericToastOnError = useShowGenericToastOnError()
  const pull = useBusyAction()
  const exists = useSearchInstance(id)
  const result = useSearchValue(id, (held) => held) ?? NOT_STARTED
  const appliedFilterCount = useMemoizedAppSelector(makeSelectAppliedFilterCount, (state, select) =>
    select(state, { id }),
  )
  const hasTags = useExperiment('app-hashtag-in-public-profile') === BaseExperimentVariant.EXPERIMENT
  // Items found for other filters would contradict the chips above them.
  const rows = result.hasErrorInLastSearchApiCall && isOutdated(result) ? NOT_STARTED.itemIds : result.itemIds
  const numItems = rows.length > 0 ? (result.numTotalResults ?? 0) : 0

  useEffect(() => {
    const criteria = new api.SearchCriteria({ sellerId: [Number(userId)], sort: api.SearchCriteria.Sort.NEWEST })
    if (exists) dispatch(searchActions.updateCriteria({ id, criteria }))
  }, [dispatch, exists, id, userId])

  function search() {
    const target = { id, context: hasTags ? 'profileWithHashtag' : 'profile' } as const
    return dispatch(refreshSearchResult(target), rows.length > 0 ? showGenericToastOnError() : undefined)
  }
  useSearchOnChange(id, ({ criteria }) => criteria && search())

  return {
    searchContext: useMemo(() => ({ id }), [id]),
    // Always "loaded": the header stays, and `face` says what stands below it while there are no rows.
    list: {
      rows,
      status: 'loaded',
      nextPageStatus: nextPageStatusOf(result),
      isRefreshing: pull.isBusy && rows.length > 0,
      refresh: () => void pull.run(search),
      // After the end a search would go on with other sellers' items.
      loadMore: () => void (result.isEndOfSearch || dispatch(paginateSearchResult({ id }))),
    } as const,
    face: faceOf(result, appliedFilterCount),
    numItems,
    appliedFilterCount,
    field: useKeywordField(id, numItems),
  }
}

function useKeywordField(id: string, numItems: number) {
  const dispatch = useAppDispatch()
  const [value, setValue] = useState('')
  const [largestTotal, setLargestTotal] = useState(0)
  if (numItems > largestTotal) setLargestTotal(numItems)
  if (largestTotal < SEARCHABLE_FROM && value === '') return undefined

  const searchFor = (keyword: string) => dispatch(searchActions.updateKeyword({ id, keyword }))
  return {
    value,
    onChangeText(text: string) {
      setValue(text)
      if (text === '') searchFor('')
    },
    onSubmitEditing: () => searchFor(value.trim()),
  }
}

function faceOf(result: SearchResultState, appliedFilterCount: number) {
  if (result.hasErrorInLastSearchApiCall && !result.isFetching) return 'failed'
  if (isOutdated(result)) return 'loading'
  return result.criteria?.keyword || appliedFilterCount > 0 ? 'narrowed' : 'whole'
}

function nextPageStatusOf(result: SearchResultState) {
  if (result.isPaginating) return 'loading'
  return result.hasNextPageFailed ? 'failed' : 'idle'
}
