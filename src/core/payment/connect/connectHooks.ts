/*
 * Connects a PayPal or Venmo account and reports success to the card verification around it, if
 * there is one. The hooks return functions that dispatch the thunks and look at the settled action
 * instead of catching errors. PayPal failures go to the dialog handler passed with the dispatch,
 * while Venmo failures are left to the caller's callbacks.
 */
import { use } from 'react'
import { doNothingOnError } from '@/core/api/errorHandlers'
import { errorResultOf } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { CheckoutContext } from '@/core/checkout/checkoutContext'
import { useAppDispatch } from '@/core/store/hooks'
import { VenmoNotInstalledError } from '@/util/errors'
import { Logger } from '@/util/logger'
import { CardVerificationContext } from '../paymentContexts'
import { paypal_regular_connect_account, venmo_connect_account } from '../paymentEvents'
import { addPayPal, addVenmo, getAddVenmoParameters } from '../paymentOperations'

/** Inside the card verification, a connected account takes the card's place and ends that flow. */
export function useAddPayPal() {
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  // Undefined outside the card verification, hence the optional call below.
  const verification = use(CardVerificationContext)

  return async () => {
    const outcome = await dispatch(addPayPal(), showDialogOnError())
    const failure = errorResultOf(outcome)
    if (failure) Logger.error(failure.friendlyErrorMessage)
    if (addPayPal.fulfilled.match(outcome)) verification?.complete()
    // Callers get false for a failure, not a rejected promise, so they needn't catch one.
    return addPayPal.fulfilled.match(outcome)
  }
}

/** Its function answers whether an account was connected. */
export function useConnectToPayPal() {
  const dispatch = useAppDispatch()
  const add = useAddPayPal()
  // Undefined outside a checkout; the event is sent all the same.
  const id = use(CheckoutContext)?.id

  return function connectToPayPal() {
    // Tracks the attempt, before it is known whether an account gets connected.
    dispatch(paypal_regular_connect_account.trackThunk({ id }))
    return add()
  }
}

/**
 * At most one of these runs per attempt. None runs if the outcome isn't fulfilled and
 * errorResultOf finds no failure in it.
 */
type VenmoCallbacks = { showInstallVenmoDialog: () => void; onSuccess?: () => void; onError: () => void }

export function useConnectToVenmo() {
  const dispatch = useAppDispatch()
  const verification = use(CardVerificationContext)
  const id = use(CheckoutContext)?.id

  return async function connectToVenmo({ showInstallVenmoDialog, onSuccess, onError }: VenmoCallbacks) {
    dispatch(venmo_connect_account.trackThunk({ id }))
    const authorized = await dispatch(getAddVenmoParameters(), doNothingOnError())
    // addVenmo needs the payload of the first step. If that step fails, its own action becomes the
    // outcome, so the branches below handle the failures of both.
    const outcome = getAddVenmoParameters.fulfilled.match(authorized)
      ? await dispatch(addVenmo(authorized.payload), doNothingOnError())
      : authorized

    const failure = errorResultOf(outcome)
    if (addVenmo.fulfilled.match(outcome)) {
      verification?.complete()
      onSuccess?.()
    } else if (outcome.payload instanceof VenmoNotInstalledError) {
      // Tested before the general failure, so a missing Venmo app leads to the install dialog and
      // not to onError and an error in the log.
      showInstallVenmoDialog()
    } else if (failure) {
      onError()
      Logger.error(failure.friendlyErrorMessage)
    }
  }
}
