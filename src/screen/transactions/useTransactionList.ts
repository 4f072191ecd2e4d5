/*
 * Gives a tab its paged list from the store and runs small refreshes each time its screen gains
 * focus. A row reports its id through `onSelectInProgressTransaction` before the order opens, and
 * the next focus fetches the status for that id.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef } from 'react'
import { fetchBuyingTransactionStatus, fetchSellingTransactionStatus } from '@/core/api/endpoints/profile'
import { getTodoCount } from '@/core/api/endpoints/todo'
import { doNothingOnError } from '@/core/api/errorHandlers'
import { type AppThunk, useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { PendingOperation } from '@/core/store/types'
import { usePagedList } from '@/core/ui/list/usePagedList'
import { selectTab, type TransactionSide } from './myTransactionsSlice'

/**
 * Passed on as the list's `freshFor`, one minute; `isOutOfDate` cuts that to zero.
 */
const FRESH_FOR_MS = 60_000

type Options = {
  side: TransactionSide
  tab: number
  subject?: string
  load: (nextPageToken?: string) => AppThunk<PendingOperation>
}

/** One tab's list. A quick return refreshes only the row whose order was opened, and the count of to-dos. */
export function useTransactionList({ side, tab, subject, load }: Options) {
  const dispatch = useAppDispatch()
  const isOutOfDate = useAppSelector((state) => selectTab(state, side, tab)?.isOutOfDate)
  const list = usePagedList({
    select: (state) => selectTab(state, side, tab)?.list,
    load,
    subject,
    freshFor: isOutOfDate ? 0 : FRESH_FOR_MS,
  })
  // A ref, since noting the id must not draw the list again.
  const openedItemId = useRef<string>(undefined)

  useFocusEffect(
    useCallback(() => {
      const fetchStatus = side === 'buying' ? fetchBuyingTransactionStatus : fetchSellingTransactionStatus
      // The first focus has no id and fetches just the count. Errors are ignored and the id is
      // cleared either way, so a failed status fetch is not repeated on the next focus.
      if (openedItemId.current) dispatch(fetchStatus({ itemID: openedItemId.current }), doNothingOnError())
      openedItemId.current = undefined
      dispatch(getTodoCount())
    }, [dispatch, side]),
  )

  // Keeps one identity, which `renderRow` and the memoised rows rely on.
  const onSelectInProgressTransaction = useCallback((itemId: string) => {
    openedItemId.current = itemId
  }, [])

  return { list, onSelectInProgressTransaction }
}
