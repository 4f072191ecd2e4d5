import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { changedMeanwhile } from '../frame/refusal.ts'
import { DAY, now } from '../frame/time.ts'
import { setItemStatus } from '../items/itemStatus.ts'
import { refundCharge } from '../payment/charges.ts'
import { giveBackCredit } from '../wallet/credits.ts'
import { book } from '../wallet/ledger.ts'
import { giveBackCoupon } from '../wallet/wallet.ts'
import { getOrder, isLost, type LocalChoice, listingOf, type OrderRow, type OrderState } from './orders.ts'

const { ON_SALE, STOP, SOLD_OUT, CANCEL } = api.Item.Status
const { Kind_SALES, Kind_REFUND } = api.SalesHistory.Kind

/** `to` "back": to the state in which the request was made. */
const STEPS = {
  /** The label is made, or the pickup time booked. */
  prepare: { from: ['paid'], to: 'ready' },
  /** What the carrier or the driver has taken along ends a request to cancel. */
  ship: { from: ['paid', 'ready', 'cancel_requested'], to: 'shipped' },
  loseParcel: { from: ['shipped'], to: 'cancelled' },
  deliver: { from: ['shipped'], to: 'delivered' },
  rateAsBuyer: { from: ['delivered'], to: 'buyer_rated' },
  rateAsSeller: { from: ['buyer_rated'], to: 'completed' },
  requestCancel: { from: ['paid', 'ready'], to: 'cancel_requested' },
  withdrawCancel: { from: ['cancel_requested'], to: 'back' },
  cancel: { from: ['paid', 'ready', 'cancel_requested'], to: 'cancelled' },
  requestReturn: { from: ['delivered'], to: 'return_requested' },
  withdrawReturn: { from: ['return_requested'], to: 'back' },
  /** Also when the return was withdrawn, or had lapsed, while the parcel was on its way. */
  shipReturn: { from: ['return_requested', 'delivered'], to: 'return_shipped' },
  receiveReturn: { from: ['return_shipped'], to: 'returned' },
  /** Nobody can say where the item should go. */
  refundWithoutReturn: { from: ['return_requested'], to: 'returned' },
} satisfies Record<string, { from: OrderState[]; to: OrderState | 'back' }>

export type OrderStep = keyof typeof STEPS

/** After how many days of silence an order moves on by itself, and by which step. Ratings come without a review. */
export const DEADLINES: Partial<Record<OrderState, [days: number, step: OrderStep]>> = {
  paid: [7, 'cancel'],
  ready: [7, 'cancel'],
  cancel_requested: [3, 'cancel'],
  shipped: [21, 'loseParcel'],
  delivered: [3, 'rateAsBuyer'],
  buyer_rated: [3, 'rateAsSeller'],
  return_requested: [17, 'withdrawReturn'],
  return_shipped: [14, 'receiveReturn'],
}

/** For the seller to say where a return should go; the buyer then has the rest of the days above to send it. */
const DAYS_TO_AGREE = 3

type Waiting = Pick<OrderRow, 'state' | 'changed' | 'created' | 'local'> & Partial<Pick<OrderRow, 'returnAddress'>>

/** The buyer wants to be there, so a pickup can only be planned for one of the times that they chose. */
export const hasOwnTimes = (local: LocalChoice | null) => local?.receiveType === api.LocalReceiveType.IN_PERSON

/** When the order moves on by itself. Null once it is over. */
export function dueOf({ state, changed, created, local, returnAddress }: Waiting) {
  const [days] = DEADLINES[state] ?? []
  if (days === undefined) return null
  if (state === 'paid' && local && hasOwnTimes(local)) {
    return created + Math.max(...local.windows.map(({ from }) => from))
  }
  return changed + (state === 'return_requested' && !returnAddress ? DAYS_TO_AGREE : days) * DAY
}

export const orderHasChanged = () =>
  changedMeanwhile('This order has changed in the meantime. Please look at it again.')

export const isOrderStep = (name: string): name is OrderStep => Object.hasOwn(STEPS, name)

/** The buyer asked for a return, but withdrew it or sent nothing. They get new days to rate, once. */
export const hasDroppedReturn = ({ state, stateBefore }: OrderRow) =>
  state === 'delivered' && stateBefore === 'return_requested'

/** The booked pickup, or all the times that the buyer chose, have passed: there is no order to go back to. */
const isTooLateToKeep = (order: OrderRow) =>
  order.pickup
    ? order.created + order.pickup.to <= now()
    : order.stateBefore === 'paid' && (dueOf({ ...order, state: 'paid', changed: now() }) ?? 0) <= now()

export function canTakeStep(order: OrderRow, step: OrderStep) {
  if (step === 'withdrawCancel' && isTooLateToKeep(order)) return false
  if (step === 'requestReturn' && hasDroppedReturn(order)) return false
  if (step === 'shipReturn' && order.state === 'delivered') return hasDroppedReturn(order)
  return STEPS[step].from.some((from) => from === order.state)
}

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

/** What a buyer cancelled is on sale again at once. What got lost isn't there to be sold. */
function statusAfterRefund(order: OrderRow) {
  if (isLost(order)) return CANCEL
  return order.state === 'cancelled' && order.cancelledBy === 'buyer' ? ON_SALE : STOP
}

/** Everything goes back the way it came. */
function refund(db: Database, order: OrderRow) {
  const { id: orderId, buyerId: userId } = order
  const title = `Refund for ${listingOf(db, order.itemId).name}`
  refundCharge(db, `order ${orderId}`)
  book(db, { userId, kind: Kind_REFUND, amount: order.balance, title, orderId })
  giveBackCredit(db, orderId, title)
  giveBackCoupon(db, userId, order.couponId)
  setStatuses(db, order, statusAfterRefund(order), CANCEL)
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
    ...((to === 'back' || step === 'ship') && { cancelReasonId: null, cancelledBy: null }),
    ...(to === 'back' && { returnAddress: null }),
    ...{ isByItself: false, isTold: false },
    ...changes,
    state: to === 'back' ? (held.stateBefore ?? held.state) : to,
    stateBefore: held.state,
    changed: now(),
  }
  const order: OrderRow = { ...held, ...changed }
  order.due = dueOf(order)
  db.update('orders', orderId, { ...changed, due: order.due })
  if (to === 'completed') complete(db, order)
  if (to === 'cancelled' || to === 'returned') refund(db, order)
  return order
}
