import type { Database } from '../frame/database.ts'
import { now } from '../frame/time.ts'
import type { ReviewRow } from '../users/users.ts'
import { moveOrder } from './orderSteps.ts'
import type { OrderRow, Side } from './orders.ts'

export type Rating = Pick<ReviewRow, 'stars' | 'text' | 'phraseIds'>

/** One side rates the other, once, which moves the order on. */
export function rate(db: Database, order: OrderRow, by: Side, rating: Rating) {
  const side = by === 'buyer' ? 'seller' : 'buyer'
  if (db.get('SELECT id FROM reviews WHERE orderId = ? AND side = ?', order.id, side)) return
  moveOrder(db, order.id, by === 'buyer' ? 'rateAsBuyer' : 'rateAsSeller')
  const parties = { userId: order[`${side}Id`], authorId: order[`${by}Id`] }
  db.insert('reviews', { ...parties, orderId: order.id, side, ...rating, created: now() })
}
