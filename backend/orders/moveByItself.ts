import type { Database } from '../frame/database.ts'
import { backdated, now } from '../frame/time.ts'
import { DEADLINES, hasOwnTimes, moveOrder } from './orderSteps.ts'
import { type OrderRow, selectOrders } from './orders.ts'
import { agreeToReturn, returnAddressOf } from './returns.ts'

/** No seller is blamed for a driver who didn't come, or for times that were all the buyer's choice. */
const isBlameless = ({ pickup, local }: OrderRow) => pickup !== null || hasOwnTimes(local)

function moveOn(db: Database, order: OrderRow) {
  const { id, state, returnAddress } = order
  const [, step] = DEADLINES[state] ?? []
  if (state === 'return_requested' && !returnAddress) {
    const address = returnAddressOf(db, order)
    return address ? agreeToReturn(db, order, address) : moveOrder(db, id, 'refundWithoutReturn', { isByItself: true })
  }
  const isSellersFault = (state === 'paid' || state === 'ready') && !isBlameless(order)
  if (step) moveOrder(db, id, step, { isByItself: true, ...(isSellersFault && { cancelledBy: 'seller' }) })
}

/** What has come about while the side whose turn it was stayed silent, in the order of time. */
export function moveByItself(db: Database) {
  for (;;) {
    const [order] = selectOrders(db, 'WHERE due <= ? ORDER BY due LIMIT 1', now())
    if (!order?.due) return
    backdated(order.due, () => moveOn(db, order))
  }
}
