import { api } from '../../src/schema/api.ts'
import { counted, linked, plain, styled } from '../frame/texts.ts'
import { findSimilar } from '../item-page/similarItems.ts'
import { isDeleted } from '../items/items.ts'
import { hasCancelFeedback } from '../orders/cancelFeedback.ts'
import { isRefunded, listingOf } from '../orders/orders.ts'
import { earningsLines, formatDate, paymentLines, toReceiptItems, totalLines } from '../orders/orderTexts.ts'
import { art } from '../pictures/addresses.ts'
import { defaultAddressOf } from '../places/addresses.ts'
import { couponsFor, formatPrice } from '../wallet/wallet.ts'
import type { OrderView } from './orderView.ts'

const Banner = api.OrderStatusBannerContent
const Summary = api.OrderStatusSummaryContent
const { Color } = api.DesignSystem

const SIMILAR_ITEMS = 6

export function underpaidBanner({ order, isSeller, url }: OrderView) {
  if (!isSeller || order.adjustment === 0 || isRefunded(order)) return undefined
  return new Banner({
    kind: Banner.Kind.Kind_UNDERPAID,
    imageUrl: url(art('spot-parcel')),
    title: plain('Your package was heavier than its label'),
    bodyText: plain(`The carrier charged ${formatPrice(order.adjustment)} more, which comes off your earnings.`),
    ctaText: styled('See the details', 'H6', 'PRIMARY'),
  })
}

/** Sellers above the legal threshold are named to their buyers, with as much of the address as they must disclose. */
function disclosedInfo({ db, order, other, isSeller }: OrderView) {
  const [status] = db.column<number>('SELECT addressDisclosureStatus FROM highVolumeSellers WHERE userId = ?', other.id)
  if (isSeller || status === undefined || order.state === 'cancelled' || other.isDeleted) return undefined
  const { SellerDisclosedInfo } = api.OrderStatusUserContent
  const { DISCLOSURE_STATUS_FULL, DISCLOSURE_STATUS_PARTIAL } = api.HighVolumeSeller.DisclosureStatus
  const { state, city, zipCode, address1, address2 } = defaultAddressOf(db, other.id) ?? {}
  const parts = {
    [DISCLOSURE_STATUS_FULL]: { state, city, zipCode, address1, address2 },
    [DISCLOSURE_STATUS_PARTIAL]: { state },
  }[status]
  const address = parts && new SellerDisclosedInfo.SellerDisclosedAddress(parts)
  return new SellerDisclosedInfo({ name: plain(other.name), email: plain(other.email), address })
}

export const otherParty = (view: OrderView) =>
  new api.OrderStatusUserContent({
    title: view.isSeller ? 'Buyer' : 'Seller',
    userId: view.records.profile(view.other.id),
    sellerDisclosedInfo: disclosedInfo(view),
  })

export function bundledItems({ order: { itemIds } }: OrderView) {
  if (itemIds.length === 1) return undefined
  const description = plain(`${counted(itemIds.length, 'item')} in one package`)
  return new api.OrderStatusOrderContent({ title: 'In this order', description, itemIds })
}

/** A coupon that belongs to the item can be used again only while the item is on sale. */
function canReuseCoupon({ db, order }: OrderView) {
  const onSale = order.itemIds.map((id) => listingOf(db, id)).filter(({ status }) => status === api.Item.Status.ON_SALE)
  return couponsFor(db, order.buyerId, onSale).some(({ id }) => id === order.couponId)
}

function figures(view: OrderView) {
  const { order, isSeller } = view
  // The seller isn't told how the buyer was refunded.
  if (isSeller && (order.returnAddress || isRefunded(order))) {
    // A listing that has ended has no page to open.
    return { title: 'Your listing', kind: isDeleted(view.item) ? Summary.Kind.Kind_REFUND : Summary.Kind.Kind_LISTING }
  }
  if (isRefunded(order)) {
    return {
      title: 'Your refund',
      kind: Summary.Kind.Kind_REFUND,
      receiptItems: toReceiptItems(paymentLines(order), 'Refunded'),
      footerText: canReuseCoupon(view) ? plain('You can use your coupon again.') : undefined,
    }
  }
  if (!isSeller)
    return { receiptItems: [...toReceiptItems(totalLines(order), 'Total'), ...toReceiptItems(paymentLines(order))] }
  const isPaid = order.state === 'completed'
  return {
    receiptItems: toReceiptItems(earningsLines(order), isPaid ? 'You earned' : 'You earn'),
    footerText: isPaid ? undefined : plain('You’re paid once the order is complete.'),
  }
}

export const summary = (view: OrderView) =>
  new Summary({
    title: 'Summary',
    kind: Summary.Kind.Kind_SUMMARY,
    itemIds: [view.order.itemId],
    soldTimeText: plain(`${view.isSeller ? 'Sold' : 'Bought'} on ${formatDate(view.order.created)}`),
    ...figures(view),
  })

export const warranty = ({ order, isSeller, records }: OrderView) =>
  !isSeller &&
  !isRefunded(order) &&
  !order.state.startsWith('return') &&
  records.dataSet.itemDetails[order.itemId]?.warrantyPlans[0]
    ? new api.OrderStatusCtaContent()
    : undefined

export function returnPickup({ order, isSeller, url }: OrderView) {
  if (isSeller || order.state !== 'return_requested' || !order.returnAddress) return undefined
  const { Action, Kind } = api.OrderStatusInquiryContent
  return new api.OrderStatusInquiryContent({
    kind: Kind.Kind_DAREDARAZOD,
    ctaTitle: styled('Have your return picked up at home', 'H5'),
    action: new Action({ kind: Action.Kind.Kind_URL, url: url('/returns/pickup') }),
    backgroundColor: Color.Color_PRIMARY_HIGHLIGHT,
    indicatorColor: Color.Color_PRIMARY,
    initialDialogCopies: [
      'Return it from your doorstep',
      'Our partner can collect your return, so you can skip the post office.',
      'Choose a time that suits you',
      'No box and no printer needed',
      'Follow it all the way back',
      'Not offered everywhere. The partner may charge a fee.',
    ],
  })
}

export function feedbackLink({ db, order, isSeller }: OrderView) {
  if (isSeller || order.state !== 'cancelled') return undefined
  if (hasCancelFeedback(db, order))
    return new api.OrderStatusTextContent({ message: plain('Thanks for your feedback.') })
  const { LinkAction } = api.OrderStatusTextContent
  return new api.OrderStatusTextContent({
    message: linked('Sorry that this didn’t work out. Tell us what happened', 'Tell us what happened', ''),
    linkActions: [new LinkAction({ action: LinkAction.Action.Action_OPEN_FEEDBACK })],
  })
}

export function similarItems(view: OrderView) {
  const itemIds = view.isSeller ? [] : view.records.items(findSimilar(view).slice(0, SIMILAR_ITEMS))
  if (itemIds.length === 0) return undefined
  const searchCriteria = new api.SearchCriteria({ categoryId: [view.item.categoryId] })
  return new api.OrderStatusItemListContent({ itemIds, searchCriteria })
}

export function invitation({ order, url }: OrderView) {
  if (order.state !== 'completed') return undefined
  return new Banner({
    kind: Banner.Kind.Kind_INVITE,
    imageUrl: url(art('spot-coins')),
    title: styled('Invite a friend', 'H2', 'PRIMARY_DARK'),
    bodyText: plain('They get a coupon to start with, and you earn credit.'),
    ctaText: styled('Share your invite', 'H5', 'PRIMARY'),
  })
}
