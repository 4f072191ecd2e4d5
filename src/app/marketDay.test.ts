/*
 * Plays a random day in which ten people list, buy, haggle, ship and get paid, all within one
 * test. `openMarket` starts the app and gives the errands a shared market: the dice, the people,
 * the goods on sale and the items under offer. An errand signs somebody in with `become` and sends
 * its request through `send`, which now and then doubles or repeats it. `checkOut` and `payOut`
 * compare wallets before and after, and the test audits everybody at intervals against the
 * morning. The deeds that came about are gathered to show that each kind happened.
 */
import { expect, test } from 'vitest'
import { APIError } from '@/core/api/apiError'
import { addBankAccount } from '@/core/api/endpoints/bankAccount'
import { requestInstantPayTransfer } from '@/core/api/endpoints/instantPay'
import { getItem, sellItem, updateItem } from '@/core/api/endpoints/item'
import { activateItems, deactivateItems } from '@/core/api/endpoints/items'
import { acceptOfferAsSeller, createCounterOffer, declineOffer } from '@/core/api/endpoints/offer'
import { postReview } from '@/core/api/endpoints/review'
import { getSalesFees } from '@/core/api/endpoints/sell'
import { printLabel } from '@/core/api/endpoints/shipping'
import * as transaction from '@/core/api/endpoints/transaction'
import { postCancelDirectDeposit, postDirectDepositRequest } from '@/core/api/endpoints/transfer'
import { addItemsToCart, openUserCart, removeCartItemsByIDs } from '@/core/cart/cartOperations'
import type { CheckoutArgs } from '@/core/checkout/checkoutArgs'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import { executeCheckoutProxy } from '@/core/checkout/operations/executeOperations'
import { getOpen } from '@/core/checkout/operations/openOperations'
import { makeSelectPaymentSummary } from '@/core/checkout/paymentSummary'
import { logout, updateUserToken } from '@/core/store/authOperations'
import { api, type Fields } from '@/schema/api'
import { createDice } from '../../backend/frame/dice.ts'
import { HOUR } from '../../backend/frame/time.ts'
import { sumOf } from '../../backend/money/money.ts'
import { isOpen, toOffer } from '../../backend/offers/offers.ts'
import type { OrderStep } from '../../backend/orders/orderSteps.ts'
import { isInProgress, isRefunded, type OrderRow, type OrderState } from '../../backend/orders/orders.ts'
import { isUndoing } from '../../backend/payouts/transfers.ts'
import { startTestApp } from './testApp'

// Another day: MARKET_SEED=7 MARKET_STEPS=10000 vitest run --project logic marketDay
const SEED = Number(process.env.MARKET_SEED ?? 1)
/**
 * Fewer steps run faster, but the test at the end wants each kind of deed at least once.
 */
const STEPS = Number(process.env.MARKET_STEPS ?? 2000)

const NAMES = ['ana', 'ben', 'cora', 'dana', 'eli', 'farah', 'gus', 'hana', 'ivan', 'jade']
/**
 * Used both for the account saved in the morning and for each deposit.
 */
const BANK = { routingNumber: '110000000', accountNumber: '000987654321' }
const STANDARD = { kind: 'standard' } as const

type Sending = { unwrap(): Promise<unknown> }
type Person = Market['people'][number]
/**
 * Derived from what `openMarket` returns, so a field added there is at once known to all errands.
 */
type Market = Awaited<ReturnType<typeof openMarket>>

/** Any other failure than a refusal by the backend is a fault. */
const isAccepted = (sending: Sending) =>
  sending.unwrap().then(
    () => true,
    (error) => {
      // A 409 with an error body is a refusal and gives false. A 503 is thrown on, and so is an
      // error without a status, which counts as 500.
      if (error instanceof APIError && error.error && (error.status ?? 500) < 500) return false
      throw error
    },
  )

/** Ten sample users who take turns on one phone, over a line that loses answers and repeats requests. */
async function openMarket() {
  const app = await startTestApp()
  const { control, dispatch } = app
  // All chance comes from these dice, so an added or moved draw changes the rest of the day for a
  // given seed.
  const dice = createDice(SEED)
  const people = await Promise.all(
    NAMES.map(async (name) => {
      const email = `${name}@example.com`
      const session = await control.signIn(email)
      // The lamp is listed for its photos, which this person's own listings use again.
      const { photos } = await control.listItem({ seller: email, name: 'Brass lamp' })
      // The backend gives paths, but a listing needs whole addresses. The id becomes a number to
      // match `buyerId` and `sellerId` on orders and offers.
      return { ...session, email, id: Number(session.user.id), photos: photos.map((path) => app.backend.origin + path) }
    }),
  )
  // What a repeated request could spoil: the wallet, the purchases and the payouts.
  const holdingsOf = ({ email }: { email: string }) =>
    Promise.all([control.wallet(email), control.findOrders({ buyer: email }), control.payouts(email)])

  return {
    ...app,
    dice,
    people,
    /** Listed today, and not yet found to be sold. */
    goods: [] as { id: string; price: number; seller: (typeof people)[number] }[],
    /** The first items of the offers that may still be open. */
    haggledIds: [] as string[],
    // Fails the test for an unknown id instead of giving undefined.
    personOf: (id: number) => people.find((person) => person.id === id) ?? expect.unreachable(),

    async become(userToken: (typeof people)[number]) {
      // Signing out comes first, so that the next person doesn't find the state of the one before.
      await dispatch(logout())
      await dispatch(updateUserToken({ userToken, isSignup: false }))
    },

    /** Once, twice at the same time, or again after a lost answer: then the second changes nothing for the parties. */
    async send(signature: string, parties: typeof people, sending: () => Sending) {
      // One draw decides among three cases: 70 in 100 are sent once, 15 twice at the same time,
      // and 15 again after a lost answer.
      const luck = dice.fraction()
      if (luck < 0.7) return isAccepted(sending())
      // Both are under way before either is awaited. One acceptance is enough, as the backend may
      // refuse the other.
      if (luck < 0.85) return (await Promise.all([sending(), sending()].map(isAccepted))).includes(true)

      // The signature has the form `POST /v1/offer`, and its two halves tell the fault which call
      // to strike.
      const [method, path] = signature.split(' ')
      await control.addFault({ kind: 'lose', method, path, times: 1 })
      // A lost answer shows as an `APIError` without a status. `isAccepted` would throw that on,
      // so it is caught here.
      await expect(sending().unwrap()).rejects.toMatchObject({ name: 'APIError', status: undefined })
      // Taken after the first try, which may have done its work although the answer was lost. Only
      // what the repeat adds would be wrong.
      const afterFirst = await Promise.all(parties.map(holdingsOf))
      const result = await isAccepted(sending())
      expect(await Promise.all(parties.map(holdingsOf)), `a repeat of ${signature}`).toEqual(afterFirst)
      // The answer to the repeat, which may be a refusal even if the first try went through.
      return result
    },
  }
}

/**
 * Has the backend work out the fees for an item. The item, the payload and the sum of the fees go
 * into the request together, for a new listing as for an edit.
 */
async function termsOf({ dice, dispatch }: Market, { photos }: Person, fields: Fields<api.SellItem>) {
  // The caller's fields come last and so win over the ones set here.
  const item = new api.SellItem({ photos, shippingClassIds: [2], shippingPayerId: dice.between(1, 2), ...fields })
  const data = new api.SmartSalesFeeRequest({ sellItem: item })
  const { fees, feePayload } = await dispatch(getSalesFees({ data })).unwrap()
  return { item, feePayload, fees: sumOf(fees, (fee) => fee.calculatedFee) }
}

/**
 * Lists a teapot, and finds it again by a name that the step number makes unique.
 */
async function list(market: Market, step: number) {
  const { dice, dispatch, control } = market
  const [seller, name, price] = [dice.pick(market.people), `Teapot ${step}`, dice.between(300, 12_000)]
  await market.become(seller)
  // The name is the token as well, so a doubled or repeated request carries the same one.
  const request = new api.SellItemRequest({ ...(await termsOf(market, seller, { name, price })), exhibitToken: name })
  // A listing must be accepted in all three cases of `send`, also when it repeats one whose answer
  // was lost.
  expect(await market.send('POST /v1/item', [], () => dispatch(sellItem({ request })))).toBe(true)
  const listed = (await control.findItems({ seller: seller.email, status: 'ON_SALE' })).filter((i) => i.name === name)
  // Sent twice or not, there is one teapot of this name.
  expect(listed).toHaveLength(1)
  market.goods.push(...listed.map(({ id }) => ({ id, price, seller })))
  return 'list'
}

/**
 * Takes an item off sale or puts it back in 4 of 10 cases, otherwise gives it a new price.
 */
async function edit(market: Market) {
  const { dice, dispatch } = market
  const good = dice.pick(market.goods)
  const { id, seller } = good
  await market.become(seller)
  if (dice.chance(0.4)) {
    const stop = () => dispatch(deactivateItems(new api.PostDeactivateItemsRequest({ itemIds: [id] })))
    const resume = () => dispatch(activateItems(new api.PostActivateItemsRequest({ itemIds: [id] })))
    // Resuming is the likelier of the two, so that most goods stay on sale. It may well meet an
    // item that was never stopped.
    return (await market.send('POST /v1/items/*', [], dice.chance(0.3) ? stop : resume)) && 'switch'
  }
  const price = dice.between(300, 12_000)
  const request = new api.UpdateItemRequest(await termsOf(market, seller, { name: 'Teapot', price }))
  if (!(await market.send('PUT /v1/item/*', [], () => dispatch(updateItem({ id, request }))))) return false
  // Later offers are reckoned from this price, so it changes only once the backend has accepted.
  good.price = price
  return 'edit'
}

/**
 * Where each kind of checkout sends its payment, so that a lost answer strikes the right call. No
 * errand here pays by `lux`.
 */
const PAYING_PATHS = {
  'buy-now': '/v1/transaction',
  'buyer-accept-offer': '/v1/offer/buyer_accept',
  'create-offer': '/v1/offer',
  'create-bundle-offer': '/v1/offer',
  cart: '/v1/checkout/execute',
  lux: '/v1/checkout/execute',
}

/** Through the app's own checkout. The buyer pays what it showed, once, or nothing. */
async function checkOut(market: Market, buyer: Person, params: CheckoutArgs, meanwhile?: () => Promise<unknown>) {
  // The order of the steps matters: the wallet is read and the checkout started, then the summary
  // is taken, and only then may `meanwhile` change something. Payment must match the summary, not
  // what has become of the item since.
  const { dice, dispatch, control } = market
  // Each checkout uses the same id and is started anew under it.
  const id = 'checkout'
  const before = await control.wallet(buyer.email)
  dispatch(checkoutSlice.actions.start({ id, args: params }))
  // In 4 of 10 cases the buyer pays a part from the balance, anything from nothing to all of it.
  if (dice.chance(0.4)) dispatch(checkoutSlice.actions.applyBalance({ id, balance: dice.between(0, before.balance) }))
  // The item may be gone or the offer closed. Nothing has been paid then, so there is nothing to
  // compare.
  if (!(await isAccepted(dispatch(getOpen({ id, params }))))) return false
  const shown = makeSelectPaymentSummary()(market.getState(), { id, checkoutArgs: params })
  if (!shown) return false
  // Runs between the look at the price and the payment.
  await meanwhile?.()

  const pay = () => dispatch(executeCheckoutProxy({ id, params }))
  const isDone = await market.send(`POST ${PAYING_PATHS[params.type]}`, [buyer], pay)
  const after = await control.wallet(buyer.email)
  // Making an offer succeeds without a payment, so for the two `create` kinds the wallet has to
  // stay as it was.
  const isBought = isDone && !params.type.startsWith('create')
  // If the summary shows 1500 to charge and 500 from the balance, then `charged` rises by 1500 and
  // the balance falls by 500, even if the payment went out twice. Without a purchase both stay at
  // 0. A repeat after a lost answer must therefore be accepted if the first try has paid.
  expect({ charged: after.charged - before.charged, balance: before.balance - after.balance }).toEqual(
    isBought ? { charged: shown.amount, balance: shown.consumeBalance } : { charged: 0, balance: 0 },
  )
  return isDone && params.type
}

function forget<Entry>(entries: Entry[], entry: Entry) {
  // Without the check an entry that is not there would give index -1, and `splice` would take out
  // the last one.
  if (entries.includes(entry)) entries.splice(entries.indexOf(entry), 1)
}

/**
 * Makes an offer in 45 of 100 cases. Of the rest 7 in 10 are bought at once, and the others go
 * through the cart, as a purchase or as a bundle offer.
 */
async function shop(market: Market) {
  const { dice, dispatch, control, goods } = market
  const good = dice.pick(goods)
  const { id: itemId, seller } = good
  const buyer = dice.pick(market.people.filter((person) => person !== seller))
  await market.become(buyer)
  // Loads the item as its screen would, so that the status below comes from the app's store.
  await dispatch(getItem({ id: itemId })).unwrap()
  const status = market.getState().entity.items[itemId]?.status
  // Sold goods leave the list, but the errand goes on, so the backend also gets to refuse a
  // purchase that comes too late.
  if (status === api.Item.Status.TRADING || status === api.Item.Status.SOLD_OUT) forget(goods, good)

  if (dice.chance(0.45)) {
    // For a good at 8000 the offer lies between 3600 and 7920.
    const price = Math.round((good.price * dice.between(45, 99)) / 100)
    // Noted before it is known whether the offer comes about. `bargain` drops an id for which it
    // finds no open offer.
    market.haggledIds.push(itemId)
    return checkOut(market, buyer, { type: 'create-offer', itemId, price, delivery: STANDARD })
  }
  if (dice.chance(0.7)) {
    // Raises the price by one, in the list and on the backend, after the buyer has seen the old
    // one. `checkOut` then allows only the old amount or no payment at all.
    const changePrice = () => control.changeItem({ id: itemId, price: ++good.price })
    const params = { type: 'buy-now', itemId, delivery: STANDARD } as const
    return checkOut(market, buyer, params, dice.chance(0.1) ? changePrice : undefined)
  }

  const isBundle = dice.chance(0.4)
  // A bundle offer goes to one seller, so the other goods must be theirs. A cart may mix sellers,
  // but holds nothing of the buyer's own.
  const others = goods.filter(
    (other) => other !== good && (isBundle ? other.seller === seller : other.seller !== buyer),
  )
  // The cart may hold things from an earlier visit. It has to be loaded before its ids can be read
  // and removed.
  await dispatch(openUserCart()).unwrap()
  await dispatch(removeCartItemsByIDs(market.getState().cart.sortedCartItemIds))
  // One after another, up to three in all. A refusal is not raised here, the item is just missing
  // from the cart afterwards.
  for (const { id } of [good, ...dice.shuffle(others).slice(0, 2)]) await dispatch(addItemsToCart([id]))
  await dispatch(openUserCart()).unwrap()
  const cartItemIds = market.getState().cart.sortedCartItemIds
  // Only what the backend has kept in the cart counts from here on.
  const inCart = goods.filter(({ id }) => cartItemIds.includes(id))
  // With fewer than two goods it is neither a bundle nor a cart worth trying.
  if (inCart.length < 2) return false
  if (!isBundle) return checkOut(market, buyer, { type: 'cart' })
  market.haggledIds.push(...cartItemIds)
  // Four fifths of the sum: goods at 3000 and 5000 give an offer of 6400.
  const price = Math.round(sumOf(inCart, (entry) => entry.price) * 0.8)
  return checkOut(market, buyer, { type: 'create-bundle-offer', cartItemIds, price })
}

/**
 * Answers an open offer as the side whose turn it is: by declining, by a counter offer or by
 * accepting.
 */
async function bargain(market: Market) {
  const { dice, dispatch, haggledIds } = market
  if (haggledIds.length === 0) return false
  const itemId = dice.pick(haggledIds)
  const offer = (await market.control.findOffers(itemId)).find(isOpen)
  // Gives undefined, which counts as no deed. The id goes, so that later draws don't land on a
  // closed offer.
  if (!offer) return void forget(haggledIds, itemId)

  const [buyer, seller, offerId] = [market.personOf(offer.buyerId), market.personOf(offer.sellerId), offer.id]
  // The turn is with the side that did not make the last change.
  const isSellersTurn = offer.lastUpdatedBy === api.Offer.LastUpdatedBy.LAST_UPDATED_BY_BUYER
  // The name is the end of the path as well as the deed, and it comes back only if the answer was
  // accepted.
  const answer = async (name: string, sending: () => Sending) =>
    (await market.send(`POST /v1/offer/*/${name}`, [buyer, seller], sending)) && name
  await market.become(isSellersTurn ? seller : buyer)
  if (dice.chance(0.1)) return answer('decline', () => dispatch(declineOffer({ offerId })))
  // A decline comes first with 1 in 10. After that the seller counters in 6 of 10 cases and the
  // buyer in 3, so buyers accept more readily.
  if (dice.chance(isSellersTurn ? 0.6 : 0.3)) {
    // The two move towards each other: to a buyer's 5000 the seller answers 5500, and to that the
    // buyer 5225.
    const request = new api.CounterOfferRequest({ price: Math.round(offer.price * (isSellersTurn ? 1.1 : 0.95)) })
    return answer('counter', () => dispatch(createCounterOffer({ itemId, offerId, request })))
  }
  // A seller accepts with a plain request, but a buyer has to pay and goes through the checkout.
  if (isSellersTurn) return answer('accept', () => dispatch(acceptOfferAsSeller({ itemId, offerId })))
  return checkOut(market, buyer, { type: 'buyer-accept-offer', itemId, offer: toOffer(offer), delivery: STANDARD })
}

/** Who sends what, and where to. */
function orderMoves({ dispatch, dice }: Market, { id, itemId, senderAddress }: OrderRow) {
  const order = { orderId: String(id) }
  const because = (cancelReasonId: string) => new api.PostTransactionCancelRequest({ ...order, cancelReasonId })
  // Takes the reason now and sends later, so that the table below can hold it like the other
  // moves.
  const cancel = (reasonId: string) => () => dispatch(transaction.cancelTransaction(because(reasonId)))
  const askToCancel = () => dispatch(transaction.requestCancelTransaction(because('21')))
  // One rating for the order, the same for either side and for a repeat.
  const data = new api.PostReviewRequest({ starRating: dice.between(1, 5) })
  const rate = () => dispatch(postReview({ itemId, data }))
  const label = () => dispatch(printLabel(new api.PostShippingLabelPrintRequest(order)))
  const ship = () => dispatch(transaction.postShippedTransaction(new api.PostTransactionShippedRequest(order)))
  const keepOrder = () =>
    dispatch(transaction.undoRequestCancelTransaction(new api.PostTransactionCancelUndoRequest(order)))
  const keepItem = () => dispatch(transaction.undoReturnTransaction(new api.PostTransactionReturnUndoRequest(order)))
  const address = new api.PostTransactionReturnConfirmAddressRequest({ ...order, addressId: senderAddress?.id })
  const agreeToReturn = () => dispatch(transaction.confirmAddressReturnTransaction(address))
  const takeBack = () =>
    dispatch(transaction.receiveReturnTransaction(new api.PostTransactionReturnReceivedRequest(order)))
  // The side that acts, the service in the path, and the request. The keys are the names of the
  // deeds.
  return {
    label: ['seller', 'shipping', label],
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

/**
 * Follows the table above, so a misspelt move in the lists below doesn't compile.
 */
type Move = keyof ReturnType<typeof orderMoves>
/** By the carrier and on the web site. */
const PLAYED = ['deliver', 'requestReturn', 'shipReturn'] as const satisfies OrderStep[]

/** The oftener a move is named, the likelier it is. */
const NEXT_MOVES: Partial<Record<OrderState, (Move | (typeof PLAYED)[number])[]>> = {
  paid: ['label', 'label', 'label', 'label', 'label', 'label', 'sellerCancels', 'buyerCancels', 'askToCancel'],
  ready: ['ship', 'ship', 'ship', 'ship', 'ship', 'ship', 'sellerCancels', 'askToCancel'],
  cancel_requested: ['sellerCancels', 'keepOrder'],
  shipped: ['deliver'],
  delivered: ['buyerRates', 'buyerRates', 'requestReturn'],
  buyer_rated: ['sellerRates'],
  return_requested: ['agreeToReturn', 'shipReturn', 'keepItem'],
  return_shipped: ['takeBack'],
}

/**
 * Draws a sale and a move for it, and gives the name of the move if it came about.
 */
async function fulfil(market: Market) {
  const { dice, control, people } = market
  const seller = dice.pick(people)
  // Buyers from outside the ten can't sign in here, and `personOf` would fail for them.
  const sales = (await control.findOrders({ seller: seller.email })).filter(({ buyerId }) =>
    people.some(({ id }) => id === buyerId),
  )
  // Now and then somebody acts on a page that is long out of date.
  const isOutOfTurn = dice.chance(0.12)
  // In turn, only orders in progress that go by carrier are taken. Out of turn any sale will do.
  const candidates = isOutOfTurn ? sales : sales.filter((sale) => isInProgress(sale) && sale.way === 'carrier')
  if (candidates.length === 0) return false
  const order = dice.pick(candidates)
  const moves = orderMoves(market, order)
  // In turn the state of the order decides what may come next. Out of turn it is any request from
  // the table, and most likely a refusal.
  const move = dice.pick(isOutOfTurn ? (Object.keys(moves) as Move[]) : (NEXT_MOVES[order.state] ?? []))

  const step = PLAYED.find((played) => played === move)
  // No person on the phone sends these, so nobody signs in and no answer can be lost.
  if (step) {
    await control.moveOrder({ id: order.id, step, weighedOunces: dice.chance(0.15) ? 60 : undefined })
    return step
  }
  const [side, service, sending] = moves[move as Move]
  const buyer = market.personOf(order.buyerId)
  // Must come before sending, because the backend takes the request for that of whoever is signed
  // in.
  await market.become(side === 'seller' ? seller : buyer)
  // Both sides are compared on a repeat, since an order touches the money of both.
  return (await market.send(`POST /v1/${service}/*`, [buyer, seller], sending)) && move
}

async function payOut(market: Market) {
  const { dice, dispatch, control } = market
  const person = dice.pick(market.people)
  const before = await control.payouts(person.email)
  // Missing for somebody who has had no payout yet. Both branches below are skipped then.
  const [latest] = before
  await market.become(person)
  // The bank's decision comes from outside the app, so it doesn't go through `send`.
  if (latest && dice.chance(0.1)) return control.decideOnPayout(latest.id, 'returned').then(() => 'bounce')
  if (latest && dice.chance(0.25)) {
    const data = new api.PostTransferCancelDirectDepositRequest({ id: String(latest.id) })
    const cancel = () => dispatch(postCancelDirectDeposit({ data }))
    return (await market.send('POST /v1/transfer/*', [person], cancel)) && 'withdraw'
  }

  const { balance } = await control.wallet(person.email)
  // May exceed the balance by up to a tenth, to have some requests refused.
  const amount = dice.between(0, Math.round(balance * 1.1))
  const deposit = new api.BillsRequest({ ...BANK, branchId: BANK.routingNumber, amountClaimed: amount })
  const instant = new api.PostInstantPayTransferRequest({ requestedAmount: amount })
  // Only Ben has a debit card.
  const isInstant = dice.chance(person.email.startsWith('ben') ? 0.7 : 0.05)
  const isPaid = await market.send(`POST /v1/${isInstant ? 'instant_pay' : 'bills'}/*`, [person], () =>
    isInstant ? dispatch(requestInstantPayTransfer(instant)) : dispatch(postDirectDepositRequest(deposit)),
  )
  const count = (await control.payouts(person.email)).length - before.length
  // More than one payout is never right. After a refusal one is possible, if the first try got
  // through and only its repeat was refused.
  expect(count).toBeOneOf(isPaid ? [1] : [0, 1])
  // Holds in either case: without a payout `count` is 0 and the balance must not have moved.
  expect((await control.wallet(person.email)).balance).toBe(balance - count * amount)
  return count > 0 && (isInstant ? 'instant' : 'deposit')
}

const wait = ({ control, dice }: Market) => control.passTime(dice.between(1, 20) * HOUR).then(() => 'wait')

/**
 * Out of 105 parts. Orders get the most, as each needs several steps to reach its end.
 */
const WEIGHTS = [
  [list, 14],
  [edit, 6],
  [shop, 17],
  [bargain, 16],
  [fulfil, 45],
  [payOut, 6],
  [wait, 1],
] as const

/** What the person's orders and payouts don't account for: the sample data's opening balances. */
async function unexplainedMoney({ control }: Market, { email }: Person) {
  const { balance, charged } = await control.wallet(email)
  // Refunded purchases are left out, because their money is back with the buyer.
  const purchases = (await control.findOrders({ buyer: email })).filter((order) => !isRefunded(order))
  const sales = await control.findOrders({ seller: email, state: 'completed' })
  // The same goes for payouts that are being undone.
  const payouts = (await control.payouts(email)).filter(({ state }) => !isUndoing(state))
  const earned = sumOf(sales, (order) => order.earnings)
  const spent = sumOf(purchases, (order) => order.balance) + sumOf(payouts, (payout) => payout.amount)
  // Takes the known movements back out of the wallet. If somebody has 7000, earned 3000 and spent
  // 1000, then 5000 remains, and it has to remain the same all day.
  return { email, balance: balance - earned + spent, charged: charged - sumOf(purchases, (order) => order.charged) }
}

test('through a random day on a bad line the books balance, and nobody pays twice', { timeout: 600_000 }, async () => {
  const market = await openMarket()
  const { dice, control, people } = market
  const audit = () => Promise.all(people.map((person) => unexplainedMoney(market, person)))
  // Each later audit is compared with this one, so it has to come before the first errand.
  const inTheMorning = await audit()
  for (const person of people) {
    // In turn and not all at once, because the phone has room for one person at a time.
    await market.become(person)
    const data = new api.SaveBankAccountRequest({ ...BANK, holdersName: person.user.name })
    await market.dispatch(addBankAccount({ data })).unwrap()
  }

  // Repeats each errand as often as its weight says, so that a plain draw from the list respects
  // the weights.
  const errands = WEIGHTS.flatMap(([errand, weight]) => Array<typeof errand>(weight).fill(errand))
  const done = new Set<unknown>()
  for (let step = 1; step <= STEPS; step++) {
    // The first steps all list, until there are ten goods to choose from. The same happens later
    // when sales have thinned them out.
    const errand = market.goods.length < 10 ? list : dice.pick(errands)
    try {
      // Refused errands add false or undefined, which the comparison at the end never asks for.
      done.add(await errand(market, step))
      if (step % 50 === 0) await control.checkBooks()
      // The audit reads all wallets, orders and payouts, hence more seldom than the books: 8 times
      // in 2000 steps against 40.
      if (step % 250 === 0) expect(await audit()).toEqual(inTheMorning)
    } catch (cause) {
      // Keeps the failure as the cause and adds the step, the seed and the errand, enough to find
      // the place again.
      throw new Error(`Step ${step} of day ${SEED}: ${errand.name}`, { cause })
    }
  }

  // A day of nothing but refusals would balance too.
  const expected = [
    ...['list', 'edit', 'switch', 'buy-now', 'cart', 'create-offer', 'create-bundle-offer', 'buyer-accept-offer'],
    ...['accept', 'counter', 'decline', 'deposit', 'instant', 'withdraw', 'bounce', 'wait'],
    ...Object.values(NEXT_MOVES).flat(),
  ]
  // Lists the names that never came about, so that a failure shows them.
  expect(expected.filter((name) => !done.has(name))).toEqual([])
})
