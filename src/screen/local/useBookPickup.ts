/*
 * Confirms a pickup time for a local order and boils the result down to what the calling screen
 * has to do next. The request runs inside `runOrderAction`, and its failures go to a dialog built
 * by the first hook. A caller therefore handles no error of its own and reads only `booking` or
 * `needsNewTimes`.
 */
import { useTranslation } from 'react-i18next'
import { findDefaultAddress } from '@/core/address/addressSelectors'
import { refusalOf } from '@/core/api/apiError'
import { postConfirmedLocalPickupTime } from '@/core/api/endpoints/local'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import { api, type Fields } from '@/schema/api'
import { runOrderAction } from '@/screen/order/orderOperations'
import { hasOrderMovedOn, isTimeGone } from './localOperations'

/** The error dialog. Where the order has moved on, its button leads out of the flow. */
export function useShowPickupError(leave: () => void): ErrorHandler {
  const { t } = useTranslation()
  const showDialogOnError = useShowDialogOnError()
  const wayOut = { primaryButtonProps: { title: t('local-delivery:back-to-order'), onPress: leave } }
  return (result) => showDialogOnError(hasOrderMovedOn(result.apiError?.error) ? wayOut : {})(result)
}

/** Books the pickup and tells of a failure itself. There is no `booking` unless it succeeded. */
export function useBookPickup(leave: () => void) {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const showError = useShowPickupError(leave)

  return async (orderId: string, fields: Fields<api.PostLocalTransactionConfirmPickupTimeRequest>) => {
    const data = new api.PostLocalTransactionConfirmPickupTimeRequest(fields)
    // Read from the store at the moment of the call, so the request carries the address held then,
    // even if it changed after the last render.
    const address = findDefaultAddress(store.getState().entity.deliverAddresses)
    const send = () => dispatch(postConfirmedLocalPickupTime({ orderId, data, address }), showError)
    const outcome = await dispatch(runOrderAction(orderId, send))
    if (outcome && postConfirmedLocalPickupTime.fulfilled.match(outcome)) return { booking: outcome.payload }
    // The outcome can be missing. Then `needsNewTimes` is false, and the caller neither moves on
    // nor asks for other times.
    return { needsNewTimes: !!outcome && isTimeGone(refusalOf(outcome)) }
  }
}
