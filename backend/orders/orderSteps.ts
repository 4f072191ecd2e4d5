import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { changedMeanwhile } from '../frame/refusal.ts'
import { backdated, DAY, now } from '../frame/time.ts'
import { setItemStatus } from '../items/itemStatus.ts'
import { refundCharge } from '../payment/charges.ts'
import { giveBackCredit } from '../wallet/credits.ts'
import { book } from '../wallet/ledger.ts'
import { giveBackCoupon } from '../wallet/wallet.ts'
import { getOrder, listingOf, type OrderRow, type OrderState, selectOrders } from './orders.ts'

const { ON_SALE, STOP, SOLD_OUT, CANCEL } = api.Item.Status
const { Kind_SALES, Kind_REFUND } = api.SalesHistory.Kind

/** After this long a rating that is due comes by itself, without a review. */
export const RATING_PERIOD = 3 * DAY

/** `to` "back": to the state in which the request was made. */
const STEPS = {
  /** The label is made, or the pickup time booked. */
  prepare: { from: ['paid'], to: 'ready' },
  ship: { from: ['paid', 'ready'], to: 'shipped' },
  deliver: { from: ['shipped'], to: 'delivered' },
  rateAsBuyer: { from: ['delivered'], to: 'buyer_rated' },
  rateAsSeller: { from: ['buyer_rated'], to: 'completed' },
  requestCancel: { from: ['paid', 'ready'], to: 'cancel_requested' },
  withdrawCancel: { from: ['cancel_requested'], to: 'back' },
  cancel: { from: ['paid', 'ready', 'cancel_requested'], to: 'cancelled' },
  requestReturn: { from: ['delivered'], to: 'return_requested' },
  withdrawReturn: { from: ['return_requested'], to: 'back' },
  shipReturn: { from: ['return_requested'], to: 'return_shipped' },
  receiveReturn: { from: ['return_shipped'], to: 'returned' },
} satisfies Record<string, { from: OrderState[]; to: OrderState | 'back' }>

export type OrderStep = keyof typeof STEPS

export const orderHasChanged = () =>
  changedMeanwhile('This order has changed in the meantime. Please look at it again.')

export const isOrderStep = (name: string): name is OrderStep => Object.hasOwn(STEPS, name)

export const canTakeStep = ({ state }: OrderRow, step: OrderStep) => STEPS[step].from.some((from) => from === state)

function isRepeat({ state, stateBefore }: OrderRow, step: OrderStep) {
  const { from, to } = STEPS[step]
  return to === 'back'
    ? from[0] === stateBefore && (state === 'paid' || state === 'ready' || state === 'delivered')
    : to === state
}

function setStatuses(db: Database, order: OrderRow, ofItems: api.Item.Status, ofBundle: api.Item.Status) {
  for (const id of order.itemIds) setItemStatus(db, listingOf(db, id), ofItems)
  if (order.itemIds.length > 1) setItemStatus(db, listingOf(db, order.itemId), ofBundle)
}

function complete(db: Database, order: OrderRow) {
  const title = listingOf(db, order.itemId).name
  book(db, { userId: order.sellerId, kind: Kind_SALES, amount: order.earnings, title, orderId: order.id })
  setStatuses(db, order, SOLD_OUT, SOLD_OUT)
}

/** Everything goes back the way it came. Only what a buyer cancelled is on sale again at once. */
function refund(db: Database, order: OrderRow) {
  const { id: orderId, buyerId: userId } = order
  const title = `Refund for ${listingOf(db, order.itemId).name}`
  refundCharge(db, `order ${orderId}`)
  book(db, { userId, kind: Kind_REFUND, amount: order.balance, title, orderId })
  giveBackCredit(db, orderId, title)
  giveBackCoupon(db, userId, order.couponId)
  setStatuses(db, order, order.state === 'cancelled' && order.cancelledBy === 'buyer' ? ON_SALE : STOP, CANCEL)
}

/**
 * Takes one step, with the `changes` that come with it, and answers the order as it is then. A repeat changes
 * nothing; a step that no longer fits is refused. Whose step it is, is the route's to check (`getOwnOrder`).
 */
export function moveOrder(db: Database, orderId: number, step: OrderStep, changes: Partial<OrderRow> = {}) {
  const held = getOrder(db, orderId)
  if (isRepeat(held, step)) return held
  if (!canTakeStep(held, step)) throw orderHasChanged()

  const { to } = STEPS[step]
  const changed = {
    ...(step === 'ship' && { shipped: now() }),
    ...(step === 'deliver' && { delivered: now() }),
    ...(to === 'back' && { cancelReasonId: null, cancelledBy: null, returnAddress: null }),
    ...changes,
    state: to === 'back' ? (held.stateBefore ?? held.state) : to,
    stateBefore: held.state,
    changed: now(),
  }
  db.update('orders', orderId, changed)
  const order: OrderRow = { ...held, ...changed }
  if (to === 'completed') complete(db, order)
  if (to === 'cancelled' || to === 'returned') refund(db, order)
  return order
}

export function rateByItself(db: Database) {
  for (const step of ['rateAsBuyer', 'rateAsSeller'] as const) {
    const due = selectOrders(db, 'WHERE state = ? AND changed <= ?', STEPS[step].from[0], now() - RATING_PERIOD)
    for (const { id, changed } of due) backdated(changed + RATING_PERIOD, () => moveOrder(db, id, step))
  }
}
