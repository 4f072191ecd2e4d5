import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, changedMeanwhile, Refusal } from '../frame/refusal.ts'
import type { Call } from '../frame/routing.ts'
import { plain } from '../frame/texts.ts'
import { collectRecords } from '../items/dataSet.ts'
import { findItem, type ItemRow } from '../items/items.ts'
import { type Payment, sumOf } from '../money/money.ts'
import { listingOf, type OrderRow, standingOrderOf } from '../orders/orders.ts'
import {
  type Purchase,
  placeOrder,
  priceGroup,
  repeatedOrder,
  requireSamePayment,
  requireSameTerms,
} from '../orders/placeOrder.ts'
import { requireChargeable } from '../payment/charges.ts'
import { mayBuyFrom, requireGoodStanding } from '../users/standing.ts'
import { balanceOf } from '../wallet/wallet.ts'
import {
  bestCouponOf,
  completionBodyOf,
  fundsOf,
  newQuadpayInit,
  shippingTermsOf,
  toCoupons,
} from './checkoutMessages.ts'
import { payerOf, shownAddressOf } from './purchaseRequest.ts'
import { getItemForSale, taxedAddressOf } from './soleItem.ts'

type AskedGroup = api.CheckoutItemsContent.RequestItemGroup
type AgreedGroup = api.CheckoutExecutionItemsContent.ItemGroup

const { ItemGroup } = api.CheckoutItemsDetails
const Executed = api.CheckoutExecutionItemsDetails

const isBuyable = (db: Database, buyerId: number, item: ItemRow | undefined): item is ItemRow =>
  item?.status === api.Item.Status.ON_SALE &&
  item.sellerId !== buyerId &&
  item.shippingClassId !== null &&
  mayBuyFrom(db, buyerId, item.sellerId)

function requireEachOnce(values: unknown[], what: string) {
  if (new Set(values).size < values.length) throw badInput(`${what} can be in an order only once.`)
}

/** What this buyer can't buy drops out of a cart, whose groups keep their order, and is refused in a bundle offer. */
function groupsOnSale(db: Database, buyerId: number, asked: AskedGroup[], isBundleOffer: boolean) {
  requireEachOnce(
    asked.flatMap(({ items }) => items.map(({ id }) => id)),
    'An item',
  )
  const groups = asked.map(({ items, appliedCoupon, noCouponApplied }) => {
    const ids = items.map(({ id }) => id)
    return {
      ...{ couponId: appliedCoupon?.id, wantsNoCoupon: noCouponApplied },
      items: isBundleOffer
        ? ids.map((id) => getItemForSale(db, buyerId, id, ids))
        : ids.map((id) => findItem(db, id)).filter((item) => isBuyable(db, buyerId, item)),
    }
  })
  if (groups.some(({ items }) => new Set(items.map(({ sellerId }) => sellerId)).size > 1)) {
    throw badInput('An order holds the items of one seller.')
  }
  return groups.filter(({ items }) => items.length > 0)
}

/** Opens a cart or a bundle offer. Each group's `default` coupon is the one that its tax was worked out with. */
export function openItems(call: Call, lineItem: api.CheckoutLineItem, content: api.CheckoutItemsContent) {
  const { db } = call
  const buyerId = call.requireUser()
  const address = taxedAddressOf(db, buyerId, content)
  const isBundleOffer = content.type === api.CheckoutItemsContent.CheckoutItemsType.CHECKOUT_ITEMS_TYPE_BUNDLE
  const groups = groupsOnSale(db, buyerId, content.itemGroups, isBundleOffer)
  const countOf = (list: { items: unknown[] }[]) => sumOf(list, ({ items }) => items.length)
  const hasDropped = countOf(groups) < countOf(content.itemGroups)
  // The answer to the purchase was lost: nobody else has taken these items.
  const hasBought = content.itemGroups.some(({ items }) =>
    items.some(({ id }) => standingOrderOf(db, id)?.buyerId === buyerId),
  )
  if (groups.length === 0 && hasBought) throw changedMeanwhile('You’ve bought this already.')
  if (isBundleOffer && (groups.length > 1 || content.offerPrice <= 0)) throw badInput('That isn’t a bundle offer.')

  const price = isBundleOffer ? content.offerPrice : undefined
  const records = collectRecords(call)
  const usedCouponIds = new Set<number | undefined>()
  const priced = groups.map(({ items, couponId, wantsNoCoupon }) => {
    const { coupons } = priceGroup(db, { buyerId, items, price })
    const unused = wantsNoCoupon ? [] : coupons.filter(({ id }) => !usedCouponIds.has(id))
    const coupon =
      unused.find(({ id }) => id === couponId) ??
      bestCouponOf(unused.filter(({ id }) => !groups.some((other) => other.couponId === id)))
    usedCouponIds.add(coupon?.id)

    const { amounts, delivery } = priceGroup(db, { buyerId, items, price, address, couponId: coupon?.id })
    const itemIds = records.detailedItems(items)
    const group = new ItemGroup({
      checkoutItems: itemIds.map((itemId) => new ItemGroup.CheckoutItem({ itemId })),
      ...shippingTermsOf(delivery),
      salesTax: new api.SalesTax({ amount: amounts.tax }),
      offerPrice: price,
      coupons: toCoupons(coupons, coupon),
    })
    return { group, ...amounts }
  })

  const { balance, credit } = fundsOf(db, buyerId)
  records.dataSet.balances[buyerId] = balance
  const itemGroups = priced.map(({ group }) => group)
  const checkoutItemsDetails = new api.CheckoutItemsDetails({ itemGroups, quadpayInit: newQuadpayInit() })
  const title = plain(`We left out what ${hasBought ? 'you’ve bought already' : 'is no longer for sale'}.`)
  return {
    lineItemDetail: new api.CheckoutLineItemDetail({ lineItem, checkoutItemsDetails }),
    subtotalPrice: sumOf(priced, (group) => group.price),
    totalPrice: sumOf(priced, (group) => group.total),
    banners: hasDropped ? [new api.CheckoutBanner({ position: api.CheckoutBanner.Position.Position_TOP, title })] : [],
    credit,
    dataSet: records.dataSet,
  }
}

const itemIdsOf = ({ checkoutItems }: AgreedGroup) => checkoutItems.map(({ item }) => item?.id ?? '')

/** Buys one group at the total that the buyer saw for it. */
function buyGroup(db: Database, group: AgreedGroup, terms: Omit<Purchase, 'items'>) {
  const { checkoutItems, shippingQuote, salesTax, appliedCoupon } = group
  const seenTotal =
    sumOf(checkoutItems, ({ item }) => item?.price ?? 0) +
    (shippingQuote?.totalFee ?? 0) +
    (salesTax?.amount ?? 0) -
    (appliedCoupon?.returnValue ?? 0)
  return db.transaction(() => {
    const order = placeOrder(db, {
      ...terms,
      items: itemIdsOf(group).map((id) => listingOf(db, id)),
      couponId: appliedCoupon?.id,
      checksums: Object.fromEntries(checkoutItems.map(({ item, itemDetail }) => [item?.id, itemDetail?.checksum])),
    })
    if (order.total !== seenTotal) throw badInput('The total has changed. Please check your order again.')
    return order
  })
}

const paymentOf = (orders: OrderRow[]): Payment => ({
  credit: sumOf(orders, ({ credit }) => credit),
  balance: sumOf(orders, ({ balance }) => balance),
  charged: sumOf(orders, ({ charged }) => charged),
})

/** Buys a cart: each group wholly or not at all. A payment that is refused buys none of them. */
export function executeItems(
  call: Call,
  request: api.CheckoutExecuteRequest,
  content: api.CheckoutExecutionItemsContent,
) {
  const { db } = call
  const buyerId = call.requireUser()
  requireGoodStanding(call, buyerId, 'buying')
  const groups = content.itemGroups
  if (groups.length === 0) throw badInput('There is nothing to buy.')
  requireEachOnce(groups.flatMap(itemIdsOf), 'An item')
  requireEachOnce(
    groups.flatMap(({ appliedCoupon }) => appliedCoupon?.id ?? []),
    'A coupon',
  )

  const earlier = groups.flatMap((group) => repeatedOrder(db, buyerId, itemIdsOf(group)) ?? [])
  const open = groups.filter((group) => !repeatedOrder(db, buyerId, itemIdsOf(group)))
  const address = shownAddressOf(db, buyerId, content.deliverAddress)
  const payer = payerOf(db, buyerId, request)
  for (const order of earlier) requireSameTerms(order, { address, payer })
  const securityCode = request.nonce
  if (earlier.length === 0) {
    if (request.paymentAmount > 0) requireChargeable(payer, securityCode)
    if (request.consumeBalance > balanceOf(db, buyerId)) {
      throw badInput('Your balance is too low for this.', { exception: 'SalesInsufficientException' })
    }
  }

  const placed: OrderRow[] = []
  const partialFailures: api.CheckoutExecutionItemsDetails.PartialFailure[] = []
  for (const group of open) {
    const balance = Math.max(0, request.consumeBalance - paymentOf([...earlier, ...placed]).balance)
    try {
      placed.push(buyGroup(db, group, { buyerId, address, payer, securityCode, balance }))
    } catch (error) {
      if (!(error instanceof Refusal)) throw error
      const itemGroup = new Executed.ItemGroup({ itemIds: itemIdsOf(group) })
      partialFailures.push(new Executed.PartialFailure({ itemGroup, error: error.body }))
    }
  }

  // For example a spent coupon. Opening the checkout again mends that, so the checkout needn't end.
  const isSettledByOpening = ({ error }: api.CheckoutExecutionItemsDetails.PartialFailure) =>
    error?.code === api.Error.Code.INVALID_PARAMETER
  const message = partialFailures[0]?.error?.message
  if (message && earlier.length + placed.length === 0 && partialFailures.every(isSettledByOpening))
    throw badInput(message)

  // The buyer agreed to the sum of all groups. Fewer of them must not cost the payment method more.
  const payment = paymentOf(placed)
  if (placed.length === groups.length || payment.charged > request.paymentAmount) requireSamePayment(payment, request)

  const orders = [...earlier, ...placed]
  const records = collectRecords(call)
  records.detailedItems(groups.flatMap(itemIdsOf).flatMap((id) => findItem(db, id) ?? []))
  const checkoutExecutionItemsDetails = new Executed({
    completionBody: completionBodyOf(db, orders),
    successfulItemGroups: orders.map(({ itemIds }) => new Executed.ItemGroup({ itemIds })),
    successfulItemIds: orders.flatMap(({ itemIds }) => itemIds),
    partialFailures,
  })
  return {
    executionLineItemDetail: new api.CheckoutExecutionLineItemDetail({ checkoutExecutionItemsDetails }),
    dataSet: records.dataSet,
  }
}
