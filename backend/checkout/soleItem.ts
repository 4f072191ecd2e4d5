import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, changedMeanwhile } from '../frame/refusal.ts'
import { type Route, route, routeWithBody } from '../frame/routing.ts'
import { checksumOf, getItem, type ItemRow, isSold, requireOnSale } from '../items/items.ts'
import { surchargeOf } from '../local/localTerms.ts'
import { findShippingClass } from '../master/shipping.ts'
import { localDeliveryOf, shippingOf, taxOf } from '../money/money.ts'
import { seeChange } from '../offers/bargaining.ts'
import { placeOrder, priceGroup } from '../orders/placeOrder.ts'
import { defaultAddressOf } from '../places/addresses.ts'
import { readAddress } from '../places/checkAddress.ts'
import { requireMayBuyFrom } from '../users/standing.ts'
import {
  bestCouponOf,
  fundsOf,
  newQuadpayInit,
  shippingTermsOf,
  toCoupons,
  toTransactionResponse,
} from './checkoutMessages.ts'
import { readPurchase, savedAddressOf } from './purchaseRequest.ts'

type AddressChoice = Pick<api.SalesTaxRequest, 'addressMode' | 'deliverAddress'>

const { ADDRESS_MODE_LOOK_UP_BY_ID, ADDRESS_MODE_PASS_FULL_ADDRESS } = api.SalesTaxRequest.AddressMode

export function taxedAddressOf(db: Database, buyerId: number, { addressMode, deliverAddress }: AddressChoice) {
  if (addressMode === ADDRESS_MODE_LOOK_UP_BY_ID) return savedAddressOf(db, buyerId, deliverAddress)
  return addressMode === ADDRESS_MODE_PASS_FULL_ADDRESS && deliverAddress
    ? readAddress(deliverAddress)
    : defaultAddressOf(db, buyerId)
}

/** `among`: the ids of what is bought together. */
export function getItemForSale(db: Database, buyerId: number, itemId: string, among?: string[]) {
  const item = getItem(db, itemId)
  if (item.sellerId === buyerId) throw badInput('You can’t buy your own item.')
  if (isSold(item) && item.buyerId === buyerId) throw changedMeanwhile('You’ve bought this item already.')
  requireOnSale(item, among)
  requireMayBuyFrom(db, buyerId, item.sellerId)
  return item
}

function offeredPriceOf(asked: number | string | null) {
  const price = Number(asked)
  if (!Number.isSafeInteger(price) || price < 0) throw badInput('That isn’t a price.')
  return price || undefined
}

function taxedShippingOf(item: ItemRow, parameters: api.SalesTaxParameters) {
  const { localDeliveryPreference: preference, shippingClassId, shippingFeeOverride } = parameters
  if (preference) {
    const { buyerShare } = localDeliveryOf(item, preference.isSurchargeEnabled ? surchargeOf(item) : 0)
    return Math.max(0, buyerShare - parameters.shippingFeeDiscount)
  }
  return shippingFeeOverride > 0 ? shippingFeeOverride : (findShippingClass(shippingClassId)?.fee ?? 0)
}

/** A single item is priced in three calls, and bought in a fourth. */
export const soleItemRoutes: Route[] = [
  route('GET /v1/item/{id}/coupons', api.CouponResponse, ({ db, params, query, requireUser }) => {
    const buyerId = requireUser()
    const { coupons } = priceGroup(db, {
      buyerId,
      items: [getItemForSale(db, buyerId, params.id)],
      price: offeredPriceOf(query.get('offerPrice')),
      local: query.get('isLocalCheckout') === 'true' ? { surcharge: 0 } : undefined,
    })
    return { coupons: toCoupons(coupons, bestCouponOf(coupons)) }
  }),

  route('GET /v1/order/{itemId}', api.OrderResponse, ({ db, params, query, requireUser }) => {
    const buyerId = requireUser()
    const item = getItemForSale(db, buyerId, params.itemId)
    if ((query.get('checksum') ?? checksumOf(item)) !== checksumOf(item)) {
      throw changedMeanwhile('The seller has changed this item. Please take another look at your order.')
    }
    seeChange(db, buyerId, item.id)
    const terms = item.shippingClassId === null ? {} : shippingTermsOf(shippingOf([item]))
    const order = new api.Order({
      ...terms,
      shippingPayerId: item.shippingPayerId,
      deliverAddressId: defaultAddressOf(db, buyerId)?.id,
    })
    return { order, quadpayInit: newQuadpayInit(), ...fundsOf(db, buyerId) }
  }),

  routeWithBody('POST /v1/sales_tax', api.SalesTaxRequest, api.SalesTaxResponse, ({ db, requireUser }, request) => {
    const buyerId = requireUser()
    const address = taxedAddressOf(db, buyerId, request)
    const quotes = [...new Set(request.itemIds)].map((itemId) => {
      const item = getItem(db, itemId)
      const parameters = request.itemParameters[item.id] ?? new api.SalesTaxParameters()
      const price = offeredPriceOf(parameters.offerPrice) ?? item.price
      const amount = taxOf(price + taxedShippingOf(item, parameters), address)
      return [item.id, new api.SalesTax({ amount })]
    })
    return { salesTaxes: Object.fromEntries(quotes) }
  }),

  routeWithBody('POST /v1/transaction', api.TransactionRequest, api.TransactionResponse, (call, request) =>
    toTransactionResponse(call.db, placeOrder(call.db, readPurchase(call, request))),
  ),
]
