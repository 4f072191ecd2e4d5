/*
 * Plays a random day of trade and checks over and over that the money adds up. The test prepares
 * each person, takes the morning's audit, and then draws an errand by weight for each step. An
 * errand gives the name of its deed or something falsy, and the names gathered in `done` show at
 * the end that the day was not all refusals. After each step the function from `watchPromises`
 * looks at the orders and the app's store, while the books and the audit have their turn at longer
 * intervals. Seed and step count come from the environment.
 */
import { expect, test } from 'vitest'
import { updateDeliverAddress } from '@/core/api/endpoints/address'
import { addBankAccount } from '@/core/api/endpoints/bankAccount'
import { redeemPromotion } from '@/core/api/endpoints/coupon'
import { requestInstantPayTransfer } from '@/core/api/endpoints/instantPay'
import { addBraintreePayPal, addBraintreeVenmo } from '@/core/api/endpoints/payment'
import { postCancelDirectDeposit, postDirectDepositRequest } from '@/core/api/endpoints/transfer'
import { api } from '@/schema/api'
import { DAY, HOUR } from '../../../backend/frame/time.ts'
import { sumOf } from '../../../backend/money/money.ts'
import { isInProgress, isRefunded } from '../../../backend/orders/orders.ts'
import { isUndoing } from '../../../backend/payouts/transfers.ts'
import { bargain, shop, winTwice } from './buying'
import { ALL_MOVES, fulfil } from './fulfilment'
import { type Market, openMarket, type Person } from './market'
import { bar, watchPromises } from './promises'
import { edit, list, promote } from './selling'

// Another day: MARKET_SEED=7 MARKET_STEPS=10000 npx vitest run --project logic marketDay
const SEED = Number(process.env.MARKET_SEED ?? 1)
const STEPS = Number(process.env.MARKET_STEPS ?? 600)

const BANK = { routingNumber: '110000000', accountNumber: '000987654321' }

/**
 * Bounces or withdraws the latest payout, or asks for a new one and checks that the balance falls
 * by just that much.
 */
async function payOut(market: Market) {
  const { dice, dispatch, control } = market
  const person = dice.pick(market.people)
  const before = await control.payouts(person.email)
  // Undefined for somebody without payouts, who then goes straight on to a new one.
  const [latest] = before
  await market.become(person)
  if (latest && dice.chance(0.1)) return control.decideOnPayout(latest.id, 'returned').then(() => 'bounce')
  if (latest && dice.chance(0.25)) {
    const data = new api.PostTransferCancelDirectDepositRequest({ id: String(latest.id) })
    const cancel = () => dispatch(postCancelDirectDeposit({ data }))
    return (await market.send('POST /v1/transfer/*', [person], cancel)) && 'withdraw'
  }

  const { balance } = await control.wallet(person.email)
  // Up to a tenth more than there is: with a balance of 5000 the amount may reach 5500, so that
  // some requests ask for too much.
  const amount = dice.between(0, Math.round(balance * 1.1))
  const deposit = new api.BillsRequest({ ...BANK, branchId: BANK.routingNumber, amountClaimed: amount })
  const instant = new api.PostInstantPayTransferRequest({ requestedAmount: amount })
  // Only Ben has a debit card.
  const isInstant = dice.chance(person.email.startsWith('ben') ? 0.7 : 0.05)
  const isPaid = await market.send(`POST /v1/${isInstant ? 'instant_pay' : 'bills'}/*`, [person], () =>
    isInstant ? dispatch(requestInstantPayTransfer({ data: instant })) : dispatch(postDirectDepositRequest(deposit)),
  )
  const count = (await control.payouts(person.email)).length - before.length
  // An accepted request makes exactly one payout, even if sent twice. A refused one may have made
  // one too: `send` reports the repeat, and the first try may have gone through with its answer
  // lost.
  expect(count).toBeOneOf(isPaid ? [1] : [0, 1])
  // From 5000, a payout of 1200 leaves 3800, and none leaves 5000.
  expect((await control.wallet(person.email)).balance).toBe(balance - count * amount)
  // Goes by the payout found, not by the answer, for the reason above.
  return count > 0 && (isInstant ? 'instant' : 'deposit')
}

const wait = ({ control, dice }: Market) => control.passTime(dice.between(1, 20) * HOUR).then(() => 'wait')

/**
 * Of 111 parts `fulfil` has 45, as an order needs many steps to its end. `edit` is wrapped because
 * errands are called with the step number second, which it would take for its `good`.
 */
const WEIGHTS = [
  [list, 14],
  [(market: Market) => edit(market), 6],
  [promote, 4],
  [shop, 17],
  [bargain, 16],
  [fulfil, 45],
  [payOut, 6],
  [wait, 1],
  [bar, 2],
] as const

/** What the person's orders and payouts don't account for: the sample data's opening balances. */
async function unexplainedMoney({ control }: Market, { email }: Person) {
  // With a balance of 7000, 3000 earned and 1000 spent, 5000 stays unexplained. No trade should
  // move that figure, so any later audit must equal the first.
  const { balance, charged } = await control.wallet(email)
  const purchases = (await control.findOrders({ buyer: email })).filter((order) => !isRefunded(order))
  // Earnings count from completion on. Before that a sale adds nothing here.
  const sales = await control.findOrders({ seller: email, state: 'completed' })
  const payouts = (await control.payouts(email)).filter(({ state }) => !isUndoing(state))
  const earned = sumOf(sales, (order) => order.earnings)
  const spent = sumOf(purchases, (order) => order.balance) + sumOf(payouts, (payout) => payout.amount)
  return { email, balance: balance - earned + spent, charged: charged - sumOf(purchases, (order) => order.charged) }
}

/** A bank account, wallets, a coupon; and everybody lives where a courier gets to them. */
async function prepare({ dispatch, become }: Market, person: Person) {
  // The requests below go out together, all as the person signed in here.
  await become(person)
  const [firstName = '', familyName = ''] = person.user.name.split(' ')
  const place = { address1: '7 Otter Lane', city: 'San Francisco', prefecture: 'CA', zipCode1: '94103' }
  // `unwrap` turns a refusal into a failure: without these the day could not reach all its deeds.
  await Promise.all(
    [
      dispatch(addBankAccount({ data: new api.SaveBankAccountRequest({ ...BANK, holdersName: person.user.name }) })),
      dispatch(updateDeliverAddress({ data: new api.DeliverAddressAddRequest({ ...place, firstName, familyName }) })),
      dispatch(addBraintreePayPal({ data: new api.PaymentMethodAddBraintreePaypalRequest({ nonce: 'sim.paypal' }) })),
      dispatch(addBraintreeVenmo({ data: new api.PaymentMethodAddVenmoRequest({ nonce: 'sim.venmo.shopper' }) })),
      dispatch(redeemPromotion({ request: new api.RedeemPromotionRequest({ promoCode: 'TAKE20' }) })),
    ].map((sending) => sending.unwrap()),
  )
}

test('through a random day on a bad line the books balance, and every promise is kept', {
  timeout: 600_000,
}, async () => {
  const market = await openMarket(SEED)
  const { dice, control, people, done } = market
  const audit = () => Promise.all(people.map((person) => unexplainedMoney(market, person)))
  // One after another, because they share one phone and `become` changes who is signed in. The
  // audits may run together, as they only read by email.
  for (const person of people) await prepare(market, person)
  const inTheMorning = await audit()
  // Has to come before `winTwice`, since orders that exist by now are not compared with what a
  // buyer saw.
  const expectPromisesKept = await watchPromises(market)
  await winTwice(market)
  await expectPromisesKept(false)

  const errands = WEIGHTS.flatMap(([errand, weight]) => Array<typeof errand>(weight).fill(errand))
  for (let step = 1; step <= STEPS; step++) {
    // Keeps ten goods or more on offer, so that the errands that pick from them find something.
    const errand = market.goods.length < 10 ? list : dice.pick(errands)
    try {
      const deed = await errand(market, step)
      if (deed) done.add(deed)
      // After a wait all orders are looked at, otherwise those changed since the last look.
      await expectPromisesKept(deed === 'wait')
      if (step % 50 === 0) await control.checkBooks()
      if (step % 250 === 0) expect(await audit()).toEqual(inTheMorning)
    } catch (cause) {
      // Names the step and the seed, with which the same day can be played again.
      throw new Error(`Step ${step} of day ${SEED}: ${errand.name}`, { cause })
    }
  }

  // Whoever is silent holds nobody's money for ever.
  await control.passTime(60 * DAY)
  // Also covers the orders that the silent people never touched.
  expect((await control.findOrders()).filter(isInProgress)).toEqual([])
  await control.checkBooks()
  expect(await audit()).toEqual(inTheMorning)

  const expected = [
    ...['list', 'edit', 'switch', 'drop', 'offer-to-likers', 'buy-now', 'cart', 'create-offer', 'create-bundle-offer'],
    ...['buyer-accept-offer', 'accept', 'counter', 'decline', 'deposit', 'instant', 'withdraw', 'bounce', 'wait'],
    ...['suspend', 'block'],
    ...['carrier', 'own', 'local', 'card', 'braintree_paypal', 'venmo', 'quadpay', 'coupon'],
    ...ALL_MOVES,
  ]
  // With the default 600 steps up to four names may be missing, from 2000 steps on none.
  const missing = expected.filter((name) => !done.has(name))
  // A short day may pass without its rarest deeds.
  expect(missing.slice(STEPS < 2000 ? 4 : 0)).toEqual([])
})
