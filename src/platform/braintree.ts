import { Platform } from 'react-native'
import { VenmoNotInstalledError } from '@/util/errors'
import { throwError } from '@/util/illegalState'
import { askPayer } from './stand-in/paymentSheet'
import { createStandIn } from './stand-in/standIn'

export type Card = { number: string; expiration: { month: string; year: string }; cvv: string }
type Tokenized = { nonce: string }

const standIn = createStandIn('braintree')

const BRANDS = { visa: /^4/, mastercard: /^(5[1-5]|2[2-7])/, american_express: /^3[47]/, discover: /^6(011|4[4-9]|5)/ }
const VENMO_NONCE = 'sim.venmo.sample-buyer'
const WRONG_CODE = /^0+$/

/** The local backend reads brand, last four digits and expiry from it. A card without a number is its code alone. */
function nonceOf({ number, expiration: { month, year }, cvv }: Card) {
  if (WRONG_CODE.test(cvv)) return 'sim.cvv.wrong'
  if (!number) return 'sim.cvv.ok'
  const brand = Object.entries(BRANDS).find(([, start]) => start.test(number))?.[0] ?? 'other'
  return `sim.card.${brand}.${number.slice(-4)}.${year.slice(-2)}${month.padStart(2, '0')}`
}

const approvedAs = (nonce: string, sheet: Parameters<typeof askPayer>[0]) => async (): Promise<Tokenized> => {
  await askPayer(sheet)
  return { nonce }
}

export const Braintree = {
  collectDeviceData: (_clientToken: string) =>
    standIn.ask('collectDeviceData', undefined, { succeed: () => `sim.device.${Platform.OS}` }),

  tokenizeCard: (card: Card, _clientToken: string) =>
    standIn.ask<Tokenized>('tokenizeCard', undefined, { succeed: () => ({ nonce: nonceOf(card) }) }),

  /** Lets the buyer connect an account for later payments. */
  startPayPalVaultFlow: (_clientToken: string) =>
    standIn.ask('startPayPalVaultFlow', undefined, {
      succeed: approvedAs('sim.paypal', { service: 'PayPal', message: 'Connect your account to Vendaro?' }),
    }),

  /** Lets the buyer pay once, in instalments. The amount is in dollars, with two decimals. */
  startPayPalCheckoutFlow: (amount: string, _clientToken: string) =>
    standIn.ask(
      'startPayPalCheckoutFlow',
      { amount },
      {
        succeed: approvedAs(`sim.paylater.${amount}`, {
          service: 'PayPal Pay Later',
          message: `Pay $${amount} in four parts?`,
        }),
      },
    ),

  /** `skipApp` authorises a test account without the Venmo app. */
  startVenmoFlow: (_clientToken: string, { skipApp = false } = {}) =>
    standIn.ask<Tokenized>('startVenmoFlow', undefined, {
      succeed: skipApp
        ? () => ({ nonce: VENMO_NONCE })
        : approvedAs(VENMO_NONCE, {
            service: 'Venmo',
            message: 'Connect your account to Vendaro?',
            otherEnd: { text: 'Not installed', error: new VenmoNotInstalledError() },
          }),
      refuse: () => throwError(new VenmoNotInstalledError()),
    }),
}
