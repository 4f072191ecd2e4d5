/*
 * Answers the request for an order's receipt, for the buyer or the seller. The route builds the
 * view, and each part of the receipt composes one content from it, adding to the view's records
 * whatever that content refers to by id. The layout names the parts by kind and index, so its list
 * of kinds has to match the contents that are filled.
 */
import { api } from '../../src/schema/api.ts'
import { formatItemId } from '../../src/util/text.ts'
import { route } from '../frame/routing.ts'
import { linked, plain } from '../frame/texts.ts'
import { isRefunded, listingOf } from '../orders/orders.ts'
import { earningsLines, formatDate, paymentLines, toReceiptItems, totalLines } from '../orders/orderTexts.ts'
import { METHOD_NAMES } from '../payment/methods.ts'
import { formatPrice } from '../wallet/wallet.ts'
import { contactUrlOf, nameAddress, type OrderView, viewOf } from './orderView.ts'

const { Kind } = api.ReceiptComponent
const { Field } = api.ReceiptAdditionalContent

function summary({ db, order, isSeller, url }: OrderView) {
  const lineItems = order.itemIds.map((id) => {
    const { name, photos } = listingOf(db, id)
    // A bundle has one price for all.
    const attributedPrice = order.itemIds.length === 1 ? plain(formatPrice(order.price)) : undefined
    // A bundle's items show no price of their own, so the number helps to tell them apart.
    const subText = plain(`Item number ${formatItemId(id)}`)
    return new api.ReceiptLineItem({
      imageUrl: url(photos[0] ?? ''),
      attributedName: plain(name),
      attributedPrice,
      subText,
    })
  })
  // The seller reads what the sale earned, the buyer what was paid. After a refund the seller has
  // no earnings lines left.
  const orderItems = isSeller
    ? toReceiptItems(isRefunded(order) ? [] : earningsLines(order), 'Earnings')
    : toReceiptItems(totalLines(order), 'Total')
  return new api.ReceiptSummaryContent({ lineItems, orderItems })
}

function payment({ order, records }: OrderView) {
  const { method } = order
  // Made from the order's id, so order 42 has the payment method order-42. The record and
  // paymentMethodIds must use the same id; without a method both stay empty.
  const id = `order-${order.id}`
  if (method) {
    records.dataSet.paymentMethods[id] = new api.PaymentMethod({
      id,
      type: method.type,
      method: METHOD_NAMES[method.type],
      cardName: method.brand,
      cardNo: method.lastFour && `************${method.lastFour}`,
      cardExpire: method.expiry,
      venmoAccount: new api.VenmoAccount({ username: method.accountName }),
    })
  }
  return new api.ReceiptOrderItemsContent({
    header: plain(isRefunded(order) ? 'Refunded to' : 'Paid with'),
    orderItems: toReceiptItems(paymentLines(order)),
    paymentMethodIds: method ? [id] : [],
  })
}

/**
 * Only the order number can be copied. The other party is named by the full name, not the first
 * name used on the order page.
 */
function facts(view: OrderView) {
  const { order, isSeller, other } = view
  const text = (title: string, value: string, isCopyable = false) =>
    new Field({ title, kind: Field.Kind.Kind_TEXT, text: plain(value), isCopyable })
  const fields = [
    text('Order number', String(order.id), true),
    text('Date', formatDate(order.created)),
    text(isSeller ? 'Buyer' : 'Seller', other.name),
  ]
  // Only the buyer's receipt shows the delivery address. nameAddress enters it in the records, and
  // the field refers to it by the returned id.
  if (!isSeller) {
    const deliverAddressId = nameAddress(view, order.address)
    fields.push(
      new Field({
        title: 'Delivery address',
        kind: Field.Kind.Kind_ADDRESS,
        text: plain(order.address.address1),
        deliverAddressId,
      }),
    )
  }
  return new api.ReceiptAdditionalContent({ fields })
}

function footer(view: OrderView) {
  const { LinkAction } = api.ReceiptFooterContent
  const contact = contactUrlOf(view)
  return new api.ReceiptFooterContent({
    description: linked('Questions about this order? Contact us', 'Contact us', contact),
    descriptionLinkActions: [new LinkAction({ kind: LinkAction.Kind.Kind_URL, url: contact })],
  })
}

export const receiptRoute = route('GET /v1/order/receipt/{itemId}', api.GetOrderReceiptResponse, (call) => {
  const view = viewOf(call, call.params.itemId)
  view.records.items([view.item])
  // Has to agree with orderItemContents below: a seller has no payment part, so the layout must
  // not name one.
  const payments = view.isSeller ? [] : [Kind.Kind_ORDER_ITEMS, Kind.Kind_DIVIDER]
  // A kind has at most one content, so index 0 fits everywhere and both of the buyer's dividers
  // share one. The buyer gets six components, the seller four.
  const kinds = [Kind.Kind_SUMMARY, Kind.Kind_DIVIDER, ...payments, Kind.Kind_ADDITIONAL_CONTENT, Kind.Kind_FOOTER]
  return {
    layout: new api.ReceiptLayout({
      components: kinds.map((kind, place) => new api.ReceiptComponent({ id: `part-${place}`, kind, index: 0 })),
    }),
    contents: new api.ReceiptContents({
      dataSet: view.records.dataSet,
      summaryContents: [summary(view)],
      orderItemContents: view.isSeller ? [] : [payment(view)],
      additionalContents: [facts(view)],
      footerContents: [footer(view)],
      dividerContents: [new api.ReceiptDividerContent()],
    }),
  }
})
