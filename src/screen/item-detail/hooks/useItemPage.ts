import { doNothingOnError } from '@/core/api/errorHandlers'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { paginateItemDetails } from '@/core/item/itemOperations'
import { makeSelectItemStatus, useItemSelector } from '@/core/item/itemSelectors'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useRefreshItemDetails } from './useRefreshItemDetails'

export function useItemPage() {
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()
  const { itemId } = useItemDetailContext().itemDetailState.args
  const { load, hasAsked } = useRefreshItemDetails()
  const pull = useBusyAction()
  const itemStatus = useItemSelector(makeSelectItemStatus, itemId)
  const data = useAppSelector((state) => state.item.details[itemId]?.data)
  const failure = useAppSelector((state) => state.item.details[itemId]?.failure)

  function chooseStatus() {
    const { CANCEL, ADMIN_CANCEL } = api.Item.Status
    // Until then a held failure is that of an earlier visit.
    if (!hasAsked) return 'loading'
    if (failure === 'gone' || itemStatus === CANCEL || itemStatus === ADMIN_CANCEL) return 'gone'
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
    loadNextPage: () => dispatch(paginateItemDetails(itemId), doNothingOnError()),
  } as const
}

export type ItemPage = ReturnType<typeof useItemPage>
