/*
 * Sends the cancellation request as an order action and then either opens the success screen or
 * reloads the order. The plain hook offers callbacks around the request; the loading variant uses
 * them to block and release the item's interaction.
 */
import { cancelTransaction } from '@/core/api/endpoints/transaction'
import { openRoute } from '@/core/navigation/openRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { reloadOrderQuietly, runOrderAction } from '../orderOperations'
import { setBlockingInteraction } from '../orderStatusSlice'
import { useAlertOnError } from '../useOrderStatusCriticalAction'

type Cancellation = { cancelReasonId: string; orderId: string; isSeller: boolean }
type Callbacks = { onLoading?: () => void; onComplete?: () => void; onSuccess?: () => void }

/** `onComplete` runs whatever the outcome; after a success follow `onSuccess` and the confirmation screen. */
export function useCancelTransaction() {
  const dispatch = useAppDispatch()
  const alertOnError = useAlertOnError()

  return ({ cancelReasonId, orderId, isSeller, onLoading, onComplete, onSuccess }: Cancellation & Callbacks) =>
    void dispatch(
      runOrderAction(orderId, async () => {
        onLoading?.()
        const outcome = await dispatch(
          cancelTransaction(new api.PostTransactionCancelRequest({ cancelReasonId, orderId })),
          alertOnError,
        )
        // This runs before the outcome is examined, so a failed request releases the blocked
        // screen too. A rejected thunk resolves to an action and does not throw, which is why this
        // line is still reached.
        onComplete?.()
        // The error has gone to `alertOnError` by now; the reload brings in the order's current
        // state, which may explain the failure.
        if (!cancelTransaction.fulfilled.match(outcome)) return dispatch(reloadOrderQuietly(orderId))
        onSuccess?.()
        // From the root: the callbacks may have removed the calling screen.
        const params = { isSeller, isFirstCancelSeller: outcome.payload.isFirstCancelSeller }
        return openRoute('OrderCancellation', { screen: 'OrderCancellationSuccess', params })
      }),
    )
}

export function useCancelTransactionWithLoading() {
  const dispatch = useAppDispatch()
  const cancel = useCancelTransaction()

  return ({ itemId, ...cancellation }: Cancellation & { itemId: string }) => {
    // `block(true)` only builds a callback. The dispatch happens when `cancel` calls it, so the
    // flag is not raised before the order action starts.
    const block = (shouldBlockInteraction: boolean) => () =>
      dispatch(setBlockingInteraction({ itemId, shouldBlockInteraction }))
    cancel({ ...cancellation, onLoading: block(true), onComplete: block(false) })
  }
}
