import { api } from '../../src/schema/api.ts'
import type { Call, Viewer } from '../frame/routing.ts'
import { collectRecords, type Records } from '../items/dataSet.ts'
import type { ItemRow } from '../items/items.ts'
import { isRefunded, latestOwnOrder, listingOf, type OrderRow, type Side, sideOf } from '../orders/orders.ts'
import { type AddressRow, toDeliverAddress } from '../places/addresses.ts'
import { getUser, type UserRow } from '../users/users.ts'

/** An order as one of its two parties sees it. */
export type OrderView = Viewer & {
  order: OrderRow
  item: ItemRow
  side: Side
  isSeller: boolean
  other: UserRow
  /** The other party's first name. */
  name: string
  records: Records
}

export function viewOf(call: Call, itemId: string): OrderView {
  const userId = call.requireUser()
  const order = latestOwnOrder(call.db, itemId, userId)
  const side = sideOf(order, userId)
  const other = getUser(call.db, side === 'seller' ? order.buyerId : order.sellerId)
  const [name = other.name] = other.name.split(' ')
  const item = listingOf(call.db, order.itemId)
  return { ...call, order, item, side, isSeller: side === 'seller', other, name, records: collectRecords(call) }
}

export function nameAddress({ records }: OrderView, address: AddressRow) {
  records.dataSet.deliverAddresses[address.id] = toDeliverAddress({ ...address, isDefault: false })
  return address.id
}

const { Button } = api.DesignSystem

export const smallButton = (title: string, style: 'FILLED_PRIMARY' | 'FILLED_GRAY' | 'OUTLINED_PRIMARY') =>
  new Button({ title, style: Button.Style[`Style_${style}`], size: Button.Size.Size_SMALL })

export const trackingUrlOf = ({ order, url }: Pick<OrderView, 'order' | 'url'>) =>
  url(`/tracking/${encodeURIComponent(order.trackingNumber ?? order.id)}`)

export const isPhone = ({ item }: OrderView) => item.imei !== ''

/** An item that went for an offer keeps its list price, but beside its order it shows what was paid. */
export function showPaidPrice({ dataSet }: Records, order: OrderRow) {
  const item = dataSet.items[order.itemId]
  if (item && !isRefunded(order)) item.price = order.price
}
