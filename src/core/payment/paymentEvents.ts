/*
 * Defines the tracking events for choosing, connecting and removing PayPal and Venmo. The factory
 * sets how an event relates to a checkout, so it has to fit the places that send it.
 */
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds as Ids } from '@/core/analytics/trackEventIds'
import { checkoutEvent, maybeCheckoutEvent } from '@/core/checkout/events/checkoutEvents'

export const paypal_regular_selected = maybeCheckoutEvent(Ids.PAYPAL_REGULAR_SELECTED)
/**
 * useConnectToPayPal sends this with the checkout's id, which is undefined outside a checkout;
 * venmo_connect_account is used in the same way.
 */
export const paypal_regular_connect_account = maybeCheckoutEvent(Ids.PAYPAL_REGULAR_CONNECT_ACCOUNT)
export const paypal_pay_later_selected = maybeCheckoutEvent(Ids.PAYPAL_PAY_LATER_SELECTED)
export const paypal_pay_later_learn_more = maybeCheckoutEvent(Ids.PAYPAL_PAY_LATER_LEARN_MORE)
export const paypal_pay_later_checkout = maybeCheckoutEvent(Ids.PAYPAL_PAY_LATER_CHECKOUT)

export const venmo_selected_unvaulted = maybeCheckoutEvent(Ids.VENMO_SELECTED_UNVAULTED)
export const venmo_selected_vaulted = maybeCheckoutEvent(Ids.VENMO_SELECTED_VAULTED)
export const venmo_connect_account = maybeCheckoutEvent(Ids.VENMO_CONNECT_ACCOUNT)
/**
 * The delete events are built without the checkout factories, so they aren't tied to a checkout.
 */
export const venmo_delete_tapped = createTrackEvent(Ids.VENMO_DELETE_TAPPED)
export const venmo_delete_confirmed = createTrackEvent(Ids.VENMO_DELETE_CONFIRMED)
export const venmo_token_expired = checkoutEvent(Ids.VENMO_TOKEN_EXPIRED)
