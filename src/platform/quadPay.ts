import { Platform } from 'react-native'
import { UserCancelledError } from '@/util/errors'
import { isDevEnvironment } from './buildSettings'
import { randomUUID } from './crypto'
import { askPayer } from './stand-in/paymentSheet'
import { createStandIn } from './stand-in/standIn'

// QuadPay is the name that Zip's kit and the backend know it by.

type Texts<Key extends string> = Partial<Record<Key, string>>

export type QuadPayCheckoutDetails = Texts<'amount' | 'merchantReference' | 'customerCountry'>

export type QuadpayApproval = {
  orderId: string
  card: Texts<'number' | 'expirationMonth' | 'expirationYear' | 'cvc'>
  customer: Texts<'firstName' | 'lastName'>
  cardholder: Texts<'firstName' | 'lastName' | 'address1' | 'address2' | 'city' | 'state' | 'postalCode'>
}

export class QuadpayError extends Error {
  override name = 'QuadpayError'
  readonly errorType: 'USER_CANCEL' | 'SDK_ERROR' | 'INVALID_UNIQUE_ID' | 'INVALID_MERCHANT_ID'

  /**
   * The default also covers an explicit `undefined`, which is what a thrown value that is no
   * `Error` leads to below.
   */
  constructor(errorType: QuadpayError['errorType'], message = '') {
    super(message)
    this.errorType = errorType
  }
}

const standIn = createStandIn('quadPay')

/**
 * Each call makes a new `orderId`, so two approvals in one session can be told apart. The
 * cardholder takes over the customer's names.
 */
function sampleApproval(): QuadpayApproval {
  const customer = { firstName: 'Sample', lastName: 'Buyer' }
  return {
    orderId: `sim.zip.${randomUUID()}`,
    card: { number: '4000000000004242', expirationMonth: '12', expirationYear: '2031', cvc: '123' },
    customer,
    cardholder: { ...customer, address1: '27 Main Street', city: 'New York', state: 'NY', postalCode: '10001' },
  }
}

const QuadPay = {
  /** The kit wants its environment in lower case on iOS and in upper case on Android. */
  initialize: (merchantId: string, environment: string, country: string) =>
    standIn.tell('initialize', {
      merchantId,
      environment: Platform.OS === 'ios' ? environment.toLowerCase() : environment.toUpperCase(),
      country,
    }),

  startVirtualCheckout: (details: QuadPayCheckoutDetails) =>
    standIn.ask('startVirtualCheckout', details, {
      // `askPayer` resolves without a value on approval, and the sample is built only then. Its
      // rejections pass through untouched.
      succeed: () =>
        askPayer({ service: 'Zip', message: `Pay $${details.amount} in four parts?` }).then(sampleApproval),
    }),
}

/** Runs Zip's own checkout, which ends with a card that pays the amount once. */
export async function startQuadpayFlow(merchantId: string, details: QuadPayCheckoutDetails) {
  try {
    QuadPay.initialize(merchantId, isDevEnvironment ? 'SANDBOX' : 'PRODUCTION', 'US')
    // Without `await` the promise would leave the `try` before it settles, and a rejection would
    // reach the caller unconverted.
    return await QuadPay.startVirtualCheckout(details)
  } catch (error) {
    // Comes from the Cancel button of the sheet or from a call set to `cancel`. A refused call
    // ends as `SDK_ERROR` with the message "quadPay.startVirtualCheckout was refused".
    if (error instanceof UserCancelledError) throw new QuadpayError('USER_CANCEL')
    throw new QuadpayError('SDK_ERROR', error instanceof Error ? error.message : undefined)
  }
}
