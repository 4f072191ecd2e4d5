import { useEffect, useMemo, useState } from 'react'
import { useShowGenericToastOnError } from '@/core/api/toastOnError'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useSearchInstance, useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { useSearchItems } from '@/core/search/hooks/useSearchItems'
import { paginateSearchResult, refreshSearchResult } from '@/core/search/operations/searchOperations'
import { isEndOfSearch, makeSelectAppliedFilterCount } from '@/core/search/state/searchSelectors'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { faceOf } from '@/core/store/pagedList'
import { api } from '@/schema/api'

const SEARCHABLE_FROM = 24

/** One seller's items, newest first, in a search instance of the screen's own. */
export function useProfileItems(id: string, userId: string) {
  const dispatch = useAppDispatch()
  const showGenericToastOnError = useShowGenericToastOnError()
  const exists = useSearchInstance(id)
  const appliedFilterCount = useMemoizedAppSelector(makeSelectAppliedFilterCount, (state, select) =>
    select(state, { id }),
  )
  const hasTags = useExperiment('app-hashtag-in-public-profile') === BaseExperimentVariant.EXPERIMENT
  const context = hasTags ? 'profileWithHashtag' : 'profile'
  const items = useSearchItems(id, {
    search: ({ criteria }) => criteria && refreshSearchResult({ id, context }),
    // After the end a search would go on with other sellers' items.
    nextPage: (result) => !isEndOfSearch(result) && paginateSearchResult({ id }),
    onError: showGenericToastOnError(),
  })
  const isNarrowed = useSearchValue(id, ({ criteria }) => !!criteria?.keyword) || appliedFilterCount > 0
  const total = useSearchValue(id, ({ numTotalResults }) => numTotalResults) ?? 0
  const numItems = items.rows.length > 0 ? total : 0
  const face = faceOf(items)
  const emptyFace = isNarrowed ? 'narrowed' : 'whole'

  useEffect(() => {
    const criteria = new api.SearchCriteria({ sellerId: [Number(userId)], sort: api.SearchCriteria.Sort.NEWEST })
    if (exists) dispatch(searchActions.updateCriteria({ id, criteria }))
  }, [dispatch, exists, id, userId])

  return {
    searchContext: useMemo(() => ({ id }), [id]),
    // Always "loaded": the header stays, and `face` says what stands below it while there are no rows.
    list: { ...items, status: 'loaded', isRefreshing: items.isRefreshing && items.rows.length > 0 } as const,
    face: face === 'empty' ? emptyFace : face,
    numItems,
    appliedFilterCount,
    field: useKeywordField(id, numItems),
  } as const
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
