import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef } from 'react'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { isLoading } from '@/core/store/loadable'
import { useScreenErrorHandling } from '@/core/ui/useScreenErrorHandling'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { loadHomePage, paginateHomeRecommendedItems } from '../homeOperations'
import { selectHomeTabEntry } from '../homeSlice'

const MAX_AGE_MS = 30 * 60_000

export function useHomePage(tab: api.HomeTab) {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const { data, status, failure, nextPageStatus } = useAppSelector((state) => selectHomeTabEntry(state, tab))
  const pull = useBusyAction()
  const lastLoad = useRef(Date.now())

  const load = useCallback(async () => {
    const outcome = await dispatch(loadHomePage(tab))
    if (loadHomePage.fulfilled.match(outcome)) lastLoad.current = Date.now()
  }, [dispatch, tab])

  useFocusEffect(
    useCallback(() => {
      const held = selectHomeTabEntry(store.getState(), tab)
      const isOld = Date.now() - lastLoad.current > MAX_AGE_MS
      const isMissing = held.status === 'idle' || held.status === 'failed'
      // A seller's listings and earnings change on other screens.
      if (tab === api.HomeTab.SELL || held.isOutOfDate || isOld || isMissing) load()
    }, [load, store, tab]),
  )

  function loadMore() {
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
    refresh: () => pull.run(load),
    loadMore,
  }
}
