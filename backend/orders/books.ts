import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { isSold, selectItems } from '../items/items.ts'
import { faultsOfTransfers } from '../payouts/transfers.ts'
import { isRefunded, type OrderRow, selectOrders } from './orders.ts'

const { Kind_SALES } = api.SalesHistory.Kind

/** Compares the order's own amounts with what charges, ledger and credits say has moved. */
function faultsOfOrder(db: Database, order: OrderRow) {
  const { id, buyerId, sellerId } = order
  const booked = (userId: number) =>
    db.number('SELECT sum(amount) FROM ledger WHERE orderId = ? AND userId = ?', id, userId)
  const paid = db.number('SELECT amount - refunded FROM charges WHERE reference = ?', `order ${id}`) - booked(buyerId)
  const credit = -db.number('SELECT sum(amount) FROM credit_entries WHERE orderId = ?', id)
  const fees = order.sellingFee + order.processingFee
  const shipping = order.shipping + order.sellerShipping + order.adjustment
  const owed = isRefunded(order) ? 0 : order.earnings + fees + shipping + order.tax - order.discount - credit
  const earned = order.state === 'completed' ? order.earnings : 0
  return [
    paid !== owed && `Order ${id}: the buyer paid ${paid}, but ${owed} is accounted for.`,
    credit !== (isRefunded(order) ? 0 : order.credit) && `Order ${id}: ${credit} of credit is spent on it.`,
    booked(sellerId) !== earned && `Order ${id}: the seller got ${booked(sellerId)} instead of ${earned}.`,
  ]
}

/** Everything that is wrong with the market's money, in words; empty when the books balance. */
export function faultsInBooks(db: Database) {
  const orders = selectOrders(db, '')
  const standingIds = orders
    .filter((order) => !isRefunded(order))
    .flatMap(({ itemId, itemIds }) => [...new Set([itemId, ...itemIds])])
  const itemFaults = selectItems(db, '').map((item) => {
    const count = standingIds.filter((id) => id === item.id).length
    return (
      count !== Number(isSold(item)) && `Item ${item.id} has the status ${item.status} and ${count} standing orders.`
    )
  })
  const overdrawn = db.column<number>('SELECT userId FROM ledger GROUP BY userId HAVING sum(amount) < 0')
  const withoutOrder = db.column<number>('SELECT id FROM ledger WHERE kind = ? AND orderId IS NULL', Kind_SALES)
  return [
    ...orders.flatMap((order) => faultsOfOrder(db, order)),
    ...itemFaults,
    ...faultsOfTransfers(db),
    ...overdrawn.map((userId) => `The balance of user ${userId} is below 0.`),
    ...withoutOrder.map((id) => `Booking ${id} is a sale without an order.`),
  ].filter((fault) => fault !== false)
}
