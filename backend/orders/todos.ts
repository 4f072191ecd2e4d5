import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { type OrderRow, type OrderState, ordersOf, type Side } from './orders.ts'

const FIRST_STEPS = { carrier: 'Create the label', own: 'Ship it', local: 'Schedule the pickup' }

/** The step that the order is waiting for from this side. */
export function todoOf({ state, way, returnAddress }: OrderRow, side: Side) {
  const steps: Record<Side, Partial<Record<OrderState, string>>> = {
    seller: {
      paid: FIRST_STEPS[way],
      ready: way === 'local' ? 'Hand it over' : 'Ship it',
      cancel_requested: 'Answer the request',
      buyer_rated: 'Rate the buyer',
      return_requested: returnAddress ? undefined : 'Confirm the return',
      return_shipped: 'Confirm its arrival',
    },
    buyer: { delivered: 'Rate the seller', return_requested: returnAddress ? 'Send it back' : undefined },
  }
  return steps[side][state]
}

export function todoCountsOf(db: Database, userId: number | undefined) {
  const count = (side: Side) => ordersOf(db, userId, side).filter((order) => todoOf(order, side)).length
  return new api.TodoActionCounts({ seller: count('seller'), buyer: count('buyer') })
}
