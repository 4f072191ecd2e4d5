import { Platform } from 'react-native'
import { noop } from '@/util/values'
import { askPayer } from './stand-in/paymentSheet'
import { createStandIn } from './stand-in/standIn'

export const ApplePayAvailability = {
  AVAILABLE: 'AVAILABLE',
  /** The phone could pay, but its wallet holds no card. */
  NOT_CONFIGURED: 'NOT_CONFIGURED',
  NOT_SUPPORTED: 'NOT_SUPPORTED',
} as const
export type ApplePayAvailability = keyof typeof ApplePayAvailability

type Field = 'firstName' | 'familyName' | 'address1' | 'address2' | 'city' | 'prefecture' | 'zipCode1'
type ShippingContact = Partial<Record<Field, string>>

const WALLET_ADDRESS: ShippingContact = {
  firstName: 'Sample',
  familyName: 'Buyer',
  address1: '12 Harbor Lane',
  city: 'Oakland',
  prefecture: 'CA',
  zipCode1: '94607',
}

const standIn = createStandIn('applePay')

export const ApplePay = {
  getAvailability: async (): Promise<ApplePayAvailability> =>
    Platform.OS === 'ios'
      ? standIn.ask<ApplePayAvailability>('getAvailability', undefined, {
          succeed: () => 'AVAILABLE',
          refuse: () => 'NOT_CONFIGURED',
        })
      : 'NOT_SUPPORTED',

  /** Opens the wallet, where the user adds a card. */
  openSetup: () => standIn.ask('openSetup', undefined, { succeed: noop }),

  /**
   * Shows the payment sheet. The buyer keeps the proposed address or gives another, and then approves the amount in
   * cents that `priceFor` names for it.
   */
  async requestPayment(proposed: ShippingContact | undefined, priceFor: (address: ShippingContact) => Promise<number>) {
    const address = await standIn.ask<ShippingContact>('chooseAddress', undefined, {
      succeed: () => proposed ?? WALLET_ADDRESS,
    })
    const amount = await priceFor(address)
    const nonce = await standIn.ask<string>(
      'requestPayment',
      { amount },
      {
        async succeed() {
          await askPayer({ service: 'Apple Pay', message: `Pay $${(amount / 100).toFixed(2)} to Vendaro?` })
          return 'sim.applepay'
        },
      },
    )
    return { nonce, address }
  },
}
