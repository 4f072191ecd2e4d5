import { Platform } from 'react-native'

const CARDS = ['visa', 'master-card', 'american-express', 'discover'] as const

export type PaymentMethodIconType = (typeof CARDS)[number] | 'pay-pal' | 'pay-later' | 'venmo' | 'quadpay' | 'apple-pay'

const KINDS_BY_CONTEXT = {
  general: [...CARDS, 'pay-pal', 'venmo', 'quadpay', ...(Platform.OS === 'ios' ? (['apple-pay'] as const) : [])],
} satisfies Record<string, PaymentMethodIconType[]>

export const getAvailableSupportedPaymentMethodTypes = ({
  name,
}: {
  name: keyof typeof KINDS_BY_CONTEXT
}): PaymentMethodIconType[] => KINDS_BY_CONTEXT[name]

export const paymentMethodAccessibilityHintFromType = (type: PaymentMethodIconType) =>
  type === 'quadpay' ? 'zip' : type
