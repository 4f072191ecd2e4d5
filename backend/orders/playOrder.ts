import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { DAY, HOUR, now } from '../frame/time.ts'
import type { ItemRow } from '../items/items.ts'
import { defaultMethodOf } from '../payment/methods.ts'
import { defaultAddressOf } from '../places/addresses.ts'
import { makeLabel } from './labels.ts'
import { moveOrder, type OrderStep } from './orderSteps.ts'
import { getOrder, type OrderRow, type OrderState } from './orders.ts'
import { type Purchase, placeOrder } from './placeOrder.ts'

// Plays the people of an order, for the sample data and the control page.

const DELIVERY: OrderStep[] = ['prepare', 'ship', 'deliver']

export const STEPS_TO: Record<OrderState, OrderStep[]> = {
  paid: [],
  ready: ['prepare'],
  cancel_requested: ['requestCancel'],
  cancelled: ['cancel'],
  shipped: ['prepare', 'ship'],
  delivered: DELIVERY,
  buyer_rated: [...DELIVERY, 'rateAsBuyer'],
  completed: [...DELIVERY, 'rateAsBuyer', 'rateAsSeller'],
  return_requested: [...DELIVERY, 'requestReturn'],
  return_shipped: [...DELIVERY, 'requestReturn', 'shipReturn'],
  returned: [...DELIVERY, 'requestReturn', 'shipReturn', 'receiveReturn'],
}

function tomorrowsWindows() {
  const start = new Date((now() + DAY) * 1000).setHours(10, 0, 0, 0) / 1000
  return [0, DAY, 2 * DAY].map((later) => ({ from: start + later, to: start + later + 2 * HOUR }))
}

/** With the buyer's default address and method; locally where asked, or where the item isn't shipped. */
export function playPurchase(
  db: Database,
  buyerId: number,
  items: ItemRow[],
  choices: Partial<Purchase> = {},
  isLocal = false,
) {
  const address = defaultAddressOf(db, buyerId)
  if (!address) throw badInput('This buyer has no address.')
  const local =
    isLocal || items[0]?.shippingClassId === null
      ? {
          receiveType: api.LocalReceiveType.IN_PERSON,
          windows: tomorrowsWindows(),
          notes: '',
          helpers: 0,
          surcharge: 0,
        }
      : undefined
  return placeOrder(db, { buyerId, items, address, local, payer: defaultMethodOf(db, buyerId), ...choices })
}

export function playStep(db: Database, order: OrderRow, step: OrderStep) {
  const sellerAddress = step === 'prepare' || step === 'shipReturn' ? defaultAddressOf(db, order.sellerId) : undefined
  if (step === 'prepare' && order.way === 'carrier' && sellerAddress) return makeLabel(db, order)
  if (step === 'prepare' && order.way === 'own') return
  const [window] = order.local?.windows ?? []
  const changes: Partial<Record<OrderStep, Partial<OrderRow>>> = {
    prepare: {
      senderAddress: sellerAddress,
      pickup: window && { ...window, notes: '', itemSize: api.LocalItemSize.ITEM_SIZE_MEDIUM },
    },
    ship: order.way === 'own' ? { trackingCarrier: 'ups', trackingNumber: `1Z999AA1012345${6000 + order.id}` } : {},
    requestCancel: { cancelledBy: 'buyer', cancelReasonId: '21' },
    cancel: { cancelledBy: order.cancelledBy ?? 'seller', cancelReasonId: order.cancelReasonId ?? '1' },
    shipReturn: { returnAddress: order.returnAddress ?? sellerAddress },
  }
  moveOrder(db, order.id, step, changes[step])
}

export function playUpTo(db: Database, orderId: number, state: OrderState) {
  const done = STEPS_TO[getOrder(db, orderId).state]
  for (const step of STEPS_TO[state]) if (!done.includes(step)) playStep(db, getOrder(db, orderId), step)
  return getOrder(db, orderId)
}
