import { getOrderStatusDetails } from '@/core/api/endpoints/orderStatus'
import { getTodoCount } from '@/core/api/endpoints/todo'
import type { AppThunk } from '@/core/store/hooks'
import { actionEnded, actionStarted } from './orderStatusSlice'

/**
 * One action an order at a time: nothing happens while an earlier one runs. `action` should await the reload that it
 * starts, so that the order's screens stay covered until they show what has become of it.
 */
export const runOrderAction =
  <Result>(orderId: string, action: () => Promise<Result>): AppThunk<Promise<Result | undefined>> =>
  async (dispatch, getState) => {
    if (getState().orderStatus.busyOrderIds.includes(orderId)) return undefined
    const resets = getState().system.userDataResets
    dispatch(actionStarted(orderId))
    try {
      return await action()
    } finally {
      if (getState().system.userDataResets === resets) {
        dispatch(actionEnded(orderId))
        dispatch(getTodoCount())
      }
    }
  }

/** For after a failed action: the other side may have moved the order on, or only the answer was lost. */
export const reloadOrderQuietly =
  (orderId: string): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const held = Object.entries(getState().orderStatus.details).filter(([, { data }]) => data?.orderId === orderId)
    return Promise.all(held.map(([id]) => dispatch(getOrderStatusDetails({ id }))))
  }

/** For `HelpCenterUrlPaths.CONTACT.dynamic`. */
export function getContactPath({ isSeller, itemId }: { isSeller: boolean; itemId?: string }) {
  return `${isSeller ? 'sale' : 'purchase'}${itemId === undefined ? '' : `?itemId=${encodeURIComponent(itemId)}`}`
}
