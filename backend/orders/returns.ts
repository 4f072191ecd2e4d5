import { sendToOutbox } from '../control/outbox.ts'
import type { Database } from '../frame/database.ts'
import type { AddressRow } from '../places/addresses.ts'
import { getUser } from '../users/users.ts'
import { dueOf } from './orderSteps.ts'
import { listingOf, type OrderRow } from './orders.ts'

export function mailReturnLabel(db: Database, order: OrderRow) {
  const text = `Your return label for ${listingOf(db, order.itemId).name} is attached.`
  sendToOutbox(db, { channel: 'email', recipient: getUser(db, order.buyerId).email, text })
}

/** From then on the buyer has the label and can send the item. */
export function agreeToReturn(db: Database, order: OrderRow, returnAddress: AddressRow) {
  db.update('orders', order.id, { returnAddress, due: dueOf({ ...order, returnAddress }) })
  mailReturnLabel(db, order)
}
