import { api } from '../../src/schema/api.ts'
import type { ItemRow } from '../items/items.ts'
import { findShippingClass } from '../master/shipping.ts'
import { findLocalPartner } from '../places/localPartners.ts'

/** What the cheaper way of delivery costs the buyer: the fee that the app shows beside the price. */
export function lowestDeliveryFee({ shippingPayerId, shippingClassId, localPartnerId }: ItemRow) {
  if (shippingPayerId === api.ShippingPayer.Id.SELLER || shippingClassId === api.ShippingClass.ReservedId.TEVI) return 0
  const fees = [findShippingClass(shippingClassId)?.fee, findLocalPartner(localPartnerId)?.defaultPrice]
  const [lowest = 0] = fees.filter((fee) => fee !== undefined).sort((a, b) => a - b)
  return lowest
}
