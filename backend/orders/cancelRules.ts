import type { Database } from '../frame/database.ts'
import { HOUR, now } from '../frame/time.ts'
import type { OrderRow } from './orders.ts'

/** The buyer's reason within the first hour, and the seller's when agreeing to a request. */
export const NO_QUESTIONS_REASON = '12'

export const SELLER_REASONS = {
  '1': 'I no longer want to sell it',
  '2': 'The item is damaged or lost',
  '3': 'I need more time to ship it',
  '16': 'I’m not available for the pickup',
}

export const BUYER_REASONS = { '21': 'I ordered it by mistake', '22': 'It hasn’t left yet' }

/** Neither side's: our experts have found a fake that hadn't left yet. */
export const FAKE_REASON = '31'

/** Whether the buyer may; later they ask the seller, who may cancel until the order ships. */
export const mayCancelAtOnce = (order: OrderRow) => order.state === 'paid' && order.created > now() - HOUR

export const isCancelledBySeller = ({ state, cancelledBy }: OrderRow) =>
  state === 'cancelled' && cancelledBy === 'seller'

/** A single cancellation makes nobody's rate high. */
export function cancelStatsOf(db: Database, sellerId: number) {
  const countSales = (condition = '') =>
    db.number(`SELECT count(*) FROM orders WHERE sellerId = ? ${condition}`, sellerId)
  const count = countSales("AND state = 'cancelled' AND cancelledBy = 'seller'")
  const cancellationRate = count / Math.max(1, countSales())
  return { cancellationRate, isHighCancellationSeller: count >= 2 && cancellationRate >= 0.2 }
}
