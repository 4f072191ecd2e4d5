/*
 * Knows the carriers a seller can name, and checks tracking numbers typed by hand.
 */
import { badInput } from '../frame/refusal.ts'

const CARRIER_NAMES = new Map([
  ['usps', 'USPS'],
  ['ups', 'UPS'],
  ['fedex', 'FedEx'],
  ['dhl_express', 'DHL Express'],
  ['other', 'Another carrier'],
])

export const carrierNameOf = (carrier: string) => CARRIER_NAMES.get(carrier) ?? carrier

export function requireTracking(carrier: string, trackingNumber: string) {
  if (!CARRIER_NAMES.has(carrier)) throw badInput('Please choose a carrier.')
  // Spaces and hyphens count as faults too: '1234 5678' is refused.
  if (!/^[a-z\d]{8,30}$/i.test(trackingNumber)) throw badInput('A tracking number has 8 to 30 letters and digits.')
}
