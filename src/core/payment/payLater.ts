/*
 * Works out Pay Later instalments, builds the link that explains them and starts the PayPal
 * checkout. Amounts come in as cents, except for the link, which takes dollars.
 */
import { minorToMainUnits } from '@/core/format/money'
import { Braintree } from '@/platform/braintree'
import { buildSettings } from '@/platform/buildSettings'
import { openPaymentService } from './paymentServices'

const LOWEST_AMOUNT = 3000
const HIGHEST_AMOUNT = 150_000
/**
 * The division is rounded up, so the instalments together cover the amount: 3001 / 4 = 750.25
 * becomes 751 cents, or 7.51.
 */
const INSTALMENTS = 4
const LEARN_MORE_PAGE = 'https://www.paypal.com/credit-presentment/lander/modal'

const inDollars = (amount: number) => minorToMainUnits(amount, 'USD').toFixed(2)

/** One instalment in dollars, or null for an amount that Pay Later doesn't split. */
export const getPayLaterPaymentAmount = (amount: number) =>
  amount >= LOWEST_AMOUNT && amount <= HIGHEST_AMOUNT ? inDollars(Math.ceil(amount / INSTALMENTS)) : null

export const getPayLaterLearnMoreLink = (dollars: number) =>
  `${LEARN_MORE_PAGE}?payer_id=${encodeURIComponent(buildSettings.PAYPAL_PAYER_ID)}&offer=PAY_LATER_SHORT_TERM&amount=${dollars}`

/**
 * The whole amount is passed on, not one instalment, and the caller gets just the nonce.
 */
export const startPayPalCheckoutFlow = async (clientToken: string, amount: number) =>
  (await openPaymentService(Braintree.startPayPalCheckoutFlow(inDollars(amount), clientToken))).nonce
