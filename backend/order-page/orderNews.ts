import type { Database } from '../frame/database.ts'
import { tellUser } from '../notifications/tellUser.ts'
import { type OrderRow, type OrderState, type Side, selectOrders } from '../orders/orders.ts'
import { orderViewOf } from './orderView.ts'
import { stepInWords } from './presentStep.ts'

const SIDES: Side[] = ['buyer', 'seller']

/** Who is told when an order comes into a state: not the side that brought it there. */
const HEARERS: Partial<Record<OrderState, Side[]>> = {
  paid: ['seller'],
  cancel_requested: ['seller'],
  shipped: ['buyer'],
  delivered: SIDES,
  buyer_rated: ['seller'],
  return_requested: ['seller'],
  return_shipped: ['seller'],
  returned: ['buyer'],
}

function hearersOf({ state, stateBefore, way, cancelledBy, isByItself }: OrderRow): Side[] {
  if (isByItself) return SIDES
  if (state === 'cancelled') {
    // It is the seller who agrees to a request to cancel, so the buyer gets the news.
    const doer = cancelledBy && stateBefore === 'cancel_requested' ? 'seller' : cancelledBy
    return SIDES.filter((side) => side !== doer)
  }
  const isWithdrawn = stateBefore === 'cancel_requested' || stateBefore === 'return_requested'
  if (isWithdrawn && (state === 'ready' || state === 'delivered')) return ['seller']
  // A pickup time is news; a label isn't, before the parcel leaves.
  if (state === 'ready') return way === 'local' ? ['buyer'] : []
  return HEARERS[state] ?? []
}

function tell(db: Database, order: OrderRow, side: Side) {
  const userId = order[`${side}Id`]
  // Only the words of the page are used, so its pictures need no full address.
  const view = orderViewOf({ db, userId, url: (path) => path }, order)
  const text = `${view.item.name}: ${stepInWords(view)}`
  tellUser(db, userId, 'Type_PUSH_TRANSACTION', { text, link: `vendaro://app/order/${order.itemId}` })
}

/** In the words of the order's page. What has been overtaken since the last time isn't news any more. */
export function tellOrderNews(db: Database) {
  for (const order of selectOrders(db, 'WHERE NOT isTold')) {
    db.update('orders', order.id, { isTold: true })
    for (const side of hearersOf(order)) tell(db, order, side)
  }
}
