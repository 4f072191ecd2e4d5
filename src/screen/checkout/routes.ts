import type { CheckoutArgs } from '@/core/checkout/checkoutArgs'

export const FastCheckoutDeliveryDetailsEditMode = { EDIT_DELIVERY_INSTRUCTIONS_ONLY: 0, EDIT_ALL_DETAILS: 1 } as const
export type FastCheckoutDeliveryDetailsEditMode =
  (typeof FastCheckoutDeliveryDetailsEditMode)[keyof typeof FastCheckoutDeliveryDetailsEditMode]

declare module '@/core/navigation/routes' {
  interface Routes {
    CheckoutStack: CheckoutArgs
    CheckoutLocalSettings: undefined
    LocalFastCheckoutDeliveryDetailsEdit: { checkoutId: string; editMode: FastCheckoutDeliveryDetailsEditMode }
  }
}
