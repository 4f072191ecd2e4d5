import { t } from '@/locales/i18n'
import { api } from '@/schema/api'
import { isNotNil } from '@/util/values'

export type MethodType = api.PaymentMethod.Method

const { Method } = api.PaymentMethod

export const isDefaultPaymentMethod = ({ priority }: api.PaymentMethod) => priority === 1

export function isPaymentMethodSelected(
  method: api.PaymentMethod,
  isPayLaterSelected?: boolean,
  connectingTo?: MethodType,
) {
  if (isPayLaterSelected) return method.type === Method.BRAINTREE_PAYPAL_CHECKOUT_FLOW
  return connectingTo === undefined && isDefaultPaymentMethod(method)
}

export const isBraintreeVaultPaymentMethod = (type: MethodType) =>
  type === Method.BRAINTREE_PAYPAL || type === Method.VENMO

export function isBraintreeVaultPaymentMethodSelected(
  method: api.PaymentMethod,
  isPayLaterSelected?: boolean,
  connectingTo?: MethodType,
) {
  if (isPayLaterSelected) return false
  return connectingTo === undefined ? isDefaultPaymentMethod(method) : method.type === connectingTo
}

export const filterValidPaymentMethods = (methods: Record<string, api.PaymentMethod | undefined>) =>
  Object.values(methods).filter(isNotNil)

export const toPaymentMethodFromInstantPayCard = (card: api.InstantPayCard) =>
  new api.PaymentMethod({
    type: Method.CARD,
    method: 'card',
    cardNo: card.maskedCardNo,
    cardName: card.cardName,
    cardExpire: card.cardExpire,
    cardSequenceNo: card.cardSequenceNo,
    canDelete: card.canDelete,
    billingAddressId: card.billingAddressId,
    priority: card.isDefault ? 1 : 0,
  })

/** A method that the backend doesn't hold. Its name is its sequence number too, since both are parts of paths. */
const unsaved = (type: MethodType, method: string, priority?: number) =>
  new api.PaymentMethod({ type, method, cardSequenceNo: method, priority })

export const createPayPalPaymentMethodPlaceholder = () => unsaved(Method.BRAINTREE_PAYPAL, 'braintree_paypal')
export const createVenmoPaymentMethodPlaceholder = () => unsaved(Method.VENMO, 'venmo')
export const createApplePayPaymentMethod = (priority?: number) => unsaved(Method.APPLE_PAY, 'apple_pay', priority)
export const createPayLaterPaymentMethod = () =>
  unsaved(Method.BRAINTREE_PAYPAL_CHECKOUT_FLOW, 'braintree_paypal_checkout_flow')

const NAMES: Partial<Record<MethodType, () => string>> = {
  [Method.BRAINTREE_PAYPAL]: () => t('payment:pay-pal'),
  [Method.BRAINTREE_PAYPAL_CHECKOUT_FLOW]: () => t('payment:pay-later'),
  [Method.QUADPAY]: () => t('payment:zip'),
  [Method.APPLE_PAY]: () => t('payment:apple-pay'),
  [Method.VENMO]: () => t('payment:venmo'),
}

const nameFormat = { format: (type: MethodType) => NAMES[type]?.() }

export const useNonCardPaymentMethodNameFormat = () => nameFormat
