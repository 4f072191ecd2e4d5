/*
 * Runs the operations that change an order, one after the other, within runOrderAction. A failure
 * is shown to the user and stops the rest; success starts a reload of the order and calls
 * onSuccess. Either way the order is reloaded before the answer is given, unless the caller has
 * switched off the reload after success.
 */
import { isFulfilled } from '@reduxjs/toolkit'
import { useTranslation } from 'react-i18next'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { type AppThunk, useAppDispatch } from '@/core/store/hooks'
import type { PendingOperation } from '@/core/store/types'
import { useAlert } from '@/core/ui/useAlert'
import type { OrderEvent } from './orderEvents'
import { reloadOrderQuietly, runOrderAction } from './orderOperations'
import { useFetchOrderStatus } from './useFetchOrderStatus'
import { useOrder } from './useOrder'

type CriticalAction = {
  /** Of several, each runs only after the one before has succeeded. */
  thunkAction: AppThunk<PendingOperation> | AppThunk<PendingOperation>[]
  trackingThunk?: OrderEvent
  errorType?: 'dialog' | 'alert'
  /**
   * Concerns success only. After a failure the order is reloaded in any case.
   */
  shouldReloadOrderStatus?: boolean
  /** At once, while the order reloads. */
  onSuccess?: () => void
}

export function useAlertOnError(): ErrorHandler {
  const { t } = useTranslation()
  const { showAlert } = useAlert()
  return ({ friendlyErrorMessage }) => showAlert({ title: t('common:error'), message: friendlyErrorMessage })
}

/** Gives the function that runs an action on the route's order. It answers, after the reload, whether all went well. */
export function useOrderStatusCriticalAction() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { orderId, track } = useOrder()
  const fetchOrderStatus = useFetchOrderStatus()
  const showDialogOnError = useShowDialogOnError()
  const alertOnError = useAlertOnError()

  return ({
    thunkAction,
    trackingThunk,
    errorType = 'dialog',
    shouldReloadOrderStatus = true,
    onSuccess,
  }: CriticalAction) =>
    dispatch(
      runOrderAction(orderId, async () => {
        // Sent before the operations, so it counts attempts and not successes.
        if (trackingThunk) track(trackingThunk)
        const onError = errorType === 'dialog' ? showDialogOnError({ title: t('common:error') }) : alertOnError
        // Flattening lets one operation and a list share the loop. If the second of three fails,
        // the third is never dispatched, but the first has already taken effect.
        for (const operation of [thunkAction].flat()) {
          if (isFulfilled(await dispatch(operation, onError))) continue
          // Earlier operations may have changed the order, so it is reloaded even though the
          // action as a whole failed.
          await dispatch(reloadOrderQuietly(orderId))
          return false
        }
        // Started but not yet awaited, so that onSuccess needn't wait for the network.
        const reload = shouldReloadOrderStatus ? fetchOrderStatus() : undefined
        onSuccess?.()
        // Keeps the run going until the reload has ended. The loader never rejects, so a failed
        // reload still answers true.
        await reload
        return true
      }),
    )
}
