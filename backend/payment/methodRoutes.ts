/*
 * Lists, adds, deletes and verifies a user's payment methods and chooses the default. Handlers
 * that change something do so first and then answer through `listOf`, which reads the methods
 * anew, so the app gets the state after its change. Methods named in a path are looked up among
 * the user's own by `getOwnMethod`, and the kinds that can be added share `adding`, each with its
 * own reading of the request.
 */
import { randomUUID } from 'node:crypto'
import { api, type Message, type MessageClass } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { badInput, notFound } from '../frame/refusal.ts'
import { control, route, routeWithBody } from '../frame/routing.ts'
import { addressesOf, getOwnAddress, toDeliverAddress } from '../places/addresses.ts'
import { setDemand } from '../users/standing.ts'
import { getUserByEmail } from '../users/users.ts'
import { checkAmounts, startVerification } from './cardVerification.ts'
import {
  deleteMethod,
  findMethod,
  METHOD_NAMES,
  type MethodRow,
  methodsOf,
  saveMethod,
  setDefaultMethod,
  toPaymentMethod,
} from './methods.ts'
import { readCardNonce, readVenmoNonce } from './nonces.ts'

const { CARD, APPLE_PAY, BRAINTREE_PAYPAL, QUADPAY, VENMO } = api.PaymentMethod.Method
const { PaymentMethodResponse: List } = api

/**
 * Only addresses that a method refers to are sent, keyed by their id, so that the app can match
 * them with `billingAddressId`.
 */
function listOf(db: Database, userId: number | undefined) {
  const methods = methodsOf(db, userId)
  const dataSet = new api.DataSet()
  for (const address of addressesOf(db, userId)) {
    if (methods.some(({ billingAddressId }) => billingAddressId === address.id)) {
      dataSet.billingAddresses[address.id] = new api.BillingAddress(toDeliverAddress(address))
    }
  }
  return { paymentMethods: methods.map((method) => toPaymentMethod(db, method)), dataSet }
}

function getOwnMethod(db: Database, userId: number, named: { method: string; cardSequenceNo: string }) {
  const method = findMethod(db, userId, named)
  if (!method) throw notFound('This payment method no longer exists.')
  return method
}

type NewMethod = Pick<MethodRow, 'type'> & Partial<MethodRow>

/**
 * `read` turns one kind of request into the fields to save. It runs before `saveMethod`, so a
 * refusal thrown there saves nothing.
 */
const adding = <Request extends Message>(
  name: string,
  requestClass: MessageClass<Request>,
  read: (request: Request, db: Database, userId: number) => NewMethod,
) =>
  routeWithBody(`POST /v1/payment/methods/${name}`, requestClass, List, ({ db, requireUser }, request) => {
    const userId = requireUser()
    // `userId` comes last and so wins over anything that `read` returns.
    saveMethod(db, { ...read(request, db, userId), userId })
    return listOf(db, userId)
  })

export const methodRoutes = [
  route('POST /v1/braintree/token', api.BraintreeTokenResponse, ({ requireUser }) => {
    requireUser()
    return { token: `sim.client.${randomUUID()}` }
  }),

  route('GET /v1/payment/methods', List, ({ db, userId }) => listOf(db, userId)),

  adding('card', api.PaymentMethodAddCardRequest, ({ braintreeNonce, addressId }, db, userId) => ({
    type: CARD,
    ...readCardNonce(braintreeNonce),
    billingAddressId: getOwnAddress(db, userId, addressId).id,
  })),

  adding('braintree_paypal', api.PaymentMethodAddBraintreePaypalRequest, ({ nonce }, db, userId) => {
    // Must come before the demand is lifted, or a failed connection would free the buyer from
    // verifying the card.
    if (nonce !== 'sim.paypal') throw badInput('We couldn’t connect your PayPal account.')
    // A buyer who has to verify a card can connect PayPal instead.
    setDemand(db, userId, 'CARD_VERIFICATION_REQUIRED', false)
    return { type: BRAINTREE_PAYPAL }
  }),

  adding('venmo', api.PaymentMethodAddVenmoRequest, ({ nonce }) => ({ type: VENMO, ...readVenmoNonce(nonce) })),

  adding('quadpay', api.PaymentMethodAddQuadpayRequest, ({ uniqueId, encryptedCardData }) => {
    if (!uniqueId || !encryptedCardData) throw badInput('We couldn’t set up your Zip payment.')
    return { type: QUADPAY }
  }),

  route('PUT /v1/payment/methods/{method}/{cardSequenceNo}/default', List, ({ db, params, requireUser }) => {
    const userId = requireUser()
    // Apple Pay may have no row yet, so it is saved rather than looked up. `saveMethod` adds or
    // reuses the row and makes it the default.
    if (params.method === METHOD_NAMES[APPLE_PAY]) saveMethod(db, { userId, type: APPLE_PAY })
    else setDefaultMethod(db, getOwnMethod(db, userId, params))
    return listOf(db, userId)
  }),

  route('DELETE /v1/payment/methods/{method}/{cardSequenceNo}', List, ({ db, params, requireUser }) => {
    const method = getOwnMethod(db, requireUser(), params)
    // `canDelete` is false for Zip too, so this must come first for Zip to get its own message. A
    // deleted row would also be made again by the next `methodsOf`.
    if (method.type === QUADPAY) throw badInput('Zip can’t be deleted.')
    if (!toPaymentMethod(db, method).canDelete)
      throw badInput('An open offer of yours still needs this payment method.')
    deleteMethod(db, method)
    return listOf(db, method.userId)
  }),

  route('POST /v1/payment/methods/card/{cardSequenceNo}/verification', List, ({ db, params, requireUser }) => {
    // This path has no `{method}` part, so 'card' is filled in for the lookup.
    const card = getOwnMethod(db, requireUser(), { ...params, method: 'card' })
    startVerification(db, card)
    return listOf(db, card.userId)
  }),

  routeWithBody(
    'PUT /v1/payment/methods/card/{cardSequenceNo}/verification',
    api.UpdateCardVerificationRequest,
    List,
    ({ db, params, requireUser }, { amount_1, amount_2 }) => {
      const card = getOwnMethod(db, requireUser(), { ...params, method: 'card' })
      // `checkAmounts` returns its refusal, and undefined on success, so `??` sends the list only
      // when the amounts were right or the card was verified before.
      return checkAmounts(db, card, [amount_1, amount_2]) ?? listOf(db, card.userId)
    },
  ),
]

export const methodControls = [
  control('POST /dev/payment/expire-accounts', ({ db }, { email }: { email: string }) => {
    const { id } = getUserByEmail(db, email)
    // Only wallets with a connection are marked. `requireUsable` then refuses them until
    // connecting again sets `isExpired` back through `saveMethod`.
    db.run('UPDATE payment_methods SET isExpired = 1 WHERE userId = ? AND type IN (?, ?)', id, BRAINTREE_PAYPAL, VENMO)
  }),
]
