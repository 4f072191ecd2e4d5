/*
 * Finds a seller's sold items and adds up what they earn, pricing each one through `quote` with
 * its cheapest delivery.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { type ItemRow, selectItems } from '../items/items.ts'
import { cheapestDeliveryOf, quote } from '../money/money.ts'

/** The oldest first. */
export const completedSales = (db: Database, sellerId: number | undefined) =>
  selectItems(db, 'WHERE sellerId = ? AND status = ? ORDER BY sold', sellerId, api.Item.Status.SOLD_OUT)

const earningsOfSale = (item: ItemRow) => quote({ price: item.price, delivery: cheapestDeliveryOf(item) }).earnings

/**
 * An empty list gives 0, since the sum starts there.
 */
export const earningsOf = (sales: ItemRow[]) => sales.reduce((sum, sale) => sum + earningsOfSale(sale), 0)
