import { api } from '../../src/schema/api.ts'
import type { Viewer } from '../frame/routing.ts'
import { art } from '../pictures/addresses.ts'

const { DROP_OFF, IN_PERSON } = api.LocalReceiveType

export const COURIER = {
  id: 1,
  name: 'Swiftlane',
  defaultPrice: 799,
  maximumWeight: 50,
  deliveryETA: 'Same day',
  supportedReceiveTypes: [DROP_OFF, IN_PERSON],
  partner: api.LocalPartner.LOCAL_POSTMATES,
  logo: 'spot-truck',
  termsPath: '/us/local/swiftlane',
}

export const MOVERS = {
  id: 2,
  name: 'Heave & Ho',
  defaultPrice: 4900,
  maximumWeight: 300,
  deliveryETA: '2–3 days',
  supportedReceiveTypes: [IN_PERSON],
  partner: api.LocalPartner.LOCAL_DOLLY,
  logo: 'spot-armchair',
  termsPath: undefined,
}

export const LOCAL_PARTNERS = [COURIER, MOVERS]

export const findLocalPartner = (id: number | null) => LOCAL_PARTNERS.find((partner) => partner.id === id)

export function toLocalPartner({ url }: Viewer, { logo, termsPath, ...partner }: (typeof LOCAL_PARTNERS)[number]) {
  const tos = termsPath
    ? new api.PartnerTos({ termsUrl: url(`${termsPath}/tos`), privacyUrl: url(`${termsPath}/privacy`) })
    : undefined
  return new api.LocalDeliveryPartner({ ...partner, logoUrl: url(art(logo)), tos })
}
