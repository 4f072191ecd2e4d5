import type { Database } from '../frame/database.ts'
import { changedMeanwhile } from '../frame/refusal.ts'
import { now } from '../frame/time.ts'
import type { ReviewRow } from '../users/users.ts'
import { canTakeStep, moveOrder, orderHasChanged } from './orderSteps.ts'
import type { OrderRow, Side } from './orders.ts'

export type Rating = Pick<ReviewRow, 'stars' | 'text' | 'phraseIds'>

const wordingOf = ({ stars, text, phraseIds }: Rating) => JSON.stringify([stars, text, phraseIds])

/** One side rates the other, once, which moves the order on. A rating that came by itself is final too. */
export function rate(db: Database, order: OrderRow, by: Side, rating: Rating) {
  const side = by === 'buyer' ? 'seller' : 'buyer'
  const held = db.get<ReviewRow>('SELECT * FROM reviews WHERE orderId = ? AND side = ?', order.id, side)
  if (held && wordingOf(held) === wordingOf(rating)) return
  if (held) throw changedMeanwhile('You’ve already rated this order.')

  const step = by === 'buyer' ? 'rateAsBuyer' : 'rateAsSeller'
  if (!canTakeStep(order, step)) throw orderHasChanged()
  moveOrder(db, order.id, step)
  const parties = { userId: order[`${side}Id`], authorId: order[`${by}Id`] }
  db.insert('reviews', { ...parties, orderId: order.id, side, ...rating, created: now() })
}
