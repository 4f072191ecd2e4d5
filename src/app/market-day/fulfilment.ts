/*
 * Moves one sale of a randomly drawn seller a step further. `fulfil` draws the seller, one of
 * their sales and a move that suits the state of the order, or now and then a move that may not.
 * `orderMoves` binds the requests to that order as functions, so nothing goes out until
 * `market.send` calls one, perhaps twice. The moves in `PLAYED` have no request and go through
 * `control.moveOrder` instead. The result is the name of the move, or false where nothing came
 * about, and the day's test holds these names against `ALL_MOVES`.
 */
import { postConfirmedLocalPickupTime } from '@/core/api/endpoints/local'
import { postReview } from '@/core/api/endpoints/review'
import { postShippingTracking, printLabel } from '@/core/api/endpoints/shipping'
import * as transaction from '@/core/api/endpoints/transaction'
import { api } from '@/schema/api'
import { offeredWindows, toTimeWindow } from '../../../backend/local/timeWindows.ts'
import { canTakeStep, type OrderStep } from '../../../backend/orders/orderSteps.ts'
import { isInProgress, type OrderRow, type OrderState } from '../../../backend/orders/orders.ts'
import type { Market, Sending } from './market'

/** Who sends what, and where to. */
function orderMoves({ dispatch, dice }: Market, { id, itemId, senderAddress }: OrderRow) {
  const order = { orderId: String(id) }
  const because = (cancelReasonId: string) => new api.PostTransactionCancelRequest({ ...order, cancelReasonId })
  // Gives a function back, so that `cancel('1')` in the table below cancels nothing yet.
  const cancel = (reasonId: string) => () => dispatch(transaction.cancelTransaction(because(reasonId)))
  const askToCancel = () => dispatch(transaction.requestCancelTransaction(because('21')))
  // Drawn once for the order, so a repeated rating carries the same stars. The draw happens
  // whichever move is taken later.
  const data = new api.PostReviewRequest({ starRating: dice.between(1, 5) })
  const rate = () => dispatch(postReview({ itemId, data }))
  const label = () => dispatch(printLabel({ data: new api.PostShippingLabelPrintRequest(order) }))
  const parcel = { ...order, carrierName: 'ups', trackingNumber: `1Z999AA1${id}` }
  const track = () => dispatch(postShippingTracking(new api.PostShippingTrackingRequest(parcel)))
  function bookPickup() {
    // The windows are worked out at the time of sending, and the first one is taken.
    const [pickupTimeWindow] = offeredWindows(0).map(toTimeWindow)
    const data = new api.PostLocalTransactionConfirmPickupTimeRequest({ pickupTimeWindow, itemSize: 1 })
    return dispatch(postConfirmedLocalPickupTime({ ...order, data }))
  }
  const ship = () => dispatch(transaction.postShippedTransaction(new api.PostTransactionShippedRequest(order)))
  const keepOrder = () =>
    dispatch(transaction.undoRequestCancelTransaction(new api.PostTransactionCancelUndoRequest(order)))
  const keepItem = () => dispatch(transaction.undoReturnTransaction(new api.PostTransactionReturnUndoRequest(order)))
  // Built for each order drawn, also without a return, hence the `?.` for an order that has no
  // sender address.
  const returnTo = new api.PostTransactionReturnConfirmAddressRequest({ ...order, addressId: senderAddress?.id })
  const agreeToReturn = () => dispatch(transaction.confirmAddressReturnTransaction({ data: returnTo }))
  const takeBack = () =>
    dispatch(transaction.receiveReturnTransaction(new api.PostTransactionReturnReceivedRequest(order)))
  // Who acts, the part of the path after `/v1/`, and the request. `satisfies` checks this shape
  // but keeps the keys, from which `Move` is derived.
  return {
    label: ['seller', 'shipping', label],
    track: ['seller', 'shipping', track],
    bookPickup: ['seller', 'local', bookPickup],
    ship: ['seller', 'transaction', ship],
    sellerCancels: ['seller', 'transaction', cancel('1')],
    buyerCancels: ['buyer', 'transaction', cancel('12')],
    askToCancel: ['buyer', 'transaction', askToCancel],
    keepOrder: ['buyer', 'transaction', keepOrder],
    buyerRates: ['buyer', 'review', rate],
    sellerRates: ['seller', 'review', rate],
    keepItem: ['buyer', 'transaction', keepItem],
    agreeToReturn: ['seller', 'transaction', agreeToReturn],
    takeBack: ['seller', 'transaction', takeBack],
  } satisfies Record<string, ['seller' | 'buyer', string, () => Sending]>
}

type Move = keyof ReturnType<typeof orderMoves>
type Moves = (Move | (typeof PLAYED)[number])[]
/** By the carrier and on the web site. */
const PLAYED = ['deliver', 'requestReturn', 'shipReturn'] as const satisfies OrderStep[]

/**
 * One entry for each way to give up: with six labels before them, a paid carrier order is given up
 * in 3 of 9 draws, a local one in 3 of 7.
 */
const GIVING_UP: Moves = ['sellerCancels', 'buyerCancels', 'askToCancel']
/** The oftener a move is named, here and below, the likelier it is. */
const PREPARATIONS: Record<OrderRow['way'], Moves> = {
  carrier: ['label', 'label', 'label', 'label', 'label', 'label', ...GIVING_UP],
  own: ['track', 'track', 'track', 'ship', 'ship', 'ship', ...GIVING_UP],
  local: ['bookPickup', 'bookPickup', 'bookPickup', 'bookPickup', ...GIVING_UP],
}
/**
 * Paid orders are missing here because their moves depend on the way of delivery as well, see
 * `PREPARATIONS`.
 */
const NEXT_MOVES: Partial<Record<OrderState, Moves>> = {
  ready: ['ship', 'ship', 'ship', 'ship', 'ship', 'ship', 'sellerCancels', 'askToCancel'],
  cancel_requested: ['sellerCancels', 'keepOrder'],
  shipped: ['deliver'],
  delivered: ['buyerRates', 'buyerRates', 'requestReturn'],
  buyer_rated: ['sellerRates'],
  return_requested: ['agreeToReturn', 'shipReturn', 'keepItem'],
  return_shipped: ['takeBack'],
}
/**
 * The set folds the repeated names, which are there only for their weight, into one each.
 */
export const ALL_MOVES = new Set([...Object.values(PREPARATIONS), ...Object.values(NEXT_MOVES)].flat())

export async function fulfil(market: Market) {
  const { dice, control, people } = market
  const seller = dice.pick(people)
  // `personOf` fails for a buyer who is not among the market's people, so such sales are left out
  // from the start.
  const sales = (await control.findOrders({ seller: seller.email })).filter(({ buyerId }) =>
    people.some(({ id }) => id === buyerId),
  )
  // Now and then somebody acts on a page that is long out of date.
  const isOutOfTurn = dice.chance(0.12)
  // Out of turn, finished sales are candidates too.
  const candidates = isOutOfTurn ? sales : sales.filter(isInProgress)
  if (candidates.length === 0) return false
  const order = dice.pick(candidates)
  const moves = orderMoves(market, order)
  const nextMoves = order.state === 'paid' ? PREPARATIONS[order.way] : (NEXT_MOVES[order.state] ?? [])
  // The keys of `moves` are requests only, so a move out of turn is never one of `PLAYED`.
  const move = dice.pick(isOutOfTurn ? (Object.keys(moves) as Move[]) : nextMoves)

  const step = PLAYED.find((played) => played === move)
  // These must leave here, since `moves` has no entry for them and the cast below relies on that.
  // They also come before the look at `silentPeople`, which holds back requests only.
  if (step) {
    if (!canTakeStep(order, step)) return false
    await control.moveOrder({ id: order.id, step, weighedOunces: dice.chance(0.15) ? 60 : undefined })
    return step
  }
  const [side, service, sending] = moves[move as Move]
  const buyer = market.personOf(order.buyerId)
  const person = side === 'seller' ? seller : buyer
  if (market.silentPeople.includes(person)) return false
  // The request goes out as whoever is signed in, so this has to come first. The item is noted for
  // the check after the step.
  await market.become(person, order.itemId)
  return (await market.send(`POST /v1/${service}/*`, [buyer, seller], sending)) && move
}
