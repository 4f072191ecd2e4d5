/*
 * Fetches the weight information of a shipped order and shapes it into the data that the shipping
 * adjustment screen takes. The backend's two kinds of finding become one value told apart by its
 * type.
 */
import { useCallback } from 'react'
import { postShippingWeightInfo } from '@/core/api/endpoints/shipping'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppDispatch } from '@/core/store/hooks'
import { api } from '@/schema/api'
import type { ShippingAdjustmentData } from '../routes'

type Check = { orderId: string; onSuccess?: () => void; onDismissError?: () => void }

/** Asks whether the carrier found the package heavier than its label. Nothing when it didn't, or on a failure. */
export function useFetchPostShippingWeightInfo() {
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()

  // Memoized so that callers can list the function among the dependencies of an effect.
  return useCallback(
    async ({ orderId, onSuccess, onDismissError }: Check): Promise<ShippingAdjustmentData | undefined> => {
      const data = new api.PostShippingWeightInfoRequest({ orderId })
      const outcome = await dispatch(postShippingWeightInfo({ data }), showDialogOnError({ onDismiss: onDismissError }))
      if (!postShippingWeightInfo.fulfilled.match(outcome)) return undefined
      // Called on any successful answer, even one with no adjustment to report, and before the
      // result is returned.
      onSuccess?.()
      const { overweightInfo, underpaidInfo } = outcome.payload
      // Overweight takes precedence: if both findings are present, the underpaid one is dropped.
      if (overweightInfo) return { type: 'overweight', ...overweightInfo }
      return underpaidInfo ? { type: 'underpaid', ...underpaidInfo } : undefined
    },
    [dispatch, showDialogOnError],
  )
}
