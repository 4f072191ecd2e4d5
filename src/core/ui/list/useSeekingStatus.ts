import { useEffect, useEffectEvent } from 'react'
import type { PagedList, PageKey } from '@/core/store/pagedList'

type List = Pick<PagedList<unknown, PageKey>, 'rows' | 'status' | 'nextKey' | 'nextPageStatus'>

/**
 * A page can be empty although the list goes on, and nobody can scroll on from there: this does, until rows come.
 * Gives the status to show.
 */
export function useSeekingStatus({ rows, status, nextKey, nextPageStatus }: List, loadMore: () => void) {
  const isSeeking = rows.length === 0 && nextKey !== undefined && (status === 'loaded' || status === 'refreshing')
  const emptyPageKey = isSeeking && status === 'loaded' && nextPageStatus === 'idle' ? nextKey : undefined
  const seek = useEffectEvent(loadMore)
  useEffect(() => {
    if (emptyPageKey !== undefined) seek()
  }, [emptyPageKey])

  if (!isSeeking) return status
  return nextPageStatus === 'failed' ? 'failed' : 'loading'
}
