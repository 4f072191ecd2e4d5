/*
 * Checks which entries makeSections returns, and in what order, for different offered kinds, Apple
 * Pay states and saved methods. Entries are compared by name: a marker string stands for itself, a
 * payment method for its cardSequenceNo.
 */
import { expect, test } from 'vitest'
import { getAvailableSupportedPaymentMethodTypes } from '@/core/payment/paymentKinds'
import { api } from '@/schema/api'
import { type Entry, makeSections } from './makeSections'

const { CARD, QUADPAY, ANDROID_PAY } = api.PaymentMethod.Method

/**
 * Priority 2 means that a card is not the default method; a test passes 1 to make it so.
 */
const card = (cardSequenceNo: string, priority = 2) => new api.PaymentMethod({ type: CARD, cardSequenceNo, priority })
const namesOf = (entries: Entry[]) => entries.map((entry) => (typeof entry === 'string' ? entry : entry.cardSequenceNo))
const kindsIn = (checkoutType: 'cart' | 'lux') =>
  getAvailableSupportedPaymentMethodTypes({ name: 'checkout', checkoutType })
const general = getAvailableSupportedPaymentMethodTypes({ name: 'general' })
/**
 * Apple Pay is added by hand. The first row of the table shows that the general kinds alone do not
 * offer it, even when it is AVAILABLE.
 */
const onIPhone = [...general, 'apple-pay' as const]
const zip = new api.PaymentMethod({ type: QUADPAY, cardSequenceNo: 'quadpay' })

test.each([
  ['the account', general, 'AVAILABLE', ['braintree_paypal', 'venmo', 'quadpay']],
  ['a cart', kindsIn('cart'), 'AVAILABLE', ['braintree_paypal', 'venmo', 'quadpay', 'braintree_paypal_checkout_flow']],
  ['an authentication', kindsIn('lux'), 'AVAILABLE', []],
  ['an iPhone', onIPhone, 'AVAILABLE', ['braintree_paypal', 'venmo', 'quadpay', 'apple_pay']],
  ['an empty wallet', onIPhone, 'NOT_CONFIGURED', ['braintree_paypal', 'venmo', 'quadpay', 'setup-apple-pay']],
] as const)('the other ways to pay for %s', (_, kinds, applePay, names) => {
  // The saved ANDROID_PAY method turns up in none of the expected lists, which shows that a saved
  // type without a place among the others is left out.
  const saved = [zip, new api.PaymentMethod({ type: ANDROID_PAY })]
  expect(namesOf(makeSections(saved, [...kinds], applePay).others)).toEqual(names)
})

test('cards keep their places whichever is the default, and five leave no room for another', () => {
  // Card 9 has priority 1 yet is expected last, and "10" comes before "3" because the sequence
  // numbers are compared as text. Four cards leave room for the add entry; a fifth takes it.
  const four = [card('9', 1), card('10'), card('3'), card('4')]
  expect(namesOf(makeSections(four, general).cards)).toEqual(['10', '3', '4', '9', 'add-new-card'])
  expect(makeSections([...four, card('5')], general).cards).not.toContain('add-new-card')
})

test('Apple Pay is the default only while nothing else is', () => {
  // Apple Pay is the last of the others, hence at(-1). Beside a card of priority 2 it gets
  // priority 1; beside one of priority 1 it is expected to have 0.
  const applePayBeside = (method: api.PaymentMethod) => makeSections([method], onIPhone, 'AVAILABLE').others.at(-1)
  expect(applePayBeside(card('1'))).toMatchObject({ priority: 1 })
  expect(applePayBeside(card('1', 1))).toMatchObject({ priority: 0 })
})
