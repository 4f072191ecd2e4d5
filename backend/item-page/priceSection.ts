import { api } from '../../src/schema/api.ts'
import { linked, plain, stressed } from '../frame/texts.ts'
import { isLiked } from '../likes/likes.ts'
import { cheapestDeliveryOf, quote, splitPayment } from '../money/money.ts'
import { balanceOf, findCoupon, formatPrice } from '../wallet/wallet.ts'
import { section, type Visit } from './composePage.ts'

const { PresetOffer, PurchaseDetails } = api.ItemDetailItemPriceCTAContent
const { Typography_H5, Typography_H7 } = api.DesignSystem.Typography

const OFFER_DROP_RATIOS = [20, 15, 10]
const PAY_LATER_FROM = 10_000
const INSTALLMENTS = 4

const presetOffers = ({ item }: Visit) =>
  OFFER_DROP_RATIOS.map(
    (dropRatio) => new PresetOffer({ dropRatio, price: Math.round((item.price * (100 - dropRatio)) / 100) }),
  )

function payLaterBanners({ item }: Visit) {
  if (item.price < PAY_LATER_FROM) return []
  const amount = formatPrice(Math.ceil(item.price / INSTALLMENTS))
  const banner = new api.ItemDetailServiceBannerContent({
    type: api.ItemDetailServiceBannerContent.Type.Type_QUADPAY,
    title: stressed(`Or ${INSTALLMENTS} payments of ${amount} with`, amount, Typography_H7),
    url: 'quadpay',
    itemId: item.id,
  })
  return [banner]
}

/** What is left to pay, where the item's coupon takes something off. */
function purchaseDetails({ db, userId, item }: Visit) {
  const coupon = findCoupon(db, item.couponId)
  if (!coupon) return undefined
  const terms = quote({ price: item.price, delivery: cheapestDeliveryOf(item), coupon })
  const { shipping, discount } = terms
  if (discount === 0) return undefined
  const { balance, charged } = splitPayment(terms.total, 0, balanceOf(db, userId))

  const amounts = { Item: item.price, Shipping: shipping, Coupon: -discount, 'Your balance': -balance }
  const rows = Object.entries(amounts)
    .filter(([, amount]) => amount !== 0)
    .map(([title, amount]) => {
      const text = `${amount < 0 ? '−' : ''}${formatPrice(Math.abs(amount))}`
      const accessibilityLabel = `${title}, ${text}`
      return new PurchaseDetails.ExpandableContent.Row({ title: plain(title), amount: plain(text), accessibilityLabel })
    })
  const total = formatPrice(charged)
  return new PurchaseDetails({
    showIcon: true,
    headline: stressed(
      `You pay ${total} plus tax with ${balance > 0 ? 'your balance' : 'the coupon'}`,
      total,
      Typography_H5,
    ),
    expandableContent: new PurchaseDetails.ExpandableContent({ rows, disclaimer: plain('Tax is added at checkout.') }),
  })
}

function promotionMessage({ db, userId, item }: Visit) {
  const count = db.number('SELECT count(*) FROM cart_entries WHERE itemId = ? AND userId IS NOT ?', item.id, userId)
  return count > 0 ? plain(count === 1 ? 'In someone’s cart right now' : `In ${count} carts right now`) : undefined
}

function bottomMessage({ item, isSeller, canBuy, url }: Visit) {
  if (item.status === api.Item.Status.STOP && !isSeller) return plain('This item isn’t for sale right now.')
  if (!canBuy || item.shippingClassId !== null) return undefined
  return linked('This item is delivered locally only. Learn more', 'Learn more', url('/help/article/500'))
}

export const priceSection = section(
  api.ItemDetailComponent.Kind.Kind_ITEM_PRICE_CTA,
  'itemPriceCTAContents',
  (visit) => {
    const { db, userId, item, isSeller, canBuy } = visit
    return new api.ItemDetailItemPriceCTAContent({
      itemId: item.id,
      shouldShowCTAs: true,
      canLike: !isSeller,
      liked: isLiked(db, userId, item.id),
      bottomMessage: bottomMessage(visit),
      ...(canBuy && {
        presetOffers: presetOffers(visit),
        banners: payLaterBanners(visit),
        purchaseDetails: purchaseDetails(visit),
        promotionMessage: promotionMessage(visit),
      }),
    })
  },
)
