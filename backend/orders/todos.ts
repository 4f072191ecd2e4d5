import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { DAY, HOUR, now } from '../frame/time.ts'
import { type OrderRow, type OrderState, ordersOf, type Side } from './orders.ts'
import { formatCalendarDay, formatHour, formatShortDay, isDayOver } from './orderTexts.ts'

const DAYS_TO_SHIP = 3

/** What buyers are told; the order ends some days later. */
export const promisedShipmentOf = ({ created }: OrderRow) => created + DAYS_TO_SHIP * DAY

const FIRST_STEPS = { carrier: 'Create label', own: 'Ship it', local: 'Book pickup' }

/** The step that the order is waiting for from this side, short enough to stand beside its time on a phone. */
export function todoOf({ state, way, returnAddress }: OrderRow, side: Side) {
  const steps: Record<Side, Partial<Record<OrderState, string>>> = {
    seller: {
      paid: FIRST_STEPS[way],
      ready: way === 'local' ? 'Hand it over' : 'Ship it',
      cancel_requested: 'Answer request',
      buyer_rated: 'Rate the buyer',
      return_requested: returnAddress ? undefined : 'Confirm return',
      return_shipped: 'Confirm arrival',
    },
    buyer: { delivered: 'Rate the seller', return_requested: returnAddress ? 'Send it back' : undefined },
  }
  return steps[side][state]
}

// The earliest and the latest time zone from Puerto Rico to Hawaii. Neither has a summer time.
const PUERTO_RICO = -4 * HOUR
const HONOLULU = -10 * HOUR

/** By when the step should be taken: as promised, or else on the last whole day before the order moves on by itself. */
export function timeToAct(order: OrderRow) {
  const { state, way, due, created, pickup } = order
  if (state === 'ready' && pickup) {
    const next = [created + pickup.from, created + pickup.to].find((time) => time > now())
    if (next) return formatHour(next)
  }
  const promised = promisedShipmentOf(order)
  const isPromised = way !== 'local' && (state === 'paid' || state === 'ready') && !isDayOver(promised)
  if (isPromised) return formatShortDay(promised)
  const end = due ?? now()
  const endOfDay = Math.floor((end + HONOLULU) / DAY) * DAY
  return endOfDay <= now() + PUERTO_RICO ? formatHour(end) : formatCalendarDay(endOfDay - DAY)
}

export function todoCountsOf(db: Database, userId: number | undefined) {
  const count = (side: Side) => ordersOf(db, userId, side).filter((order) => todoOf(order, side)).length
  return new api.TodoActionCounts({ seller: count('seller'), buyer: count('buyer') })
}
