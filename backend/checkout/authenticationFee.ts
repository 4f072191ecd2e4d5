import { api } from '../../src/schema/api.ts'
import { beginReview } from '../authentication/checks.ts'
import { CERTIFICATE_FEE, reviewFeeOf } from '../authentication/criteria.ts'
import { badInput, changedMeanwhile, notYours } from '../frame/refusal.ts'
import type { Call } from '../frame/routing.ts'
import { now } from '../frame/time.ts'
import { collectRecords } from '../items/dataSet.ts'
import { checksumOf, getItem, type ItemRow } from '../items/items.ts'
import { taxOf } from '../money/money.ts'
import { requireSamePayment } from '../orders/placeOrder.ts'
import { charge } from '../payment/charges.ts'
import { art } from '../pictures/addresses.ts'
import { defaultAddressOf } from '../places/addresses.ts'
import { requireGoodStanding } from '../users/standing.ts'
import { fundsOf } from './checkoutMessages.ts'
import { payerOf } from './purchaseRequest.ts'

const { WAIT_PAYMENT } = api.AuthenticItemStatus.Status

export const AUTHENTICATION_FEE_TABLES = `
  CREATE TABLE authentication_fees (
    itemId TEXT PRIMARY KEY, withCertificate BOOLEAN NOT NULL, amount INTEGER NOT NULL, created TIME NOT NULL
  );`

function billOf({ db, requireUser }: Call, { itemId, certificate }: api.CheckoutAuthenticationContent) {
  const userId = requireUser()
  const item = getItem(db, itemId)
  if (item.sellerId !== userId) throw notYours('Only the seller can have this item checked.')
  const price = reviewFeeOf(item) + (certificate ? CERTIFICATE_FEE : 0)
  return { userId, item, price, tax: taxOf(price, defaultAddressOf(db, userId)) }
}

function requireDue({ authenticationStatus }: ItemRow) {
  if (authenticationStatus !== WAIT_PAYMENT) throw changedMeanwhile('There is nothing to pay for this item’s check.')
}

function recordsOf(call: Call, itemId: string) {
  const records = collectRecords(call)
  records.detailedItems([getItem(call.db, itemId)])
  return records.dataSet
}

export function openAuthentication(
  call: Call,
  lineItem: api.CheckoutLineItem,
  content: api.CheckoutAuthenticationContent,
) {
  const { userId, item, price, tax } = billOf(call, content)
  requireDue(item)
  const certificate = new api.CheckoutAuthenticationDetails.OptionFee({ name: 'Certificate', price: CERTIFICATE_FEE })
  const checkoutAuthenticationDetails = new api.CheckoutAuthenticationDetails({
    name: 'Authenticity check',
    imageUrl: call.url(art('spot-gem')),
    price: reviewFeeOf(item),
    optionFees: content.certificate ? [certificate] : [],
    checksum: checksumOf(item),
    salesTax: new api.SalesTax({ amount: tax }),
  })
  const { balance, credit } = fundsOf(call.db, userId)
  const dataSet = recordsOf(call, item.id)
  dataSet.balances[userId] = balance
  return {
    lineItemDetail: new api.CheckoutLineItemDetail({ lineItem, checkoutAuthenticationDetails }),
    subtotalPrice: price,
    totalPrice: price + tax,
    disclaimerText: 'I understand that the fee pays for the check and isn’t refunded, whatever its result.',
    credit,
    dataSet,
  }
}

export function executeAuthentication(
  call: Call,
  request: api.CheckoutExecuteRequest,
  content: api.CheckoutAuthenticationContent,
) {
  const { db } = call
  const { userId, item, price, tax } = billOf(call, content)
  requireGoodStanding(call, userId, 'selling')

  const isRepeat =
    item.authenticationStatus !== WAIT_PAYMENT && db.get('SELECT 1 FROM authentication_fees WHERE itemId = ?', item.id)
  if (!isRepeat) {
    requireDue(item)
    const amount = price + tax
    requireSamePayment({ credit: 0, balance: 0, charged: amount }, request)
    const payer = payerOf(db, userId, request)
    if (payer && payer.type !== api.PaymentMethod.Method.CARD) throw badInput('Please pay this fee with a card.')
    charge(db, { userId, amount, reference: `authentication ${item.id}`, payer, securityCode: request.nonce })
    db.run(
      'INSERT OR IGNORE INTO authentication_fees (itemId, withCertificate, amount, created) VALUES (?, ?, ?, ?)',
      ...[item.id, Number(content.certificate), amount, now()],
    )
    beginReview(db, item)
  }

  const completionConfirmationText = 'Our experts will look at your item within a week.'
  const checkoutExecutionAuthenticationDetails = new api.CheckoutExecutionAuthenticationDetails({
    completionConfirmationText,
  })
  return {
    completionConfirmationText,
    executionLineItemDetail: new api.CheckoutExecutionLineItemDetail({ checkoutExecutionAuthenticationDetails }),
    dataSet: recordsOf(call, item.id),
  }
}
