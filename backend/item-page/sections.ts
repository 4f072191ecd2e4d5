import { api, type Fields } from '../../src/schema/api.ts'
import { commentsPreview } from '../comments/comments.ts'
import { plain, stressed } from '../frame/texts.ts'
import { findItem } from '../items/items.ts'
import { COLORS, nameOf } from '../master/attributes.ts'
import { cheapestDeliveryOf } from '../money/money.ts'
import { art } from '../pictures/addresses.ts'
import { defaultZipCodeOf } from '../places/addresses.ts'
import { findLocalPartner } from '../places/localPartners.ts'
import { canMeetFrom, milesBetween } from '../places/zipCodes.ts'
import { isTopRated } from '../users/users.ts'
import { formatPrice } from '../wallet/wallet.ts'
import { shareUrlOf } from './bars.ts'
import { section, type Visit } from './composePage.ts'

const { Kind } = api.ItemDetailComponent
const { Button, Color, Typography } = api.DesignSystem
const Banner = api.ItemDetailServiceBannerContent
const CTABanner = api.ItemDetailCTABannerContent

const banner = ({ item, url }: Visit, picture: string, fields: Fields<api.ItemDetailServiceBannerContent>) =>
  new Banner({ itemId: item.id, iconUrl: url(art(picture)), backgroundColor: Color.Color_PRIMARY_HIGHLIGHT, ...fields })

const ctaBanner = ({ item }: Visit, type: api.ItemDetailCTABannerContent.Type, message: string, title: string) =>
  new CTABanner({
    itemId: item.id,
    type,
    message: plain(message),
    backgroundColor: Color.Color_PRIMARY_HIGHLIGHT,
    cta: new Button({ title, style: Button.Style.Style_OUTLINED_PRIMARY, size: Button.Size.Size_SMALL }),
  })

const isNearby = ({ db, userId, item }: Visit) => canMeetFrom(defaultZipCodeOf(db, userId), item.zipCode)

export const details = section(Kind.Kind_ITEM_DETAILS, 'itemDetailsContents', (visit) => {
  const { id, categoryId, brandId, conditionId, sizeId, colorId, attributes } = visit.item
  const fields = Object.entries({ ...attributes, ...(colorId !== 0 && { Color: nameOf(COLORS, colorId) }) })
  return new api.ItemDetailItemDetailsContent({
    itemId: id,
    categoryId,
    brandId,
    conditionId,
    sizeId,
    customItemFields: fields.map(
      ([name, value]) => new api.ItemDetailItemDetailsContent.CustomItemField({ name, value }),
    ),
    canAskForMoreDetails: visit.canBuy,
    canReport: !visit.isSeller && !visit.isBuyer,
    shareUrl: shareUrlOf(visit),
  })
})

export const authenticity = section(Kind.Kind_SERVICE_BANNER, 'serviceBannerContents', (visit) => {
  if (!visit.item.isAuthenticated) return undefined
  return banner(visit, 'badge-authentic', {
    type: Banner.Type.Type_WEB,
    title: plain('Checked for authenticity'),
    subtitle: plain('Our experts have looked at this item.'),
    url: visit.url('/help/article/475'),
  })
})

export const localCheckout = section(Kind.Kind_SERVICE_BANNER, 'serviceBannerContents', (visit) => {
  const partner = findLocalPartner(visit.item.localPartnerId)
  if (!partner || !visit.canBuy || !isNearby(visit)) return undefined
  return banner(visit, partner.logo, {
    type: Banner.Type.Type_LOCAL_CHECKOUT,
    title: plain('Get it delivered locally'),
    subtitle: plain(`${partner.name} brings it to your door.`),
  })
})

export const request = section(Kind.Kind_CTA_BANNER, 'ctaBannerContents', (visit) => {
  const { item, records, canBuy } = visit
  if (!canBuy) return undefined
  if (records.dataSet.itemDetails[item.id]?.requestItemAuthentication) {
    return ctaBanner(visit, CTABanner.Type.Type_REQUEST_AUTHENTICATE, 'Want it checked by an expert?', 'Ask seller')
  }
  if (item.localPartnerId !== null || !isNearby(visit)) return undefined
  return ctaBanner(visit, CTABanner.Type.Type_REQUEST_VENDARO_NOW, 'Want it delivered locally?', 'Ask seller')
})

export const sellSimilar = section(Kind.Kind_CTA_BANNER, 'ctaBannerContents', (visit) =>
  visit.isSeller
    ? undefined
    : ctaBanner(visit, CTABanner.Type.Type_SELL_SIMILAR_ITEM, 'Have one like it?', 'Sell yours'),
)

export const seller = section(Kind.Kind_SELLER_INFO, 'sellerInfoContents', (visit) => {
  const { db, item, canBuy, isBuyer } = visit
  const topRated = banner(visit, 'spot-thumb', { title: plain('Top rated by buyers'), size: Banner.Size.Size_XSMALL })
  return new api.ItemDetailSellerInfoContent({
    itemId: item.id,
    canSendMessage: canBuy || isBuyer,
    banners: isTopRated(db, item.sellerId) ? [topRated] : [],
  })
})

export const shippingPayments = section(Kind.Kind_SHIPPING_PAYMENTS, 'shippingPaymentsContents', (visit) => {
  const protection = banner(visit, 'buyer-protection', {
    type: Banner.Type.Type_WEB,
    size: Banner.Size.Size_XSMALL,
    title: plain('Covered by buyer protection'),
    url: visit.url('/help/article/235'),
  })
  return new api.ItemDetailShippingPaymentsContent({ itemId: visit.item.id, shippingBanners: [protection] })
})

export const meetup = section(Kind.Kind_MEETUP, 'meetupContent', (visit) => {
  const { db, userId, item, url } = visit
  if (!visit.canBuy || !isNearby(visit)) return undefined
  const miles = Math.max(1, Math.round(milesBetween(defaultZipCodeOf(db, userId), item.zipCode)))
  const { buyerShare } = cheapestDeliveryOf(item)
  const saving = buyerShare ? formatPrice(buyerShare) : undefined
  const { ButtonAction } = api.ItemDetailMeetupContent
  return new api.ItemDetailMeetupContent({
    mapImageUrl: url(art('neighborhood-map')),
    mapDecorationRectangle: new api.ItemDecorationRectangle({
      text: `${miles} mi away`,
      textColor: Color.Color_WHITE,
      backgroundColor: Color.Color_PRIMARY_DARK,
    }),
    savingsText: saving
      ? stressed(`Pick it up and save ${saving} on delivery.`, saving, Typography.Typography_H5)
      : plain('Pick it up and take it home the same day.'),
    button: new Button({ title: 'Ask to meet up', style: Button.Style.Style_OUTLINED_PRIMARY }),
    buttonAction: new ButtonAction({ kind: ButtonAction.Kind.Action_ASK_TO_MEETUP }),
  })
})

export const bundle = section(Kind.KIND_BUNDLE, 'bundleContent', ({ db, item, records }) => {
  const itemIds = records.detailedItems(item.bundledItemIds.flatMap((id) => findItem(db, id) ?? []))
  return itemIds.length > 0 ? new api.ItemDetailBundleContent({ itemIds }) : undefined
})

export const comments = section(Kind.Kind_COMMENTS, 'commentsContents', (visit) => commentsPreview(visit, visit.item))
