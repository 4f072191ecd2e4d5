import { Platform } from 'react-native'
import type { CheckoutType } from '@/core/checkout/checkoutArgs'
import { t } from '@/locales/i18n'
import { api } from '@/schema/api'

const CARDS = ['visa', 'master-card', 'american-express', 'discover'] as const

export type PaymentMethodIconType = (typeof CARDS)[number] | 'pay-pal' | 'pay-later' | 'venmo' | 'quadpay' | 'apple-pay'

type PaymentMethodContext = { name: 'general' } | { name: 'checkout'; checkoutType: CheckoutType }

/** In the order in which their icons stand side by side. */
export function getAvailableSupportedPaymentMethodTypes(context: PaymentMethodContext): PaymentMethodIconType[] {
  const everywhere: PaymentMethodIconType[] = [...CARDS, 'pay-pal', 'pay-later', 'venmo', 'quadpay']
  const onThisPhone: PaymentMethodIconType[] = Platform.OS === 'ios' ? [...everywhere, 'apple-pay'] : everywhere
  if (context.name === 'general') return onThisPhone.filter((kind) => kind !== 'pay-later')
  if (context.checkoutType === 'lux') return [...CARDS]
  return context.checkoutType === 'buy-now' ? onThisPhone : everywhere
}

const { Method } = api.PaymentMethod

const KIND_BY_METHOD: Partial<Record<api.PaymentMethod.Method, PaymentMethodIconType>> = {
  [Method.BRAINTREE_PAYPAL]: 'pay-pal',
  [Method.BRAINTREE_PAYPAL_CHECKOUT_FLOW]: 'pay-later',
  [Method.QUADPAY]: 'quadpay',
  [Method.APPLE_PAY]: 'apple-pay',
  [Method.VENMO]: 'venmo',
}

const KIND_BY_CARD_NAME = new Map<string, PaymentMethodIconType>([
  ['visa', 'visa'],
  ['mastercard', 'master-card'],
  ['american_express', 'american-express'],
  ['discover', 'discover'],
  ['quadpay', 'quadpay'],
])

export const getSupportedNonCardPaymentMethodType = (type: api.PaymentMethod.Method) => KIND_BY_METHOD[type]

export const paymentMethodIconTypeWithPaymentMethod = ({ type, cardName }: api.PaymentMethod) =>
  type === Method.CARD ? KIND_BY_CARD_NAME.get(cardName) : KIND_BY_METHOD[type]

export const paymentMethodAccessibilityHintFromType = (type: PaymentMethodIconType) =>
  t(`payment:${type === 'quadpay' ? 'zip' : type}`)
