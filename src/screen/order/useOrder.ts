/*
 * Reads the item id from the current route and gives the matching order, the user's side in it,
 * and helpers bound to that item. Components of the order page call it instead of passing these
 * values down.
 */
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { illegalState } from '@/util/illegalState'
import { isNonNullObject } from '@/util/values'
import type { OrderEvent } from './orderEvents'
import { getContactPath } from './orderOperations'
import { makeSelectUserIsSeller, selectOrder } from './orderStatusSlice'

/** The order of the route's `itemId`, as far as it has loaded. */
export function useOrder() {
  const dispatch = useAppDispatch()
  const helpCenter = useHelpCenter()
  const params: unknown = useAppRoute().params
  const itemId = isNonNullObject(params) ? params.itemId : undefined
  // Stops at once on a route without a string itemId, so everything below can rely on it.
  if (typeof itemId !== 'string') throw illegalState('useOrder.ts')
  const order = useAppSelector((state) => selectOrder(state, itemId))
  const isSeller = useMemoizedAppSelector(makeSelectUserIsSeller, (state, select) => select(state, { itemId }))

  // Until the order has loaded, order is undefined and orderId an empty string, while itemId is
  // there from the first render.
  return {
    itemId,
    order,
    orderId: order?.orderId ?? '',
    isSeller,
    // The result is dropped, so callers can't wait for the event.
    track: (event: OrderEvent) => void dispatch(event.trackThunk({ itemId })),
    openContactPage: () =>
      helpCenter.openPath(HelpCenterUrlPaths.CONTACT.dynamic(getContactPath({ isSeller, itemId }))),
  }
}
