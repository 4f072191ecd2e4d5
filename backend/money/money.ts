import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import type { ItemRow } from '../items/items.ts'
import { findShippingClass, SHIPPING_CLASSES } from '../master/shipping.ts'
import type { AddressRow } from '../places/addresses.ts'
import { findLocalPartner } from '../places/localPartners.ts'
import { taxPercentAt } from '../places/zipCodes.ts'
import { type CouponRow, formatPrice } from '../wallet/wallet.ts'

// Every amount of the market is worked out here, in whole cents.

export const SELLING_FEE_PERCENT = 10
export const PROCESSING_FEE = 50
export const MIN_PRICE = 300
export const MAX_PRICE = 500_000
/** Sales from which the tax office wants a W-9 form. */
export const W9_LIMIT = 60_000

const { SELLER } = api.ShippingPayer.Id
const { TEVI } = api.ShippingClass.ReservedId

export const sumOf = <Entry>(list: readonly Entry[], amountOf: (entry: Entry) => number) =>
  list.reduce((sum, entry) => sum + amountOf(entry), 0)

const feesOf = (price: number) => ({
  sellingFee: Math.round((price * SELLING_FEE_PERCENT) / 100),
  processingFee: PROCESSING_FEE,
})

/** What the seller gets. Shipping that costs more than is left eats the earnings, never the balance. */
export function earningsOf(price: number, sellerShipping = 0) {
  const { sellingFee, processingFee } = feesOf(price)
  return Math.max(0, price - sellingFee - processingFee - sellerShipping)
}

export function namedFeesOf(price: number) {
  const { sellingFee, processingFee } = feesOf(price)
  return [
    { message: 'Selling fee', fee: sellingFee },
    { message: 'Processing fee', fee: processingFee },
  ]
}

export const toSalesFees = (price: number) =>
  namedFeesOf(price).map(
    ({ message, fee }, index) => new api.SalesFee({ parameterId: index + 1, message, calculatedFee: fee }),
  )

export type Delivery = {
  /** `own`: the seller ships on their own. */
  way: 'carrier' | 'own' | 'local'
  shippingClassId: number | null
  localPartnerId: number | null
  /** What buyer and seller pay for it together. */
  fee: number
  buyerShare: number
}

/** How a listing says that its item gets to the buyer. */
type ListedDelivery = Pick<ItemRow, 'shippingClassId' | 'localPartnerId' | 'shippingPayerId' | 'packageOunces'>

export const shipsFree = ({ shippingPayerId }: Pick<ItemRow, 'shippingPayerId'>) => shippingPayerId === SELLER

/** The listed package, else the middle of the class's range. */
function ouncesOf({ packageOunces, shippingClassId }: ListedDelivery) {
  const { minOunces = 0, maxOunces = 0 } = findShippingClass(shippingClassId)?.weightRange ?? {}
  return packageOunces ?? Math.ceil((minOunces + maxOunces) / 2)
}

/** The cheapest standard class for the weight, else the one that carries most. */
export function classForWeight(ounces: number) {
  const limitOf = ({ weightRange }: api.ShippingClass) => weightRange?.maxOunces ?? 0
  const standard = SHIPPING_CLASSES.filter(({ handlingType }) => handlingType === api.ShippingHandlingType.STANDARD)
  const needed = Math.min(ounces, Math.max(...standard.map(limitOf)))
  return standard
    .filter((known) => limitOf(known) >= needed)
    .reduce((best, next) => (next.fee < best.fee ? next : best))
}

/** A single item keeps its class, several go into one parcel. */
const classOf = (items: ListedDelivery[]) =>
  (items.length === 1 && findShippingClass(items[0]?.shippingClassId ?? null)) || classForWeight(sumOf(items, ouncesOf))

/** Never more than separate parcels would cost. */
const feeOf = (items: ListedDelivery[]) =>
  Math.min(
    items.length > 0 ? classOf(items).fee : 0,
    sumOf(items, (item) => classOf([item]).fee),
  )

/**
 * One parcel for items of one seller. The buyer pays for the items that don't ship free, the seller for the rest of the
 * label, at most what the free ones cost alone. What is left is the market's.
 */
export function shippingOf(items: ListedDelivery[]): Delivery {
  if (items.some(({ shippingClassId }) => shippingClassId === null)) {
    throw badInput('This item is delivered locally only.')
  }
  const parcel = items.filter(({ shippingClassId }) => shippingClassId !== TEVI)
  if (parcel.length === 0) return { way: 'own', shippingClassId: TEVI, localPartnerId: null, fee: 0, buyerShare: 0 }

  const label = classOf(parcel)
  const buyerShare = Math.min(label.fee, feeOf(parcel.filter((item) => !shipsFree(item))))
  const fee = buyerShare + Math.min(label.fee - buyerShare, feeOf(parcel.filter(shipsFree)))
  return { way: 'carrier', shippingClassId: label.id, localPartnerId: null, fee, buyerShare }
}

/** `surcharge` comes on top of the partner's price. */
export function localDeliveryOf(item: ListedDelivery, surcharge = 0): Delivery {
  const partner = findLocalPartner(item.localPartnerId)
  if (!partner) throw badInput('This item isn’t delivered locally.')
  const fee = partner.defaultPrice + surcharge
  return { way: 'local', shippingClassId: null, localPartnerId: partner.id, fee, buyerShare: shipsFree(item) ? 0 : fee }
}

/** All the ways that the buyer can choose from. */
export const deliveriesOf = (item: ListedDelivery) => [
  ...(item.shippingClassId === null ? [] : [shippingOf([item])]),
  ...(item.localPartnerId === null ? [] : [localDeliveryOf(item)]),
]

export const coversDelivery = (price: number, { fee, buyerShare }: Delivery) => fee - buyerShare <= earningsOf(price)

/** The seller's share of the delivery comes out of the price. If that is too low, nobody would pay the rest. */
export function requireDeliveryCovered(price: number, deliveries: Delivery[]) {
  if (!deliveries.every((delivery) => coversDelivery(price, delivery)))
    throw badInput(`At ${formatPrice(price)}, delivery would cost you more than you earn.`)
}

/** The way that costs the buyer less: its fee is what the app shows beside the price. */
export function cheapestDeliveryOf(item: ItemRow) {
  if (item.localPartnerId === null) return shippingOf([item])
  const local = localDeliveryOf(item)
  if (item.shippingClassId === null) return local
  const shipping = shippingOf([item])
  return local.buyerShare < shipping.buyerShare ? local : shipping
}

export const toShippingQuote = (delivery: Delivery) =>
  new api.ShippingQuote({
    shippingClassId: delivery.shippingClassId,
    baseFee: delivery.fee,
    totalFee: delivery.buyerShare,
    isLocal: delivery.way === 'local',
  })

/** What the coupon takes off here; 0 where it doesn't apply. */
function discountOf(coupon: CouponRow | undefined, price: number, delivery: Delivery) {
  if (!coupon || (coupon.isLocalOnly && delivery.way !== 'local')) return 0
  return Math.min(coupon.value, coupon.isForShipping ? delivery.buyerShare : price)
}

/** Half a cent rounds up. States without a known rate charge none. */
export function taxOf(taxable: number, address: Terms['address']) {
  const percent = address ? taxPercentAt(address) : 0
  // In thousandths of a percent, so that no binary fraction decides the rounding.
  return Math.floor((taxable * Math.round(percent * 1000) + 50_000) / 100_000)
}

export type Terms = {
  price: number
  delivery: Delivery
  coupon?: CouponRow
  /** The buyer's. */
  address?: Pick<AddressRow, 'zipCode' | 'state'>
}

/** Both sides' amounts for one group of items. */
export function quote({ price, delivery, coupon, address }: Terms) {
  const { buyerShare: shipping } = delivery
  const discount = discountOf(coupon, price, delivery)
  const tax = taxOf(price + shipping - (coupon?.isForShipping ? discount : 0), address)
  const earnings = earningsOf(price, delivery.fee - shipping)
  const sellerShipping = earningsOf(price) - earnings
  const total = price + shipping + tax - discount
  return { price, shipping, discount, tax, total, ...feesOf(price), sellerShipping, earnings }
}

export type Amounts = ReturnType<typeof quote>

/** Credit as far as it goes, then the balance that the buyer asked to use, then the payment method. */
export function splitPayment(total: number, heldCredit: number, askedBalance: number) {
  const credit = Math.min(total, heldCredit)
  const balance = Math.min(total - credit, Math.max(0, askedBalance))
  return { credit, balance, charged: total - credit - balance }
}

export type Payment = ReturnType<typeof splitPayment>
