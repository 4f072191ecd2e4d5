/** Outside a checkout every type shows the user's own coupons. */
export type CouponsParams = { type: 'default' | 'checkout' | 'checkout-group'; groupIndex?: number }

declare module '@/core/navigation/routes' {
  interface Routes {
    Coupons: CouponsParams
    Credits: undefined
  }
}
