/*
 * Ties a Home tab to its page in the store. The same `load` serves a return to the tab, a pull and
 * the error screen, while further pages go through `loadMore`.
 */
import { useCallback, useRef } from 'react'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { isLoading } from '@/core/store/loadable'
import { useReturns } from '@/core/ui/list/useReturns'
import { useScreenErrorHandling } from '@/core/ui/useScreenErrorHandling'
import { api } from '@/schema/api'
import { toMS } from '@/util/toMS'
import { useBusyAction } from '@/util/useBusyAction'
import { loadHomePage, paginateHomeRecommendedItems } from '../homeOperations'
import { selectHomeTabEntry } from '../homeSlice'

const MAX_AGE_MS = toMS({ min: 30 })

export function useHomePage(tab: api.HomeTab) {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const { data, status, failure, nextPageStatus } = useAppSelector((state) => selectHomeTabEntry(state, tab))
  const pull = useBusyAction()
  // Counts from the mount, so a page already held at that time is taken as fresh.
  const lastLoad = useRef(Date.now())

  const load = useCallback(async () => {
    const outcome = await dispatch(loadHomePage(tab))
    // A failed load leaves the time alone, so the age still runs from the last success.
    if (loadHomePage.fulfilled.match(outcome)) lastLoad.current = Date.now()
  }, [dispatch, tab])

  useReturns(
    useCallback(
      (freshFor) => {
        // Read at the moment of the return, so the callback need not change with every change of
        // the entry.
        const held = selectHomeTabEntry(store.getState(), tab)
        // A seller's listings and earnings change on other screens.
        const maxAge = tab === api.HomeTab.SELL ? freshFor : MAX_AGE_MS
        const isOld = Date.now() - lastLoad.current >= maxAge
        // Outside the SELL tab a page loaded 31 minutes ago is loaded again, one of 10 minutes
        // only if it is out of date, idle or failed.
        if (held.isOutOfDate || isOld || held.status === 'idle' || held.status === 'failed') load()
      },
      [load, store, tab],
    ),
  )

  function loadMore() {
    // Without data there is no `next` key to ask with.
    if (tab === api.HomeTab.FOR_YOU && data) dispatch(paginateHomeRecommendedItems({ next: data.next }))
  }

  const { errorScreenOverlay } = useScreenErrorHandling({
    errorMessage: failure?.message,
    isLoading: isLoading({ status }),
    isEmpty: !data,
    onRefresh: load,
  })

  return {
    hasPage: !!data,
    isRefreshing: pull.isBusy,
    nextPageStatus,
    errorScreenOverlay,
    // Only a pull sets `isRefreshing`; a reload on return shows no such sign.
    refresh: () => pull.run(load),
    loadMore,
  }
}
