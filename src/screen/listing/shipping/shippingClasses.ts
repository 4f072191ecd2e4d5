import { api } from '@/schema/api'

const { SHIPPO_USPS, UPS, FEDEX } = api.ShippingCarrierID
const { STANDARD, MEDIA_MAIL, FIRST_CLASS_ENVELOPE } = api.ShippingHandlingType

type Offering = Pick<api.ShippingClass, 'shippingCarrierID' | 'handlingType'>

/** An offered class, or a placeholder without an id for a carrier that offers nothing. */
export type AvailableShippingClass = Offering &
  Partial<Omit<api.ShippingClass, 'toJSON'>> & { carrierDisplayName: string; isAvailable: boolean }

export const isEnvelopeShippingClass = (type?: api.ShippingHandlingType) => type === FIRST_CLASS_ENVELOPE
export const isMediaMailShippingClass = (type?: api.ShippingHandlingType) => type === MEDIA_MAIL

export const isPrintFree = (carrier: api.ShippingCarrierID, type: api.ShippingHandlingType) =>
  (carrier === UPS && type === STANDARD) || (carrier === SHIPPO_USPS && (type === STANDARD || type === MEDIA_MAIL))

const getShippingOfferingID = (carrier: number, handlingType: number) => carrier * 100 + handlingType

export const offeringOf = ({ shippingCarrierID, handlingType }: Offering) =>
  getShippingOfferingID(shippingCarrierID, handlingType)

export const hasAvailableClass = (classes: AvailableShippingClass[]) => classes.some(({ isAvailable }) => isAvailable)

/** The first allowed class of each carrier and handling type, then a placeholder for each carrier that is missing. */
export function toAvailableClasses(
  classes: api.ShippingClass[],
  carriers: api.ShippingCarrier[],
  allowedIds: number[] = [],
): AvailableShippingClass[] {
  const offered = classes
    .filter(({ id }) => allowedIds.length === 0 || allowedIds.includes(id))
    .filter((entry, index, all) => all.findIndex((other) => offeringOf(other) === offeringOf(entry)) === index)
  const placeholders = [SHIPPO_USPS, UPS, FEDEX]
    .filter((carrier) => !offered.some(({ shippingCarrierID }) => shippingCarrierID === carrier))
    .map((shippingCarrierID) => ({
      shippingCarrierID,
      carrierDisplayName: carriers.find(({ id }) => id === shippingCarrierID)?.displayName ?? '',
      handlingType: STANDARD,
      isAvailable: false,
    }))
  return [...offered.map((entry) => ({ ...entry, isAvailable: true })), ...placeholders]
}
