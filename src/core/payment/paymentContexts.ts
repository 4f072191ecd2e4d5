import { createContext } from 'react'

export type AddCardType = 'checkout' | 'instantPay' | 'default'

/** Around the card rows of the payout card choice; `complete` runs once the chosen card is the default one. */
export const InstantPaySelectCardContext = createContext<{ complete: () => void } | undefined>(undefined)

/** Absent outside the stack in which a card is added. */
export const PaymentMethodAddCardContext = createContext<
  | {
      type: AddCardType
      /** The new card's billing address. */
      addressId?: number
      setAddressId: (addressId: number) => void
      complete: () => void
    }
  | undefined
>(undefined)

/** Absent outside the stack in which a card is verified. */
export const CardVerificationContext = createContext<{ complete: () => void } | undefined>(undefined)
