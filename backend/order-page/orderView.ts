/*
 * Builds the view of an order that the page, the receipt and the news all work from, and holds
 * small helpers that read it. The view joins the viewer with the order, its listing, the other
 * party and a fresh set of records, which later steps fill with what the response refers to.
 */
import { api } from '../../src/schema/api.ts'
import type { Call, Viewer } from '../frame/routing.ts'
import { collectRecords, type Records } from '../items/dataSet.ts'
import type { ItemRow } from '../items/items.ts'
import { latestOwnOrder, listingOf, type OrderRow, type Side, sideOf } from '../orders/orders.ts'
import { type AddressRow, toDeliverAddress } from '../places/addresses.ts'
import { firstNameOf, getUser, type UserRow } from '../users/users.ts'

/** An order as one of its two parties sees it. */
export type OrderView = Viewer & {
  order: OrderRow
  item: ItemRow
  side: Side
  isSeller: boolean
  other: UserRow
  /** The other party's first name, or "Former member". */
  name: string
  records: Records
}

/**
 * Everything that depends on the side follows from userId here, so the same order gives two
 * different views. For the seller, other is the buyer, and the other way round.
 */
export function orderViewOf(viewer: Viewer & { userId: number }, order: OrderRow): OrderView {
  const { db, userId } = viewer
  const side = sideOf(order, userId)
  const other = getUser(db, side === 'seller' ? order.buyerId : order.sellerId)
  const item = listingOf(db, order.itemId)
  const name = firstNameOf(db, other.id)
  return { ...viewer, order, item, side, isSeller: side === 'seller', other, name, records: collectRecords(viewer) }
}

export function viewOf(call: Call, itemId: string) {
  const userId = call.requireUser()
  return orderViewOf({ ...call, userId }, latestOwnOrder(call.db, itemId, userId))
}

/**
 * Puts the address among the records and returns its id, so that a response can refer to it. It is
 * entered as not the default, whatever the row says.
 */
export function nameAddress({ records }: OrderView, address: AddressRow) {
  records.dataSet.deliverAddresses[address.id] = toDeliverAddress({ ...address, isDefault: false })
  return address.id
}

const { Button } = api.DesignSystem

export const smallButton = (title: string, style: 'FILLED_PRIMARY' | 'FILLED_GRAY' | 'OUTLINED_PRIMARY') =>
  new Button({ title, style: Button.Style[`Style_${style}`], size: Button.Size.Size_SMALL })

/**
 * Without a tracking number the order's id stands in, so the link always has a last segment.
 */
export const trackingUrlOf = ({ order, url }: Pick<OrderView, 'order' | 'url'>) =>
  url(`/tracking/${encodeURIComponent(order.trackingNumber ?? order.id)}`)

export const contactUrlOf = ({ order, isSeller, url }: OrderView) =>
  url(`/help/contact/${isSeller ? 'sale' : 'purchase'}?itemId=${order.itemId}`)

export const isPhone = ({ item }: OrderView) => item.imei !== ''
