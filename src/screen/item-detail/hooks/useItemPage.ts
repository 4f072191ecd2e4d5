import { useEffect, useState } from 'react'
import { doNothingOnError } from '@/core/api/errorHandlers'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { canPaginateItem, paginateItemDetails } from '@/core/item/itemOperations'
import { selectIsItemGone } from '@/core/item/itemSelectors'
import { useAppSelector } from '@/core/store/hooks'
import { useAbortingDispatch } from '@/core/store/useAbortingDispatch'
import { useBusyAction } from '@/util/useBusyAction'
import { useRefreshItemDetails } from './useRefreshItemDetails'

export function useItemPage() {
  const showToastOnError = useShowToastOnError()
  const { itemId } = useItemDetailContext().itemDetailState.args
  const { load, hasAsked } = useRefreshItemDetails()
  const pull = useBusyAction()
  const loadNextPage = useNextPage(itemId)
  const isGone = useAppSelector((state) => selectIsItemGone(state, itemId))
  const data = useAppSelector((state) => state.item.details[itemId]?.data)
  const failure = useAppSelector((state) => state.item.details[itemId]?.failure)

  function chooseStatus() {
    // Until then a held failure is that of an earlier visit.
    if (!hasAsked) return 'loading'
    if (isGone) return 'gone'
    if (data) return 'ready'
    return failure ? 'failed' : 'loading'
  }

  return {
    itemId,
    status: chooseStatus(),
    data,
    isPulled: pull.isBusy,
    hasNextPageFailed: failure === 'nextPage',
    retry: () => load(),
    refresh: () => pull.run(() => load(showToastOnError())),
    loadNextPage,
  } as const
}

/** A list reports its end only once, so the wish is kept while a reload runs. */
function useNextPage(itemId: string) {
  const dispatch = useAbortingDispatch()
  const [isWanted, setIsWanted] = useState(false)
  const isDue = useAppSelector((state) => {
    const entry = state.item.details[itemId]
    const showsOldPage = !!entry && !entry.failure && entry.pages.length > entry.freshPageCount
    return (isWanted || showsOldPage) && canPaginateItem(state, itemId)
  })

  useEffect(() => {
    if (!isDue) return
    setIsWanted(false)
    dispatch(paginateItemDetails(itemId), doNothingOnError())
  }, [dispatch, isDue, itemId])

  return () => setIsWanted(true)
}

export type ItemPage = ReturnType<typeof useItemPage>
