import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { createDice, cycle } from '../frame/dice.ts'
import { backdated, DAY, HOUR, MINUTE, now } from '../frame/time.ts'
import { createItem, type ItemRow, isSold, type NewItem, selectItems } from '../items/items.ts'
import { ACCOUNT_LOCK_BRAND } from '../master/attributes.ts'
import { COURIER } from '../places/localPartners.ts'
import { ANA, BEN, CORA, CROWD_IDS } from '../users/sampleUsers.ts'
import { grantCredit } from '../wallet/credits.ts'
import { balanceOf } from '../wallet/wallet.ts'
import { weighParcel } from './labels.ts'
import type { OrderStep } from './orderSteps.ts'
import { getOrder, listingOf, type OrderRow, type OrderState } from './orders.ts'
import { playPurchase, playStep, STEPS_TO } from './playOrder.ts'
import { rate } from './reviews.ts'
import { BUYER_RATING, SELLER_RATINGS } from './sampleRatings.ts'

const { SOLD_OUT, ON_SALE } = api.Item.Status
const { SELLER, BUYER } = api.ShippingPayer.Id

const ANAS_BALANCE = 4250
const ANAS_CREDIT = 500
const BENS_REVIEWS = 25
// Below those of the other listings: these are older, and come last wherever the newest come first.
const FIRST_OLD_ITEM_NUMBER = 9_000_000_001

type Plan = { itemIds: string[]; buyerId: number; state: OrderState; placed: number } & Extras
type Extras = { isLocal?: boolean; weighedOunces?: number; spendsBalance?: boolean }
type Story = [
  sellerId: number,
  buyerId: number,
  OrderState,
  hoursAgo: number,
  goods: string,
  Partial<NewItem>?,
  Extras?,
]

/** Cancels often. */
const DEV = cycle(CROWD_IDS, 26)

const BY_OWN_MEANS = { shippingClassId: api.ShippingClass.ReservedId.TEVI, shippingPayerId: SELLER }
const FREE = { shippingPayerId: SELLER }
const NEARBY = { localPartnerId: COURIER.id }

/** With the sales among the listings, Ana has every state on either side. */
const STORIES: Story[] = [
  [BEN, ANA, 'paid', 0.4, 'Pro phone', { price: 64_000 }, { spendsBalance: true }],
  [BEN, ANA, 'paid', 6, 'board game', BY_OWN_MEANS],
  [BEN, ANA, 'paid', 9, 'mantel clock', NEARBY, { isLocal: true }],
  [BEN, ANA, 'ready', 14, 'mirror', NEARBY, { isLocal: true }],
  [BEN, ANA, 'ready', 20, 'Mini phone', FREE],
  [BEN, ANA, 'cancel_requested', 8, 'backpack'],
  [BEN, ANA, 'shipped', 44, 'headphones'],
  [
    BEN,
    ANA,
    'delivered',
    80,
    '12 phone',
    { brandId: ACCOUNT_LOCK_BRAND.id, name: `${ACCOUNT_LOCK_BRAND.name} One phone` },
  ],
  [BEN, ANA, 'buyer_rated', 100, 'puzzle', { price: 3800, shippingClassId: 2, ...FREE }, { weighedOunces: 40 }],
  [BEN, ANA, 'return_requested', 110, 'heels'],
  [BEN, ANA, 'return_shipped', 150, 'jeans'],
  [BEN, ANA, 'returned', 330, 'trench coat'],
  [CORA, ANA, 'cancelled', 50, 'teapot'],
  [ANA, BEN, 'ready', 18, 'sundress', { ...FREE, shippingClassId: 2, packageOunces: 30 }],
  [ANA, CORA, 'cancel_requested', 7, 'sandals'],
  [ANA, BEN, 'shipped', 40, 'racket'],
  [ANA, CORA, 'delivered', 76, 'handbag'],
  [ANA, BEN, 'buyer_rated', 96, 'novels'],
  [ANA, CORA, 'return_requested', 105, 'blouse'],
  [ANA, BEN, 'return_shipped', 140, 'skateboard'],
  [ANA, CORA, 'returned', 300, 'boots'],
  [ANA, BEN, 'cancelled', 200, 'kite'],
  [DEV, CORA, 'cancelled', 400, 'guitar'],
  [DEV, BEN, 'cancelled', 600, 'drum'],
]

function stateByAge(hours: number): OrderState {
  if (hours < 12) return 'paid'
  if (hours < 30) return 'ready'
  return hours < 55 ? 'shipped' : 'delivered'
}

/** The listings that were drawn as sold. What Ana has bought from Ben and finished is one bundle. */
function plansOfListings(listings: ItemRow[]) {
  const sold = listings.filter(isSold)
  const bundled = sold.filter((item) => item.sellerId === BEN && item.buyerId === ANA && item.status === SOLD_OUT)
  return [...sold.filter((item) => !bundled.includes(item)).map((item) => [item]), bundled].map((items): Plan => {
    const placed = Math.max(...items.map((item) => item.sold ?? 0))
    const state = items[0]?.status === SOLD_OUT ? 'completed' : stateByAge((now() - placed) / HOUR)
    return { itemIds: items.map(({ id }) => id), buyerId: items[0]?.buyerId ?? ANA, state, placed }
  })
}

/** Lists the like of an existing item for each story, and for as many old sales as Ben needs for his reviews. */
function plansOfStories(db: Database, listings: ItemRow[], bensReviews: number) {
  const dice = createDice(21)
  const models = listings.filter(({ shippingClassId }) => shippingClassId)
  const oldSales = Array.from({ length: BENS_REVIEWS - bensReviews }, (_, index): Story => {
    const goods = dice.pick(models.filter(({ price }) => price < 6000)).name
    return [BEN, cycle(CROWD_IDS, index), 'completed', 24 * (70 + index * 16), goods]
  })
  return [...oldSales, ...STORIES].map(([sellerId, buyerId, state, hoursAgo, goods, listed, extras], index): Plan => {
    const model = models.findLast(({ name }) => name.includes(goods))
    if (!model) throw new Error(`No sample item is called "${goods}"`)
    const { name, description, photos, attributes, categoryId, brandId, sizeId, colorId, price, shippingClassId } =
      model
    const placed = now() - Math.round(hoursAgo * HOUR)
    const id = createItem(db, {
      ...{ name, description, photos, attributes, categoryId, brandId, sizeId, colorId, price, shippingClassId },
      id: `m${String(FIRST_OLD_ITEM_NUMBER + index).padStart(11, '0')}`,
      sellerId,
      shippingPayerId: BUYER,
      zipCode: '94103',
      imei: attributes.Storage ? '490154203237518' : '',
      pageViews: dice.between(25, 200),
      created: Math.min(placed - 9 * DAY, now() - 65 * DAY),
      ...listed,
    })
    return { itemIds: [id], buyerId, state, placed, ...extras }
  })
}

function takeStep(db: Database, order: OrderRow, step: OrderStep, plan: Plan) {
  if (step === 'rateAsBuyer') return rate(db, order, 'buyer', cycle(SELLER_RATINGS, order.id))
  if (step === 'rateAsSeller' && order.buyerId <= CORA) return rate(db, order, 'seller', BUYER_RATING)
  if (step === 'deliver' && plan.weighedOunces) weighParcel(db, order, plan.weighedOunces)
  playStep(db, order, step)
}

/** The purchase and its steps, a day apart at most and all in the past. */
function eventsOf(db: Database, plan: Plan) {
  const steps = STEPS_TO[plan.state]
  const pause = Math.min(DAY, Math.floor((now() - plan.placed) / (steps.length + 1)))
  let orderId = 0
  const buy = () => {
    const items = plan.itemIds.map((id) => listingOf(db, id))
    const balance = plan.spendsBalance ? balanceOf(db, plan.buyerId) - ANAS_BALANCE : 0
    orderId = playPurchase(db, plan.buyerId, items, { balance }, plan.isLocal).id
  }
  const later = steps.map((step) => () => takeStep(db, getOrder(db, orderId), step, plan))
  return [buy, ...later].map((run, index) => ({ time: plan.placed + index * pause, run }))
}

/** Plays the market's past in the order of time, through the functions that the routes use. */
export function seedOrders(db: Database) {
  const listings = selectItems(db, 'ORDER BY id')
  const drawn = plansOfListings(listings)
  const sellerOf = ({ itemIds }: Plan) => listings.find(({ id }) => id === itemIds[0])?.sellerId
  const bensReviews =
    drawn.filter((plan) => plan.state === 'completed' && (sellerOf(plan) === BEN || plan.buyerId === BEN)).length +
    STORIES.filter(([sellerId, , state]) => sellerId === BEN && state === 'buyer_rated').length
  const plans = [...drawn, ...plansOfStories(db, listings, bensReviews)]
  db.run('UPDATE items SET status = ?, buyerId = NULL, sold = NULL WHERE sold IS NOT NULL', ON_SALE)

  const grant = (ago: number, amount: number, message: string) => ({
    time: now() - ago,
    run: () => grantCredit(db, { userId: ANA, amount, message, reference: message }),
  })
  const events = [
    ...plans.flatMap((plan) => eventsOf(db, plan)),
    grant(7 * DAY, 1000, 'Welcome back'),
    grant(10 * MINUTE, ANAS_CREDIT, 'Thanks for shopping with us'),
  ]
  for (const { time, run } of events.sort((a, b) => a.time - b.time)) backdated(time, run)
  db.run('UPDATE orders SET isTold = 1')
}
