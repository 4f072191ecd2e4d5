import { Platform } from 'react-native'
import { createStandIn } from './stand-in/standIn'

const standIn = createStandIn('fraudForce')

export const FraudForce = {
  /** The device's fingerprint. */
  blackbox: () => standIn.ask('blackbox', undefined, { succeed: () => `sim.blackbox.${Platform.OS}` }),
}
