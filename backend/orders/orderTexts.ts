import { api } from '../../src/schema/api.ts'
import { styled } from '../frame/texts.ts'
import { now } from '../frame/time.ts'
import { formatPrice } from '../wallet/wallet.ts'
import type { OrderRow } from './orders.ts'

const format = (options: Intl.DateTimeFormatOptions) => {
  let made: Intl.DateTimeFormat | undefined
  return (from: number, to = from) => {
    made ??= new Intl.DateTimeFormat('en-US', options)
    return made.formatRange(from * 1000, to * 1000)
  }
}

const HOUR = { month: 'short', day: 'numeric', hour: 'numeric', timeZoneName: 'short' } as const
export const formatMoment = format({ ...HOUR, minute: '2-digit' })
/** The hour that has begun by then, for where a moment is too long. */
export const formatHour = format(HOUR)
export const formatDay = format({ weekday: 'long', month: 'short', day: 'numeric' })
export const formatShortDay = format({ month: 'short', day: 'numeric' })
/** For a day without a time zone, given as its midnight in UTC. */
export const formatCalendarDay = format({ month: 'short', day: 'numeric', timeZone: 'UTC' })
export const formatDate = format({ month: 'short', day: 'numeric', year: 'numeric' })

/** A day that is promised counts to its end. */
export const isDayOver = (time: number) => new Date(time * 1000).setHours(24, 0, 0, 0) <= now() * 1000

export const formatWeight = (ounces: number) =>
  ounces < 16 ? `${ounces} oz` : `${Number((ounces / 16).toFixed(2))} lb`

export type Line = [name: string, amount: number]

/** The lines whose amount isn't 0, and their sum, if it has a name, in larger letters. */
export function toReceiptItems(lines: Line[], sumName?: string) {
  const toItem = ([name, price]: Line, typography: 'P2' | 'H4') =>
    new api.ReceiptOrderItem({
      name,
      price,
      attributedName: styled(name, typography),
      attributedPrice: styled(`${price < 0 ? '−' : ''}${formatPrice(Math.abs(price))}`, typography),
    })
  const items = lines.filter(([, amount]) => amount !== 0).map((line) => toItem(line, 'P2'))
  const sum = lines.reduce((total, [, amount]) => total + amount, 0)
  return sumName === undefined ? items : [...items, toItem([sumName, sum], 'H4')]
}

const priceName = ({ itemIds }: OrderRow) => (itemIds.length > 1 ? 'Items' : 'Item price')

export const totalLines = (order: OrderRow): Line[] => [
  [priceName(order), order.price],
  ['Shipping', order.shipping],
  ['Sales tax', order.tax],
  ['Coupon', -order.discount],
]

export const earningsLines = (order: OrderRow): Line[] => [
  [priceName(order), order.price],
  ['Selling fee', -order.sellingFee],
  ['Processing fee', -order.processingFee],
  [order.way === 'local' ? 'Delivery' : 'Shipping label', -order.sellerShipping],
  ['Shipping adjustment', -order.adjustment],
]

const WALLET_NAMES: Partial<Record<api.PaymentMethod.Method, string>> = {
  [api.PaymentMethod.Method.APPLE_PAY]: 'Apple Pay',
  [api.PaymentMethod.Method.BRAINTREE_PAYPAL]: 'PayPal',
  [api.PaymentMethod.Method.BRAINTREE_PAYPAL_CHECKOUT_FLOW]: 'Pay Later',
  [api.PaymentMethod.Method.QUADPAY]: 'Zip',
  [api.PaymentMethod.Method.VENMO]: 'Venmo',
}

/** Where the total came from, and where a refund goes. */
export const paymentLines = ({ credit, balance, charged, method }: OrderRow): Line[] => [
  ['Credits', credit],
  ['Balance', balance],
  [(method && WALLET_NAMES[method.type]) ?? `Card ****${method?.lastFour}`, charged],
]
