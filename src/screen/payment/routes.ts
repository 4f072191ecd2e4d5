/*
 * Adds the payment screens and their parameters to the app's Routes interface by module
 * augmentation, so that navigation to them can be type-checked.
 */
import type { AddCardType } from '@/core/payment/paymentContexts'

/**
 * Without a cardSequenceNo the update screen picks a card itself.
 */
type VerificationUpdate = { cardSequenceNo?: string }

declare module '@/core/navigation/routes' {
  interface Routes {
    PaymentMethodList: undefined
    /** `addCardComplete` runs for the type "checkout", once the stack has closed. */
    PaymentMethodAddCard: { type: AddCardType; addCardComplete?: () => void }
    PaymentMethodAddCardForm: undefined
    /**
     * The stack can be opened at either of its screens.
     */
    CardVerification:
      | { screen: 'CardVerificationPrompt' }
      | { screen: 'CardVerificationUpdate'; params?: VerificationUpdate }
    CardVerificationPrompt: undefined
    CardVerificationUpdate: VerificationUpdate | undefined
  }
}
