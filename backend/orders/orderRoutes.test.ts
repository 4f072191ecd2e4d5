/*
 * Calls the order routes as buyer, seller and outsider, and checks what is accepted, what is
 * refused and what the pages say. `backend.control` works beside the routes: it places orders in a
 * wanted state, moves them, shifts the clock and reads the rows back. Many tests start with
 * `orderIn`, act with a token from `tokenOf` and then compare the row or the page. Where they read
 * `findOrders()[0]`, they count on the order placed last coming first.
 */
import { expect, test } from 'vitest'
import { api, type Message } from '../../src/schema/api.ts'
import { DAY } from '../frame/time.ts'
import { withBackend } from '../testing.ts'
import { DEADLINES } from './orderSteps.ts'
import type { OrderState } from './orders.ts'
import { formatMoment } from './orderTexts.ts'

const backend = withBackend()
/**
 * In the orders of `orderIn`, Ana buys and Ben sells. Cora has no part in them and stands for any
 * other user.
 */
const [ANA, BEN, CORA] = ['ana@example.com', 'ben@example.com', 'cora@example.com']
const { Action } = api.OrderStatusTimelineState.ActionButton

const tokenOf = async (email: string) => (await backend.control.signIn(email)).token

/**
 * The order's id is answered as a string, as the request messages take it. `control` wants the
 * number, so a test that goes on with it there has to convert it back.
 */
async function orderIn(state: OrderState, isLocal = false) {
  const { id } = await backend.control.listItem({ seller: BEN, name: 'Lamp', isLocal })
  const order = await backend.control.placeOrder({ buyer: ANA, itemIds: [id], state, isLocal })
  return { itemId: id, orderId: String(order.id) }
}

/**
 * The body is a function because the order, and so its id, exists only once the test runs. `state`
 * is the one before the step, `owner` the only side that may take it.
 */
type Step = [path: string, state: OrderState, owner: string, body: (ids: { orderId: string }) => Message]

// Both cancelling rows send the same message from the same state. Path and reason id make one the
// seller's cancellation and the other the buyer's request.
test.each<Step>([
  ['shipping/label/print', 'paid', BEN, (ids) => new api.PostShippingLabelPrintRequest(ids)],
  ['transaction/shipped', 'ready', BEN, (ids) => new api.PostTransactionShippedRequest(ids)],
  ['transaction/cancel', 'ready', BEN, (ids) => new api.PostTransactionCancelRequest({ ...ids, cancelReasonId: '2' })],
  [
    'transaction/request_cancel',
    'ready',
    ANA,
    (ids) => new api.PostTransactionCancelRequest({ ...ids, cancelReasonId: '21' }),
  ],
  ['transaction/request_cancel/undo', 'cancel_requested', ANA, (ids) => new api.PostTransactionCancelUndoRequest(ids)],
  ['transaction/return/undo', 'return_requested', ANA, (ids) => new api.PostTransactionReturnUndoRequest(ids)],
  ['transaction/return/received', 'return_shipped', BEN, (ids) => new api.PostTransactionReturnReceivedRequest(ids)],
])('%s is one side’s step, and a repeat changes nothing', async (path, state, owner, toBody) => {
  const signature = `POST /v1/${path}`
  const body = toBody({ orderId: (await orderIn(state)).orderId })
  const latest = async () => (await backend.control.findOrders())[0]
  // With Ben as owner, this tries Ana, who is the other party, and Cora, who is none. Being part
  // of the order must not be enough.
  for (const other of [ANA, BEN, CORA].filter((email) => email !== owner)) {
    await backend.refusal(signature, { token: await tokenOf(other), body })
  }
  // Checked before the owner acts, as afterwards a step wrongly taken by someone else would look
  // like the owner's.
  expect((await latest())?.state).toBe(state)

  const token = await tokenOf(owner)
  await backend.call(signature, api.Empty, { token, body })
  const moved = await latest()
  await backend.call(signature, api.Empty, { token, body })
  // The first value shows that the step did move the order. The second compares whole rows, so a
  // repeat may not set a new due date or another `stateBefore` either, even if the state stays the
  // same.
  expect([moved?.state === state, await latest()]).toEqual([false, moved])
  // Cancelling and receiving a return refund the buyer, so a repeat could also do harm in the
  // books.
  await backend.control.checkBooks()
})

test('a seller who ships on their own can still say that it has left after the buyer asked to cancel', async () => {
  const token = await tokenOf(BEN)
  // Taken from the sample orders, since `orderIn` can only choose between local and not, but not
  // this `way`.
  const own = (await backend.control.findOrders({ seller: BEN, state: 'paid' })).find(({ way }) => way === 'own')
  const order = { orderId: String(own?.id) }
  await backend.control.moveOrder({ id: own?.id ?? 0, step: 'requestCancel' })
  const shipped = { token, body: new api.PostTransactionShippedRequest(order) }
  // The same request is refused here and accepted below. Only the tracking number comes in
  // between, so that is what decides, not the request to cancel.
  await backend.refusal('POST /v1/transaction/shipped', shipped)
  const parcel = { ...order, carrierName: 'ups', trackingNumber: '1Z999AA101' }
  await backend.call('POST /v1/shipping/tracking', api.Empty, {
    token,
    body: new api.PostShippingTrackingRequest(parcel),
  })
  await backend.call('POST /v1/transaction/shipped', api.Empty, shipped)
  // `ship` is allowed from `cancel_requested` and clears `cancelledBy`, so nothing of the request
  // is left on the shipped order.
  expect(await backend.control.findOrders({ seller: BEN, state: 'shipped' })).toContainEqual(
    expect.objectContaining({ id: own?.id, cancelledBy: null }),
  )
})

test('a label is given out only while it is to be used', async () => {
  const { orderId } = await orderIn('ready')
  const label = { token: await tokenOf(BEN), body: new api.GetShippingLabelRequest({ orderId }) }
  await backend.call('POST /v1/shipping/label', api.GetShippingLabelResponse, label)
  await backend.control.moveOrder({ id: Number(orderId), step: 'cancel' })
  // Token and body are those that worked before the cancellation, so the 409 can only come from
  // the order's state.
  expect(await backend.refusal('POST /v1/shipping/label', label)).toMatchObject({ status: 409 })
})

test('nothing ships without a label, and no return begins without the order’s ticket', async () => {
  // `moveOrder` itself would let a `paid` order ship, so the route has to ask for the label before
  // it takes the step.
  const body = new api.PostTransactionShippedRequest({ orderId: (await orderIn('paid')).orderId })
  expect(await backend.refusal('POST /v1/transaction/shipped', { token: await tokenOf(BEN), body })).toMatchObject({
    status: 400,
  })
  // This ticket travels in the query, and no sign-in token is sent along.
  expect(await backend.refusal('POST /v1/transaction/return/request?token=e30.forged')).toMatchObject({ status: 403 })
})

test('an address that is confirmed after the return label has gone out is refused, unless it bears this one', async () => {
  const token = await tokenOf(BEN)
  const { orderId } = await orderIn('return_requested')
  const place = { firstName: 'Ben', familyName: 'Okafor', city: 'San Francisco', prefecture: 'CA', zipCode1: '94103' }
  const added = new api.DeliverAddressAddRequest({ ...place, address1: '7 Pier Road' })
  const { addresses } = await backend.call('POST /v1/address/deliver', api.DeliverAddressListResponse, {
    token,
    body: added,
  })
  // Three days are the seller's time to name an address (`DAYS_TO_AGREE`). After them the default
  // address is entered for the return, and the order stays in `return_requested`.
  await backend.control.passTime(3 * DAY)
  const confirm = (addressId?: number) => ({
    token,
    body: new api.PostTransactionReturnConfirmAddressRequest({ orderId, addressId }),
  })
  // `map` keeps the order of `[false, true]`, so the first id is that of an address that isn't the
  // default, the second that of the default, which the return now bears.
  const [former, used] = [false, true].map((isDefault) => addresses.find((one) => one.isDefault === isDefault)?.id)
  const path = 'POST /v1/transaction/return/confirm_address'
  // The state alone would still fit a confirmation. It is the different address that makes it a
  // conflict, while naming the same one again changes nothing and is accepted.
  expect((await backend.refusal(path, confirm(former))).status).toBe(409)
  await backend.call(path, api.Empty, confirm(used))
})

test('a seller’s own reason doesn’t pass for agreeing to a request that came meanwhile', async () => {
  const { orderId } = await orderIn('cancel_requested')
  // Reason 2 is the one with which Ben cancels a `ready` order in the table above. The step
  // `cancel` would also fit `cancel_requested`, so the route must look at the reason: otherwise a
  // seller who hasn't seen the request would agree to it unknowingly.
  const body = new api.PostTransactionCancelRequest({ orderId, cancelReasonId: '2' })
  await backend.refusal('POST /v1/transaction/cancel', { token: await tokenOf(BEN), body })
  expect((await backend.control.findOrders())[0]?.state).toBe('cancel_requested')
})

test('the sample orders reach every button, and the to-dos are the rows with an open step', async () => {
  // Shared by both users, as neither of them alone has to see every button.
  const actions = new Set<unknown>()
  for (const email of [ANA, BEN]) {
    const token = await tokenOf(email)
    // A seller's page of a cancelled order is a refusal instead of a timeline, so those sales are
    // left out. Cancelled purchases stay in, as the buyer can still open them.
    const sales = (await backend.control.findOrders({ seller: email })).filter(({ state }) => state !== 'cancelled')
    for (const { itemId } of [...sales, ...(await backend.control.findOrders({ buyer: email }))]) {
      const { contents } = await backend.call(`GET /v1/order_status/item/${itemId}`, api.GetOrderStatusResponse, {
        token,
      })
      for (const state of contents?.timelineContents[0]?.states ?? [])
        for (const { action } of state.actionButtons) actions.add(action)
    }

    // Counts the rows whose chip is emphasized, which is how a list marks an open step.
    const stressed = async (list: string) => {
      const { itemTodos } = await backend.call(`GET /v1/profile/${list}`, api.GetMyTransactionsResponse, { token })
      return Object.values(itemTodos).filter((chip) => chip?.kind === api.DesignSystem.LabelChip.Kind.Kind_EMPHASIS)
        .length
    }
    const { countsByAction } = await backend.call('GET /v1/todo/count', api.GetTodoCountResponse, { token })
    // Two routes have to agree here: the number on the to-do badge and the rows that the lists
    // emphasize.
    expect(countsByAction).toMatchObject({
      seller: await stressed('selling?tab=2'),
      buyer: await stressed('buying?tab=1'),
    })
  }
  // An action that is added to the schema fails here until some sample order shows its button.
  expect(Object.entries(Action).filter(([, action]) => !actions.has(action))).toEqual([['Action_UNKNOWN', 0]])
})

const page = (itemId: string) => `GET /v1/order_status/item/${itemId}`

async function timelineOf(itemId: string, email: string) {
  const answer = await backend.call(page(itemId), api.GetOrderStatusResponse, { token: await tokenOf(email) })
  // As one string, a text can be found wherever in the timeline it stands.
  return JSON.stringify(answer.contents?.timelineContents)
}

test('both sides read when a silent order will end, and afterwards why it did', async () => {
  // One order for each state that has a deadline. `Promise.all` keeps the order of the keys, which
  // the destructuring below relies on.
  const orders = await Promise.all((Object.keys(DEADLINES) as OrderState[]).map((state) => orderIn(state)))
  const held = await backend.control.findOrders()
  for (const { itemId } of orders) {
    // A missing order would give the moment 0, a date in 1970 or just before it, which no timeline
    // contains, so the check would fail.
    const due = held.find((order) => order.itemId === itemId)?.due ?? 0
    for (const email of [ANA, BEN]) expect(await timelineOf(itemId, email)).toContain(formatMoment(due))
  }

  // One day more than the seven after which a `paid` order is cancelled.
  await backend.control.passTime(8 * DAY)
  // `paid` is the first key of `DEADLINES`, so this is the order that never left.
  const [{ itemId = '' } = {}] = orders
  expect(await timelineOf(itemId, ANA)).toContain('It didn’t leave in time.')
  // The buyer still gets the page, the seller only a refusal, so the reason has to be in its
  // message.
  expect(await backend.refusal(page(itemId), { token: await tokenOf(BEN) })).toMatchObject({
    code: 'CANCELED_ORDER',
    message: expect.stringContaining('It didn’t leave in time.'),
  })
})

test('a seller can ask for more time only where the order waits for it', async () => {
  const reasonsOf = async (isLocal: boolean) => {
    const { itemId } = await orderIn('paid', isLocal)
    const { contents } = await backend.call(page(itemId), api.GetOrderStatusResponse, { token: await tokenOf(BEN) })
    return contents?.cancelContents[0]?.reasons.map(({ id }) => id)
  }
  // Reasons 1 and 2 are offered for both kinds of order. Reason 3 is only there for a parcel, and
  // 16 takes its place in a local order.
  expect(await reasonsOf(false)).toEqual(['1', '2', '3'])
  expect(await reasonsOf(true)).toEqual(['1', '2', '16'])
})

test.each<[OrderState, isLocal: boolean, promise: string, afterwards: string]>([
  ['paid', false, 'Ben will ship by', 'Ben should have shipped by'],
  ['shipped', false, 'It should arrive by', 'It should have arrived by'],
  ['ready', true, 'The driver picks it up on', 'Pickup was planned for'],
  ['shipped', true, 'The driver is bringing it now.', 'It should have arrived by'],
])('%s (locally: %s): a promise is one only until its day has passed', async (state, isLocal, promise, afterwards) => {
  const { itemId } = await orderIn(state, isLocal)
  expect(await timelineOf(itemId, ANA)).toContain(promise)
  // Six days are past the promised day but short of the deadlines, 7 days for `paid` and `ready`
  // and 21 for `shipped`. The order is still in its state, and only the wording changes.
  await backend.control.passTime(6 * DAY)
  expect(await timelineOf(itemId, ANA)).toContain(afterwards)
})

test('a driver is expected until the booked hours are over', async () => {
  const { itemId } = await orderIn('ready', true)
  // The default is only evaluated when no order is found, and then fails the test.
  const [{ pickup } = expect.unreachable()] = await backend.control.findOrders({ itemId })
  // `from` counts in seconds from the order's creation, so this goes a minute past the start of
  // the booked hours, well before their end.
  await backend.control.passTime((pickup?.from ?? 0) + 60)
  // `[^"]*` keeps the match within one text of the JSON. The dash shows that a span of hours is
  // given, and `\s` also matches the thin spaces that `formatRange` may put around it.
  for (const email of [ANA, BEN]) expect(await timelineOf(itemId, email)).toMatch(/(picks it up|comes) on [^"]*\s–\s/)
})

test('a rating counts once, keeps only phrases of its stars, and shows its blame to nobody else', async () => {
  const { itemId } = await orderIn('delivered')
  const body = new api.PostReviewRequest({ starRating: 2, feedbackOptionIds: [1, 12], message: ' Slow. ' })
  const sending = { token: await tokenOf(ANA), body }
  // The order is only `delivered`, and the buyer rates first.
  await backend.refusal(`POST /v1/review/${itemId}`, { token: await tokenOf(BEN), body })
  await backend.call(`POST /v1/review/${itemId}`, api.Empty, sending)
  await backend.call(`POST /v1/review/${itemId}`, api.Empty, sending)
  // Asked without a token, so as a visitor who is neither the author nor the rated seller.
  const { reviews, stats } = await backend.call(
    'GET /v1/users/1002/reviews?starRatings=2',
    api.GetUserReviewHistoryResponse,
  )
  // Option 1 is dropped because it doesn't belong to two stars, and the message has lost its outer
  // spaces. An array must match in length too, so the second sending added no review.
  expect(reviews).toMatchObject([{ message: 'Slow.', feedbacks: [{ id: 12 }] }])
  const kinder = new api.PostReviewRequest({ ...body, starRating: 4 })
  // The same rating again is taken as a repeat, but one with other stars would change it and is
  // refused.
  expect((await backend.refusal(`POST /v1/review/${itemId}`, { ...sending, body: kinder })).status).toBe(409)
  // The sample data holds 25 reviews of Ben, and this one makes 26. The filter by stars doesn't
  // lower the total.
  expect(stats).toMatchObject({ totalCount: 26, negativeFeedback: [] })
})

test('a rating that has come by itself can’t be given any more, by either side', async () => {
  const { itemId } = await orderIn('delivered')
  const body = new api.PostReviewRequest({ starRating: 5 })
  // The order of the two matters. After three days the buyer's rating comes by itself and Ana is
  // too late; after three more the seller's comes, and so is Ben.
  for (const email of [ANA, BEN]) {
    await backend.control.passTime(3 * DAY)
    const token = await tokenOf(email)
    expect((await backend.refusal(`POST /v1/review/${itemId}`, { token, body })).status).toBe(409)
  }
})
