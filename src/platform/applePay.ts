import { Platform } from 'react-native'
import { noop } from '@/util/values'
import { createStandIn } from './stand-in/standIn'

export const ApplePayAvailability = {
  AVAILABLE: 'AVAILABLE',
  /** The phone could pay, but its wallet holds no card. */
  NOT_CONFIGURED: 'NOT_CONFIGURED',
  NOT_SUPPORTED: 'NOT_SUPPORTED',
} as const
export type ApplePayAvailability = keyof typeof ApplePayAvailability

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
}
