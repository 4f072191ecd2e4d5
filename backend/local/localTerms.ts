import { api } from '../../src/schema/api.ts'
import { badInput, changedMeanwhile, Refusal } from '../frame/refusal.ts'
import type { ItemRow } from '../items/items.ts'
import { coversDelivery, localDeliveryOf } from '../money/money.ts'
import type { LocalChoice } from '../orders/orders.ts'
import type { AddressRow } from '../places/addresses.ts'
import { COURIER, findLocalPartner, MOVERS } from '../places/localPartners.ts'
import { canMeetFrom, findPlace, milesBetween } from '../places/zipCodes.ts'
import { bookableWindows, isAmong, toTimeSpan } from './timeWindows.ts'

const MIN_WINDOWS = 3
const PRIORITY_SURCHARGE = 400

const HELPERS = [
  { numHelpers: 1, displayText: 'One helper', displaySubText: 'For most furniture. You may have to lend a hand.' },
  {
    numHelpers: 2,
    displayText: 'Two helpers',
    displaySubText: 'For heavy pieces and stairs. They do all the lifting.',
  },
]

export const unserved = (message: string) => new Refusal(400, 'LOCAL_DELIVERY_UNAVAILABLE', message)

export const isWithinReach = (zipCode: string | undefined, otherZipCode: string) =>
  !!findPlace(zipCode)?.isServed && canMeetFrom(zipCode, otherZipCode)

/** The listing form can't combine local delivery with shipping on one's own. */
export const couldGoLocal = (item: ItemRow) =>
  item.status === api.Item.Status.ON_SALE &&
  item.localPartnerId === null &&
  item.shippingClassId !== api.ShippingClass.ReservedId.TEVI &&
  !!findPlace(item.zipCode)?.isServed &&
  coversDelivery(item.price, localDeliveryOf({ ...item, localPartnerId: COURIER.id }))

/** No priority delivery where the seller pays: they would pay for the buyer's hurry. */
export const surchargeOf = (item: ItemRow) =>
  item.localPartnerId === COURIER.id && item.shippingPayerId === api.ShippingPayer.Id.BUYER ? PRIORITY_SURCHARGE : 0

/** Who brings the item to this address, and with what. Refuses where nobody does. */
export function localTermsOf(item: ItemRow, address: AddressRow | undefined) {
  const partner = findLocalPartner(item.localPartnerId)
  if (!partner) throw changedMeanwhile('This item isn’t delivered locally.')
  if (!address) throw unserved('Add the address that we should deliver to.')
  if (!isWithinReach(address.zipCode, item.zipCode)) {
    throw unserved(`${partner.name} can’t bring this item to ${address.city}. Choose an address near the seller.`)
  }
  const helpers = partner === MOVERS ? HELPERS : []
  return { partner, helpers, miles: milesBetween(address.zipCode, item.zipCode) }
}

/** The buyer's choices, checked against what the partner offers at this address. */
export function localChoiceOf(
  preference: api.LocalDeliveryPreference,
  item: ItemRow,
  address: AddressRow,
): LocalChoice {
  const { partner, helpers, miles } = localTermsOf(item, address)
  const { localReceiveType: receiveType, numHelpersBuyer } = preference
  if (preference.partnerId !== partner.id) throw changedMeanwhile('Another partner delivers this item now.')
  if (!partner.supportedReceiveTypes.some((supported) => supported === receiveType)) {
    throw badInput('Please choose how the item is handed over.')
  }
  if (numHelpersBuyer !== 0 && !helpers.some(({ numHelpers }) => numHelpers === numHelpersBuyer)) {
    throw badInput(`${partner.name} doesn’t come with that many helpers.`)
  }

  const isInPerson = receiveType === api.LocalReceiveType.IN_PERSON
  const asked = isInPerson ? preference.availableTimeWindows.map(toTimeSpan) : []
  const bookable = bookableWindows(miles)
  if (!asked.every((span) => isAmong(bookable, span))) {
    throw badInput('One of your delivery times is no longer offered. Please choose another.')
  }
  const windows = bookable.filter((span) => isAmong(asked, span))
  if (isInPerson && windows.length < MIN_WINDOWS)
    throw badInput(`Please choose at least ${MIN_WINDOWS} delivery times.`)

  const surcharge = preference.isSurchargeEnabled ? surchargeOf(item) : 0
  return { receiveType, windows, notes: preference.deliveryNotes.trim(), helpers: numHelpersBuyer, surcharge }
}
