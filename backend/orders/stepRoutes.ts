/*
 * Takes orders through shipping, canceling and returning. Apart from the return request, which
 * finds its order by a sealed ticket, the handlers load the order through `ownOrder`, naming the
 * side that may take the step or working it out afterwards. They check what the request brings and
 * then hand the change to `moveOrder` or `agreeToReturn`. Shipping, canceling and confirming an
 * address can be repeated: an order that already shows the outcome is answered without another
 * move.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, notFound, notYours } from '../frame/refusal.ts'
import { type Call, route, routeWithBody } from '../frame/routing.ts'
import { seal, unseal } from '../frame/signing.ts'
import { HOUR, now } from '../frame/time.ts'
import { addressesOf, toDeliverAddress } from '../places/addresses.ts'
import { isSameAddress } from '../places/checkAddress.ts'
import {
  BUYER_REASONS,
  isCancelledBySeller,
  mayCancelAtOnce,
  NO_QUESTIONS_REASON,
  SELLER_REASONS,
} from './cancelRules.ts'
import { moveOrder, orderHasChanged } from './orderSteps.ts'
import { getOwnOrder, type OrderRow, ordersOf, type Side, sideOf } from './orders.ts'
import { agreeToReturn } from './returns.ts'

/**
 * The user comes from the call and not from the request, so a client names only the order. Without
 * a `side`, as when canceling, either party may be asking.
 */
export const ownOrder = ({ db, requireUser }: Call, { orderId }: { orderId: string }, side?: Side) =>
  getOwnOrder(db, orderId, requireUser(), side)

/** Lets the web site's page ask for the return of this one order, for an hour. */
export const returnTicketOf = (db: Database, { id }: OrderRow) => seal(db, 'return', { id, expires: now() + HOUR })

/**
 * Returns the order as it stands afterwards, since the route reads the outcome from it. For a
 * seller, NO_QUESTIONS_REASON means agreeing to the buyer's request; for a buyer, it is the only
 * reason accepted here.
 */
function cancel(db: Database, order: OrderRow, side: Side, cancelReasonId: string) {
  if (order.state === 'cancelled') return order
  if (side === 'seller' && order.state === 'cancel_requested') {
    // A seller who gives a reason of their own hasn't seen the buyer's request yet. Agreeing to it would put the item
    // on sale again.
    if (cancelReasonId !== NO_QUESTIONS_REASON) throw orderHasChanged()
    // No fields go along, so this move doesn't name the seller as the one who canceled. The
    // request had passed `cancelledBy: 'buyer'` with the buyer's reason.
    return moveOrder(db, order.id, 'cancel')
  }
  // The buyer's hour has run out, or the request that the seller agrees to was withdrawn.
  if (cancelReasonId === NO_QUESTIONS_REASON && (side === 'seller' || !mayCancelAtOnce(order))) throw orderHasChanged()
  // `Object.hasOwn` looks only at the listed reasons. With `in`, an inherited name such as
  // "toString" would pass as one.
  const isKnown =
    side === 'seller' ? Object.hasOwn(SELLER_REASONS, cancelReasonId) : cancelReasonId === NO_QUESTIONS_REASON
  if (!isKnown) throw badInput('Please choose a reason for canceling.')
  return moveOrder(db, order.id, 'cancel', { cancelledBy: side, cancelReasonId })
}

export const stepRoutes = [
  routeWithBody('POST /v1/transaction/shipped', api.PostTransactionShippedRequest, api.Empty, (call, request) => {
    const order = ownOrder(call, request, 'seller')
    if (order.shipped !== null) return {}
    // A carrier or driver reports by itself that it has the parcel. Until then the seller should see the request to
    // cancel first.
    if (order.state === 'cancel_requested' && order.way !== 'own') throw orderHasChanged()
    // With a tracking number both states may go on to shipping; the check above has already turned
    // away a requested cancellation unless the seller ships in their own way.
    if ((order.state === 'paid' || order.state === 'cancel_requested') && order.trackingNumber === null) {
      throw badInput(
        order.way === 'own' ? 'Please add the tracking number first.' : 'This order isn’t ready to ship yet.',
      )
    }
    moveOrder(call.db, order.id, 'ship')
    return {}
  }),

  routeWithBody(
    'POST /v1/transaction/cancel',
    api.PostTransactionCancelRequest,
    api.PostTransactionCancelResponse,
    (call, request) => {
      const held = ownOrder(call, request)
      const side = sideOf(held, call.requireUser())
      const order = cancel(call.db, held, side, request.cancelReasonId)
      // Counted after the cancellation, so this order is among them: a length of 1 means that the
      // seller had canceled none before. Counting earlier would need 0 instead.
      const cancellations = ordersOf(call.db, order.sellerId, 'seller').filter(isCancelledBySeller)
      return { isFirstCancelSeller: side === 'seller' && isCancelledBySeller(order) && cancellations.length === 1 }
    },
  ),

  routeWithBody('POST /v1/transaction/request_cancel', api.PostTransactionCancelRequest, api.Empty, (call, request) => {
    const { id } = ownOrder(call, request, 'buyer')
    const { cancelReasonId } = request
    if (!Object.hasOwn(BUYER_REASONS, cancelReasonId)) throw badInput('Please choose a reason for canceling.')
    moveOrder(call.db, id, 'requestCancel', { cancelledBy: 'buyer', cancelReasonId })
    return {}
  }),

  routeWithBody(
    'POST /v1/transaction/request_cancel/undo',
    api.PostTransactionCancelUndoRequest,
    api.Empty,
    (call, request) => {
      moveOrder(call.db, ownOrder(call, request, 'buyer').id, 'withdrawCancel')
      return {}
    },
  ),

  route('POST /v1/transaction/return/request', api.Empty, ({ db, query }) => {
    // No sign-in is asked for here. The sealed ticket names the order, and `returnTicketOf` makes
    // it under the same 'return' purpose, which must match.
    const ticket = unseal<{ id: number; expires: number }>(db, 'return', query.get('token') ?? '')
    if (!ticket || ticket.expires < now())
      throw notYours('This page has expired. Please open it again from your order.')
    moveOrder(db, ticket.id, 'requestReturn')
    return {}
  }),

  routeWithBody(
    'POST /v1/transaction/return/confirm_address',
    api.PostTransactionReturnConfirmAddressRequest,
    api.Empty,
    (call, request) => {
      const order = ownOrder(call, request, 'seller')
      // Searching only the seller's own addresses keeps another user's address id from being
      // accepted.
      const returnAddress = addressesOf(call.db, order.sellerId).find(({ id }) => id === request.addressId)
      if (order.returnAddress && returnAddress) {
        // After days of silence the label went out, perhaps with another address than the one confirmed here.
        const { isDefault: _, ...place } = returnAddress
        // Confirming the address that the order already has succeeds again. A different one falls
        // through to the refusal below, because the return address is already set.
        if (isSameAddress(order.returnAddress, place)) return {}
      }
      // Checked before the missing address, so a seller whose order has moved on hears that first.
      if (order.returnAddress || order.state !== 'return_requested') throw orderHasChanged()
      if (!returnAddress) throw notFound('This address no longer exists.')
      // `isDefault` is fixed at false, so a mere change of the default address doesn't make this
      // one look different from what the seller was shown.
      call.requireShown(
        toDeliverAddress({ ...returnAddress, isDefault: false }),
        `Your address has changed: the item would go to ${returnAddress.address1} now. Please confirm it again.`,
      )
      agreeToReturn(call.db, order, returnAddress)
      return {}
    },
  ),

  routeWithBody(
    'POST /v1/transaction/return/received',
    api.PostTransactionReturnReceivedRequest,
    api.Empty,
    (call, request) => {
      moveOrder(call.db, ownOrder(call, request, 'seller').id, 'receiveReturn')
      return {}
    },
  ),

  routeWithBody(
    'POST /v1/transaction/return/undo',
    api.PostTransactionReturnUndoRequest,
    api.Empty,
    (call, request) => {
      moveOrder(call.db, ownOrder(call, request, 'buyer').id, 'withdrawReturn')
      return {}
    },
  ),
]
