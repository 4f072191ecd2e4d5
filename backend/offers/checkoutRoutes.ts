import { api } from '../../src/schema/api.ts'
import { toTransactionResponse } from '../checkout/checkoutMessages.ts'
import { readPurchase } from '../checkout/purchaseRequest.ts'
import { badInput, changedMeanwhile } from '../frame/refusal.ts'
import { routeWithBody } from '../frame/routing.ts'
import { checkPurchase, placeOrder, repeatedOrder } from '../orders/placeOrder.ts'
import { requireUsable } from '../payment/charges.ts'
import { defaultMethodOf } from '../payment/methods.ts'
import { makeBuyerOffer, refuseLate, refuseUnseen, repeatedOffer, requireTurn } from './bargaining.ts'
import { changedPriceOf } from './offerRules.ts'
import { isOpen, openOfferOf, toOffer } from './offers.ts'

const BUYER = api.Offer.LastUpdatedBy.LAST_UPDATED_BY_BUYER

/** The two steps of an offer that a buyer takes in the checkout. */
export const checkoutRoutes = [
  routeWithBody('POST /v1/offer', api.CreateOfferRequest, api.CreateOfferResponse, (call, { transactionRequest }) => {
    const { db } = call
    const price = transactionRequest?.item?.price ?? 0
    const purchase = readPurchase(call, transactionRequest, { price })
    const { buyerId, address, local = null, couponId, balance = 0, payer } = purchase
    const wish = { buyerId, itemIds: purchase.items.map(({ id }) => id), price }
    const repeated = repeatedOffer(db, wish)
    // While nobody has answered, the latest checkout's terms count.
    const isUnanswered = repeated && isOpen(repeated) && repeated.lastUpdatedBy === BUYER && repeated.price === price
    if (repeated && !isUnanswered) return { offer: toOffer(repeated) }

    if (checkPurchase(db, purchase).payment.charged > 0) requireUsable(payer, purchase.securityCode)
    // Credit that covers everything today may be gone when the seller accepts.
    const method = payer ?? defaultMethodOf(db, buyerId)
    const payment = method?.id ? { methodId: method.id } : { approvedBy: method?.type ?? null }
    const terms = { address, local, balance, couponId: couponId || null, ...payment }
    return { offer: toOffer(makeBuyerOffer(db, { ...wish, ...terms })) }
  }),

  routeWithBody(
    'POST /v1/offer/buyer_accept',
    api.BuyerAcceptRequest,
    api.TransactionResponse,
    (call, { transactionRequest }) => {
      const { db } = call
      const [buyerId, itemIds] = [call.requireUser(), [transactionRequest?.item?.id ?? '']]
      if (repeatedOrder(db, buyerId, itemIds))
        return toTransactionResponse(db, placeOrder(db, readPurchase(call, transactionRequest)))

      const offer = openOfferOf(db, buyerId, itemIds)
      if (!offer) throw changedMeanwhile('This offer is no longer open.')
      requireTurn(offer, BUYER)
      if (transactionRequest?.items.length) throw badInput('This offer is for one item.')
      if (transactionRequest?.item?.price !== offer.price) throw changedMeanwhile(changedPriceOf(offer))
      const unseen = refuseUnseen(db, offer)
      if (unseen) return unseen
      const purchase = readPurchase(call, transactionRequest, { offer })
      return refuseLate(db, offer, purchase) ?? toTransactionResponse(db, placeOrder(db, purchase))
    },
  ),
]
