import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef, useState } from 'react'
import { doNothing } from '@/core/api/errorHandlers'
import { errorResultOf } from '@/core/api/errorResult'
import { fetchHistoryPage } from '@/core/item/historiesSlice'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { canLoadNextPage } from '@/core/store/pagedList'
import { useToast } from '@/core/ui/toast/useToast'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'

const FOCUS_THROTTLE_MS = 60_000

export function useHistory() {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const toast = useAutoUpdatedRef(useToast())
  const list = useAppSelector((state) => state.histories)
  const [isRefreshing, setIsRefreshing] = useState(true)
  const lastFocusLoad = useRef(Number.NEGATIVE_INFINITY)

  const load = useCallback(async () => {
    const failure = errorResultOf(await dispatch(fetchHistoryPage(), doNothing))
    setIsRefreshing(false)
    if (failure && store.getState().histories.rows.length > 0) toast.current.showToast(failure.friendlyErrorMessage)
  }, [dispatch, store, toast])

  useFocusEffect(
    useCallback(() => {
      if (Date.now() - lastFocusLoad.current < FOCUS_THROTTLE_MS) return
      lastFocusLoad.current = Date.now()
      load()
    }, [load]),
  )

  function refresh() {
    setIsRefreshing(true)
    load()
  }

  function loadMore() {
    const held = store.getState().histories
    if (canLoadNextPage(held)) dispatch(fetchHistoryPage(held.nextKey), doNothing)
  }

  return { list, isRefreshing, refresh, loadMore }
}
