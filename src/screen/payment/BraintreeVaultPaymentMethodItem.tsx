/*
 * Draws the payment row of a PayPal or Venmo account and handles choosing, connecting and deleting
 * it. Pressing a saved account makes it the default and finishes the choice. Pressing a
 * placeholder only marks its kind as connecting, through the parent, which brings up the connect
 * button; a successful connection then finishes the choice the same way. Work that takes time goes
 * through one busy action.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useLogin } from '@/core/account/useLogin'
import { setDefaultPaymentMethod } from '@/core/api/endpoints/payment'
import { ConnectToPayPalButton, ConnectToVenmoButton } from '@/core/payment/connect/ConnectButtons'
import { useConnectToPayPal, useConnectToVenmo } from '@/core/payment/connect/connectHooks'
import { InstallVenmoDialog } from '@/core/payment/connect/InstallVenmoDialog'
import { PaymentMethodBody } from '@/core/payment/PaymentMethodBody'
import {
  paypal_regular_selected,
  venmo_delete_confirmed,
  venmo_delete_tapped,
  venmo_selected_unvaulted,
  venmo_selected_vaulted,
} from '@/core/payment/paymentEvents'
import { isBraintreeVaultPaymentMethodSelected, type MethodType } from '@/core/payment/paymentMethods'
import { DeleteMethodButton } from '@/core/payment/rows/DeleteMethodButton'
import { useMethodRow } from '@/core/payment/rows/useMethodRow'
import { useAppDispatch } from '@/core/store/hooks'
import { RadioRow } from '@/core/ui/RadioRow'
import { spacings } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

type Props = {
  /** A saved account, or the placeholder of its kind. */
  paymentMethod: api.PaymentMethod
  isPayLaterSelected: boolean
  /**
   * The kind whose placeholder was pressed, if one was. The parent holds it and passes it to its
   * method rows, so at most one kind is connecting at a time.
   */
  connectingTo?: MethodType
  onConnecting: () => void
  onSelected: () => void
}

/** The row of PayPal or Venmo. */
export function BraintreeVaultPaymentMethodItem(props: Props) {
  const { paymentMethod: method, isPayLaterSelected, connectingTo } = props
  const { t } = useTranslation()
  const { isVenmo, isDeletable, venmoTrouble, forgetVenmoTrouble, choose, connect, remove } = useVaultRow(props)
  const ConnectButton = isVenmo ? ConnectToVenmoButton : ConnectToPayPalButton
  const username = method.venmoAccount?.username
  // A saved Venmo account shows its username, a placeholder the general text. A saved one without
  // a username gets no subtitle, and neither does PayPal.
  const venmoSubtitle = username ? t('payment:venmo-username-placeholder', { username }) : t('payment:venmo-subtitle')

  return (
    <>
      <RadioRow
        isSelected={isBraintreeVaultPaymentMethodSelected(method, isPayLaterSelected, connectingTo)}
        end={isDeletable && <DeleteMethodButton onPress={remove} />}
        onPress={choose}
      >
        <PaymentMethodBody
          method={method}
          subtitle={isVenmo && (username || !method.id) ? venmoSubtitle : undefined}
          error={venmoTrouble === 'failed' ? t('payment:venmo-failed') : undefined}
        />
      </RadioRow>
      {connectingTo === method.type && <ConnectButton style={styles.connect} onPress={connect} />}
      {isVenmo && <InstallVenmoDialog isVisible={venmoTrouble === 'notInstalled'} onDismiss={forgetVenmoTrouble} />}
    </>
  )
}

/**
 * Holds the state and the handlers of the row, while the component above only draws.
 */
function useVaultRow({ paymentMethod: method, onConnecting, onSelected }: Props) {
  const dispatch = useAppDispatch()
  const { login } = useLogin()
  const { checkout, alertOnError, setPayLater, returnToCheckout, askToDelete, deleteSaved } = useMethodRow()
  const { run } = useBusyAction()
  const connectToPayPal = useConnectToPayPal()
  const connectToVenmo = useConnectToVenmo()
  // One value for both troubles, so the error text and the install dialog can't show together.
  // Undefined means none.
  const [venmoTrouble, setVenmoTrouble] = useState<'failed' | 'notInstalled'>()
  const isVenmo = method.type === api.PaymentMethod.Method.VENMO
  // A placeholder has an empty id; a saved account has one.
  const isConnected = method.id !== ''
  const id = checkout?.id

  // The common end of choosing and connecting: the parent forgets the connecting kind, pay later
  // is switched off, and only then is the checkout returned to.
  function finishChoice() {
    onSelected()
    setPayLater(false)
    returnToCheckout()
  }

  async function choose() {
    // Sent for a placeholder too, before it is known whether the choice will succeed. The Venmo
    // events tell the two cases apart.
    if (!isVenmo) dispatch(paypal_regular_selected.trackThunk({ id }))
    if (!isConnected) {
      // Nothing is saved yet. The parent now passes this kind back as connectingTo, and the
      // connect button appears below the row.
      onConnecting()
      if (isVenmo) dispatch(venmo_selected_unvaulted.trackThunk({ id }))
      return setPayLater(false)
    }
    const outcome = await dispatch(setDefaultPaymentMethod(method), alertOnError)
    // On failure the user has been alerted, and the screen stays open with the choice unfinished.
    if (!setDefaultPaymentMethod.fulfilled.match(outcome)) return
    if (isVenmo) dispatch(venmo_selected_vaulted.trackThunk({ id }))
    finishChoice()
  }

  // A connected account is the default method, so it counts as chosen.
  async function connect() {
    // Removes the error of an earlier try, so that it doesn't stand next to a new one.
    setVenmoTrouble(undefined)
    // Venmo reports its result through callbacks, PayPal as a returned value. Both reach
    // finishChoice only on success, so a canceled or failed try leaves the connect button in
    // place.
    if (isVenmo) {
      await connectToVenmo({
        showInstallVenmoDialog: () => setVenmoTrouble('notInstalled'),
        onSuccess: finishChoice,
        onError: () => setVenmoTrouble('failed'),
      })
    } else if (await connectToPayPal()) {
      finishChoice()
    }
  }

  function remove() {
    if (isVenmo) dispatch(venmo_delete_tapped.trackThunk())
    // The work is in the callback, so the row isn't busy while the question is open. The confirmed
    // event waits for the deletion to end.
    askToDelete(async () => {
      await run(() => deleteSaved(method))
      if (isVenmo) dispatch(venmo_delete_confirmed.trackThunk())
    })
  }

  // Deleting is offered only for a saved account and only outside a checkout.
  return {
    isVenmo,
    isDeletable: isConnected && !checkout,
    venmoTrouble,
    forgetVenmoTrouble: () => setVenmoTrouble(undefined),
    choose: () => run(choose),
    // The run begins inside the callback given to login, so the row isn't made busy before login
    // calls it.
    connect: () => login(() => run(connect)),
    remove,
  }
}

const styles = StyleSheet.create({
  connect: { marginHorizontal: spacings.xSmall, marginBottom: spacings.xSmall },
})
