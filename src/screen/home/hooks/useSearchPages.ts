/*
 * Keeps the pages of a search in component state and changes them with the paged list helpers that
 * slices use too. The first page loads at mount; the caller asks for each further one by passing
 * its key to `loadPage`.
 */
import { createNextState } from '@reduxjs/toolkit'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { getSearchResult } from '@/core/api/endpoints/search'
import { emptyPagedList, type PagedList, pageArrived, pageFailed, pageRequested } from '@/core/store/pagedList'
import { useLatestDispatch } from '@/core/store/useLatestDispatch'
import { api } from '@/schema/api'

const PAGE_SIZE = 100

/** The results of one search, page by page, for as long as the component lives. */
export function useSearchPages(criteria: api.SearchCriteria) {
  const dispatch = useLatestDispatch()
  const [list, setList] = useState(emptyPagedList<string>)
  // Taken from each successful answer and sent with the next request; the first request has none.
  const initRequestTime = useRef<number>(undefined)
  // The list can report its end twice before it is drawn again.
  const isLoading = useRef(false)

  // The helpers change what they are given, so they get a draft. `void` drops the recipe's result,
  // which Immer would take for a new state.
  const change = (recipe: (draft: PagedList<string>) => unknown) =>
    setList((held) => createNextState(held, (draft) => void recipe(draft)))

  async function loadPage(startKey?: string) {
    if (isLoading.current) return
    isLoading.current = true
    const request = new api.SearchRequest({
      criteria,
      startKey,
      limit: PAGE_SIZE,
      initRequestTime: initRequestTime.current,
    })
    const pending = dispatch(getSearchResult({ request }))
    // The promise of a dispatched thunk carries its `requestId`, so it can stand in for the
    // action's `meta`.
    change((draft) => pageRequested(draft, { meta: pending }, startKey))

    const action = await pending
    // Cleared before the outcome is looked at, so a failed page can be asked for again.
    isLoading.current = false
    if (!getSearchResult.fulfilled.match(action)) return change((draft) => pageFailed(draft, action))
    const { itemIds, nextKey } = action.payload
    initRequestTime.current = action.payload.initRequestTime
    change((draft) => pageArrived(draft, action, { rows: itemIds, nextKey }))
  }

  const loadFirstPage = useEffectEvent(() => void loadPage())
  useEffect(() => loadFirstPage(), [])

  return { list, loadPage }
}
