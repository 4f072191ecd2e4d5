import { badInput } from '../frame/refusal.ts'
import { control } from '../frame/routing.ts'
import { getItem } from '../items/items.ts'
import { getUserByEmail } from '../users/users.ts'
import { creditOf } from '../wallet/credits.ts'
import { balanceOf, couponsOf } from '../wallet/wallet.ts'
import { faultsInBooks } from './books.ts'
import { weighParcel } from './labels.ts'
import { isOrderStep, type OrderStep } from './orderSteps.ts'
import { getOrder, listingOf, type OrderState, selectOrders } from './orders.ts'
import { playPurchase, playStep, playUpTo, STEPS_TO } from './playOrder.ts'

/** People are named by e-mail address. */
export type OrderSearch = {
  itemId?: string
  seller?: string
  buyer?: string
  state?: OrderState
  changedSince?: number
}
export type OrderWish = {
  buyer: string
  itemIds: string[]
  state?: OrderState
  couponId?: number
  balance?: number
  isLocal?: boolean
}
/** `weighedOunces`: what the carrier's scales show at this step. */
export type OrderMove = { id: number; step: OrderStep; weighedOunces?: number }

export const orderControls = [
  control('POST /dev/orders', ({ db }, { itemId, seller, buyer, state, changedSince = 0 }: OrderSearch) => {
    const [sellerId, buyerId] = [seller, buyer].map((email) => (email ? getUserByEmail(db, email).id : undefined))
    return selectOrders(
      db,
      `WHERE (?1 IS NULL OR sellerId = ?1) AND (?2 IS NULL OR buyerId = ?2) AND (?3 IS NULL OR state = ?3)
       AND changed >= ?4 AND (?5 IS NULL OR itemId = ?5) ORDER BY id DESC`,
      ...[sellerId, buyerId, state, changedSince, itemId],
    ).map((order) => {
      const { name, attributes } = listingOf(db, order.itemId)
      return { ...order, name, attributes }
    })
  }),

  control(
    'POST /dev/orders/place',
    ({ db }, { buyer, itemIds, state = 'paid', couponId, balance, isLocal }: OrderWish) => {
      if (!Object.hasOwn(STEPS_TO, state)) throw badInput(`There is no state "${state}".`)
      const items = itemIds.map((id) => getItem(db, id))
      const { id } = playPurchase(db, getUserByEmail(db, buyer).id, items, { couponId, balance }, isLocal)
      return playUpTo(db, id, state)
    },
  ),

  control('POST /dev/orders/move', ({ db }, { id, step, weighedOunces }: OrderMove) => {
    if (!isOrderStep(step)) throw badInput(`There is no step "${step}".`)
    if (weighedOunces && (step === 'ship' || step === 'deliver')) weighParcel(db, getOrder(db, id), weighedOunces)
    playStep(db, getOrder(db, id), step)
    return getOrder(db, id)
  }),

  control('POST /dev/wallet', ({ db }, { email }: { email: string }) => {
    const { id } = getUserByEmail(db, email)
    return {
      balance: balanceOf(db, id),
      credit: creditOf(db, id),
      couponIds: couponsOf(db, id).map((coupon) => coupon.id),
      charged: db.number('SELECT sum(amount - refunded) FROM charges WHERE userId = ?', id),
    }
  }),

  control('POST /dev/books', ({ db }) => faultsInBooks(db)),
]
