/*
 * Splits the ways to pay into two lists, cards and others. An entry is either a payment method or
 * a marker string for an action, such as adding a card. Saved methods are used where they exist,
 * and the offered kinds decide which of the others remain.
 */
import { getSupportedNonCardPaymentMethodType, type PaymentMethodIconType } from '@/core/payment/paymentKinds'
import {
  createApplePayPaymentMethod,
  createPayLaterPaymentMethod,
  createPayPalPaymentMethodPlaceholder,
  createVenmoPaymentMethodPlaceholder,
  isDefaultPaymentMethod,
  type MethodType,
} from '@/core/payment/paymentMethods'
import type { ApplePayAvailability } from '@/platform/applePay'
import { api } from '@/schema/api'
import { isNotNil } from '@/util/values'

export type Entry = api.PaymentMethod | 'add-new-card' | 'setup-apple-pay'

const { Method } = api.PaymentMethod
const MAX_CARDS = 5

/** `saved` is in the order of priority. */
export function makeSections(
  saved: api.PaymentMethod[],
  kinds: PaymentMethodIconType[],
  applePay?: ApplePayAvailability,
) {
  const savedOf = (wanted: MethodType) => saved.find(({ type }) => type === wanted)
  const isOffered = ({ type }: api.PaymentMethod) =>
    kinds.some((kind) => kind === getSupportedNonCardPaymentMethodType(type))
  // Apple Pay may claim priority 1 only if no saved method is the default, so that there are not
  // two.
  const applePayPriority = saved.some(isDefaultPaymentMethod) ? undefined : 1

  // filter returns a new array, so the sort leaves saved in its own order. Sequence numbers
  // compare as strings: "10" precedes "3".
  const cards: Entry[] = saved
    .filter(({ type }) => type === Method.CARD)
    .sort((a, b) => (a.cardSequenceNo < b.cardSequenceNo ? -1 : 1))
  // Four cards get the marker as a fifth entry; five cards get none.
  if (cards.length < MAX_CARDS) cards.push('add-new-card')

  // The order is fixed here, whatever the order of saved. PayPal and Venmo fall back to
  // placeholders, while QUADPAY appears only if saved. The filter on kinds runs last, so it drops
  // placeholders too.
  const others: Entry[] = [
    savedOf(Method.BRAINTREE_PAYPAL) ?? createPayPalPaymentMethodPlaceholder(),
    savedOf(Method.VENMO) ?? createVenmoPaymentMethodPlaceholder(),
    savedOf(Method.QUADPAY),
    createPayLaterPaymentMethod(),
    savedOf(Method.APPLE_PAY) ?? (applePay === 'AVAILABLE' ? createApplePayPaymentMethod(applePayPriority) : undefined),
  ]
    .filter(isNotNil)
    .filter(isOffered)
  if (kinds.includes('apple-pay') && applePay === 'NOT_CONFIGURED') others.push('setup-apple-pay')

  return { cards, others }
}
