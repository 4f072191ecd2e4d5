import type { CheckoutArgs } from '@/core/checkout/checkoutArgs'

declare module '@/core/navigation/routes' {
  interface Routes {
    CheckoutStack: CheckoutArgs
  }
}
