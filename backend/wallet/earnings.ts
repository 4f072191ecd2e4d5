import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { type ItemRow, selectItems } from '../items/items.ts'
import { findShippingClass, PROCESSING_FEE, SELLING_FEE_PERCENT } from '../master/shipping.ts'

/** The oldest first. */
export const completedSales = (db: Database, sellerId: number | undefined) =>
  selectItems(db, 'WHERE sellerId = ? AND status = ? ORDER BY sold', sellerId, api.Item.Status.SOLD_OUT)

function earningsOfSale({ price, shippingPayerId, shippingClassId }: ItemRow) {
  const paysShipping = shippingPayerId === api.ShippingPayer.Id.SELLER
  const shipping = paysShipping ? (findShippingClass(shippingClassId)?.fee ?? 0) : 0
  return price - Math.round((price * SELLING_FEE_PERCENT) / 100) - PROCESSING_FEE - shipping
}

export const earningsOf = (sales: ItemRow[]) => sales.reduce((sum, sale) => sum + earningsOfSale(sale), 0)
