import { sendToOutbox } from '../control/outbox.ts'
import type { Database } from '../frame/database.ts'
import { type AddressRow, defaultAddressOf } from '../places/addresses.ts'
import { getUser } from '../users/users.ts'
import { dueOf } from './orderSteps.ts'
import { listingOf, type OrderRow } from './orders.ts'

export function mailReturnLabel(db: Database, order: OrderRow) {
  const text = `Your return label for ${listingOf(db, order.itemId).name} is attached.`
  sendToOutbox(db, { channel: 'email', recipient: getUser(db, order.buyerId).email, text })
}

/** Where a return goes if the seller confirms nothing else. Who ships on their own may never have named an address. */
export const returnAddressOf = (db: Database, { returnAddress, senderAddress, sellerId }: OrderRow) =>
  returnAddress ?? defaultAddressOf(db, sellerId) ?? senderAddress

/** From then on the buyer has the label and can send the item. */
export function agreeToReturn(db: Database, order: OrderRow, returnAddress: AddressRow) {
  db.update('orders', order.id, { returnAddress, due: dueOf({ ...order, returnAddress }) })
  mailReturnLabel(db, order)
}
