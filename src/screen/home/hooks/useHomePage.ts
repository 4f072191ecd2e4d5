import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { useScreenErrorHandling } from '@/core/ui/useScreenErrorHandling'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { loadHomePage, paginateHomeRecommendedItems } from '../homeOperations'
import { selectHomeTabEntry } from '../homeSlice'

const MAX_AGE_MS = 30 * 60_000

export function useHomePage(tab: api.HomeTab) {
  const { t } = useTranslation()
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const { data, status, errorMessage, nextPageStatus } = useAppSelector((state) => selectHomeTabEntry(state, tab))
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
      const isMissing = !held.data && held.status !== 'loading'
      // A seller's listings and earnings change on other screens.
      if (tab === api.HomeTab.SELL || held.isOutOfDate || isOld || isMissing) load()
    }, [load, store, tab]),
  )

  function loadMore() {
    if (tab === api.HomeTab.FOR_YOU && data) dispatch(paginateHomeRecommendedItems({ next: data.next }))
  }

  const { errorScreenOverlay } = useScreenErrorHandling({
    errorMessage: status === 'failed' ? (errorMessage ?? t('common:unknown-error')) : undefined,
    isLoading: status === 'loading',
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
