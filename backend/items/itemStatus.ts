import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { now } from '../frame/time.ts'
import { tellOfReleasedItem } from '../notifications/newItems.ts'
import { endOpenOffers } from '../offers/offers.ts'
import { changeItem, getItem, type ItemRow, isSold } from './items.ts'

/** The one way on and off sale: whatever leaves the market takes its open offers with it. */
export function setItemStatus(db: Database, item: ItemRow, status: api.Item.Status, buyerId = item.buyerId) {
  if (status === item.status) return
  const sale = isSold({ ...item, status }) ? { buyerId, sold: item.sold ?? now() } : { buyerId: null, sold: null }
  changeItem(db, item, { status, ...sale })
  if (status === api.Item.Status.ON_SALE) tellOfReleasedItem(db, getItem(db, item.id))
  else endOpenOffers(db, item.id, sale.buyerId)
}
