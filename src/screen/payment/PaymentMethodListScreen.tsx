/*
 * Shows the payment methods a user can pick, in a checkout or on their own. The saved methods, the
 * supported kinds and the availability of Apple Pay go into makeSections, which gives two lists of
 * entries, and each entry is drawn by the row that fits it. The kind being connected is kept here,
 * above the rows, because choosing one row has to change how the others look.
 */
import { Fragment, use, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { CheckoutContext } from '@/core/checkout/checkoutContext'
import { selectCheckout } from '@/core/checkout/checkoutState'
import { buy_check_billing_applepay_tap } from '@/core/checkout/events/checkoutEvents'
import { ApplePayButton } from '@/core/payment/ApplePayButton'
import { checkApplePayAvailability, setupApplePay } from '@/core/payment/applePayOperations'
import { getAvailableSupportedPaymentMethodTypes } from '@/core/payment/paymentKinds'
import { isBraintreeVaultPaymentMethod, type MethodType } from '@/core/payment/paymentMethods'
import { PaymentMethodListAddNewCard } from '@/core/payment/rows/PaymentMethodListAddNewCard'
import { PaymentMethodListPaymentMethodItem } from '@/core/payment/rows/PaymentMethodListPaymentMethodItem'
import { usePaymentMethods } from '@/core/payment/usePaymentMethods'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useFocusEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { ListDivider, LoadingStateOverlay, SectionTitle, spacings } from '@/design'
import type { api } from '@/schema/api'
import { BraintreeVaultPaymentMethodItem } from './BraintreeVaultPaymentMethodItem'
import { type Entry, makeSections } from './makeSections'

export function PaymentMethodListScreen() {
  const methods = usePaymentMethods()
  const isLoading = useAppSelector((state) => state.payment.isLoading)
  // Checked on every focus, so a card added to the wallet while another screen was on top is
  // noticed on return.
  useFocusEffectWithAutoCleanup(({ dispatchWAC }) => void dispatchWAC(checkApplePayAvailability()))

  // The overlay is drawn beside the list and not in its place, so showing it doesn't unmount the
  // rows.
  return (
    <>
      <LoadableView loadable={methods}>{(saved) => <Sections saved={saved} />}</LoadableView>
      {isLoading && <LoadingStateOverlay />}
    </>
  )
}

// A PayPal or Venmo row stays the same row when its account is connected.
const keyOf = (entry: Entry) => (typeof entry === 'string' ? entry : `${entry.method} ${entry.cardSequenceNo}`)

function Sections({ saved }: { saved: api.PaymentMethod[] }) {
  const { t } = useTranslation()
  const { bottom } = useSafeAreaInsets()
  // Empty when the screen isn't part of a checkout. The supported kinds, pay later and the
  // tracking id all depend on it.
  const checkout = use(CheckoutContext)
  const applePay = useAppSelector((state) => state.payment.applePayAvailability)
  // False without a checkout, and also while the checkout isn't in the store.
  const isPayLaterSelected = useAppSelector(
    (state) => !!checkout && !!selectCheckout(state, checkout)?.userSelection.isPayLaterSelected,
  )
  // Set when a PayPal or Venmo placeholder is pressed and cleared once a choice is finished.
  // Leaving the screen for good drops it, as it is stored nowhere else.
  const [connectingTo, setConnectingTo] = useState<MethodType>()

  const kinds = getAvailableSupportedPaymentMethodTypes(
    checkout ? { name: 'checkout', checkoutType: checkout.args.type } : { name: 'general' },
  )
  const { cards, others } = makeSections(saved, kinds, applePay)
  // Goes to the card rows as well as to the PayPal and Venmo rows, so that a card finishing its
  // choice also clears a connection that was begun.
  const choice = { isPayLaterSelected, connectingTo, onSelected: () => setConnectingTo(undefined) }

  // The two string entries must be handled first; after them the entry can only be a payment
  // method, and its type can be read.
  function rowOf(entry: Entry) {
    if (entry === 'add-new-card') return <PaymentMethodListAddNewCard />
    if (entry === 'setup-apple-pay') return <SetUpApplePay checkoutId={checkout?.id} />
    if (!isBraintreeVaultPaymentMethod(entry.type))
      return <PaymentMethodListPaymentMethodItem item={entry} {...choice} />
    // Only this row gets onConnecting, as the other rows have no account to connect.
    return (
      <BraintreeVaultPaymentMethodItem
        paymentMethod={entry}
        onConnecting={() => setConnectingTo(entry.type)}
        {...choice}
      />
    )
  }

  // Dividers go between rows only: three entries get two. The count starts anew for each list, so
  // no divider stands right under the heading. The key is on the fragment, since that is the
  // outermost element of each entry.
  const rowsOf = (entries: Entry[]) =>
    entries.map((entry, index) => (
      <Fragment key={keyOf(entry)}>
        {index > 0 && <ListDivider />}
        {rowOf(entry)}
      </Fragment>
    ))

  // The heading appears only when something follows it. The padding lets the last row scroll clear
  // of the bottom edge of the device.
  return (
    <ScrollView contentContainerStyle={{ paddingBottom: bottom }}>
      {rowsOf(cards)}
      {others.length > 0 && <SectionTitle title={t('payment:or-pay-with')} />}
      {rowsOf(others)}
    </ScrollView>
  )
}

/**
 * Without a checkout the event is sent with an undefined id. The result of the setup isn't awaited
 * here; the row changes when the availability in the store does.
 */
function SetUpApplePay({ checkoutId }: { checkoutId?: string }) {
  const dispatch = useAppDispatch()

  function setUp() {
    dispatch(buy_check_billing_applepay_tap.trackThunk({ id: checkoutId }))
    dispatch(setupApplePay())
  }

  return <ApplePayButton buttonType="setup" style={styles.applePay} onPress={setUp} />
}

const styles = StyleSheet.create({
  applePay: { marginHorizontal: spacings.xSmall, marginVertical: spacings.tiny },
})
