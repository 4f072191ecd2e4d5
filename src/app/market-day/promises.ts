/*
 * Checks what must hold after any step, and bars people from trading so that there is something to
 * hold. `watchPromises` notes the newest order and gives back a check that remembers how far it
 * has looked. That check compares new orders with what their buyers saw, makes sure that no barred
 * people traded, and has the app load its screens again to compare the store with the backend.
 * `bar` writes `market.barred`, which the check reads afresh each time.
 */
import { expect } from 'vitest'
import { getItem } from '@/core/api/endpoints/item'
import { getOrderStatusDetails } from '@/core/api/endpoints/orderStatus'
import { blockUser, unblockUser } from '@/core/api/endpoints/user'
import { getChatId } from '@/core/item/ChatContext'
import { api } from '@/schema/api'
import { chatGetChatMessages } from '@/screen/chat/chatOperations'
import { selectOrder } from '@/screen/order/orderStatusSlice'
import { now } from '../../../backend/frame/time.ts'
import type { ItemRow } from '../../../backend/items/items.ts'
import { isOpen } from '../../../backend/offers/offers.ts'
import { isInProgress, isRefunded, type OrderRow } from '../../../backend/orders/orders.ts'
import { bundleKeyOf, type Market } from './market'

/** Suspends one side of an open offer, or has it block the other. Whoever was barred before may trade again. */
export async function bar(market: Market) {
  const { dice, control, dispatch, barred, haggledIds } = market
  const offer = haggledIds.length > 0 && (await control.findOffers(dice.pick(haggledIds))).find(isOpen)
  if (!offer) return false
  // One entry means a suspended person, two mean that the first has blocked the second.
  const [former, formerlyBlocked] = barred
  if (former && formerlyBlocked) {
    // The block is lifted as the one who set it, so the order within `barred` matters.
    await market.become(former)
    await dispatch(unblockUser({ userId: formerlyBlocked.user.id })).unwrap()
  } else if (former) await control.liftDemands(former.email)

  const parties = dice.shuffle([market.personOf(offer.buyerId), market.personOf(offer.sellerId)])
  // The shuffle decides who blocks whom, or, with the first cut off, who is suspended.
  market.barred = dice.chance(0.5) ? parties : parties.slice(1)
  const [one = expect.unreachable(), other] = market.barred
  await market.become(one)
  if (other) {
    await dispatch(blockUser({ userId: other.user.id })).unwrap()
    return 'block'
  }
  await control.demand(one.email, 'USER_SUSPENDED')
  // Else the notice would strike the next call, whatever that is.
  await control.clearFaults()
  return 'suspend'
}

/** Nobody pays more than, or for something else than, what they last saw. */
function expectSeen({ seen }: Market, order: OrderRow & Pick<ItemRow, 'name' | 'attributes'>) {
  const { id, buyerId, offerId, itemIds } = order
  // A bundle offer was seen as a whole, a cart item by item. Buyer 3 with an offer for items 12
  // and 7 is looked up as `3 12,7`, since the ids are sorted as strings.
  for (const key of offerId && itemIds.length > 1 ? [bundleKeyOf(itemIds)] : itemIds) {
    const sight = seen.get(`${buyerId} ${key}`) ?? expect.unreachable(`Nobody saw what order ${id} buys`)
    // For several items there is no single name to compare.
    if (itemIds.length === 1) expect([order.name, order.attributes]).toEqual([sight.name, sight.attributes])
    expect(order.price).toBeLessThanOrEqual(sight.price)
    expect(order.charged).toBeLessThanOrEqual(sight.amount)
  }
}

/** After an action the app's screens load again. What the store then holds is what is so. */
async function expectAppAgrees({ control, dispatch, getState, itemId }: Market) {
  // Steps that call `become` without an item leave nothing to compare.
  if (!itemId) return
  const userId = Number(getState().auth.currentUserID)
  const isOwn = ({ buyerId, sellerId }: { buyerId: number; sellerId: number }) => [buyerId, sellerId].includes(userId)
  // An order tells more than an offer, and an offer more than the bare item, so the first one
  // found settles the check. Refunded orders no longer count.
  const order = (await control.findOrders({ itemId })).find((order) => isOwn(order) && !isRefunded(order))
  if (order) {
    await dispatch(getOrderStatusDetails({ id: itemId })).unwrap()
    const price = getState().entity.items[itemId]?.price
    expect([selectOrder(getState(), itemId)?.trueState, price]).toEqual([order.state, order.price])
    return
  }

  const offer = (await control.findOffers(itemId)).findLast(isOwn)
  if (offer) {
    // The chat is the buyer's with the seller, whichever of the two is signed in.
    const chat = { itemId, guestId: String(offer.buyerId) }
    await dispatch(chatGetChatMessages(chat)).unwrap()
    const shown = getState().chat.chats[getChatId(chat)]?.latestOfferMessages[offer.id]?.attributes?.offer
    // An offer to likers runs out without another message.
    const hasRunOut = shown && isOpen(shown) && shown.expire <= now()
    // The last message still shows such an offer as open, so it is read as expired before the
    // comparison.
    const status = hasRunOut ? api.Offer.Status.OFFER_EXPIRED : shown?.status
    expect([status, shown?.price]).toEqual([offer.status, offer.price])
    // The two times may differ by one.
    if (isOpen(offer)) expect(Math.abs((shown?.expire ?? 0) - offer.expire)).toBeLessThanOrEqual(1)
    return
  }

  // The backend may refuse to show the item to this person, and then there is nothing to compare.
  if (!getItem.fulfilled.match(await dispatch(getItem({ id: itemId })))) return
  const [item] = await control.findItems({ id: itemId })
  const { status, price } = getState().entity.items[itemId] ?? {}
  expect([status, price]).toEqual([item?.status, item?.price])
}

/** Gives the check of what holds after every step, whoever took it. */
export async function watchPromises(market: Market) {
  const { control } = market
  const [newest] = await control.findOrders()
  // Without any order yet, 0 lets every later one count as new.
  let [lastId, checked] = [newest?.id ?? 0, now()]

  return async (hasTimePassed: boolean) => {
    const { barred } = market
    // Time alone can move any order on, so after a wait the look starts from 0.
    const orders = await control.findOrders({ changedSince: hasTimePassed ? 0 : checked })
    checked = now()
    for (const order of orders) {
      if (isInProgress(order)) expect(order.due, `the next date of order ${order.id}`).not.toBeNull()
      // Older orders are checked for their next date only, as their buyers' sights may have been
      // replaced since.
      if (order.id <= lastId) continue
      expectSeen(market, order)
      // A suspended person may not be on either side, and of a blocked pair not both. Without the
      // length check `every` would hold for an empty list and fail each new order.
      const areBarred = barred.length > 0 && barred.every(({ id }) => id === order.buyerId || id === order.sellerId)
      expect(areBarred, 'a trade of barred people').toBe(false)
    }
    // Raised only after the loop, so that several new orders of one step are all checked. `lastId`
    // among the arguments covers a step without orders.
    lastId = Math.max(lastId, ...orders.map(({ id }) => id))
    await expectAppAgrees(market)
  }
}
