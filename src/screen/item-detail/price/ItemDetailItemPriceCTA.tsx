/*
 * Builds the price block of an item page, from name, price and likes down to offers, action
 * buttons, banners and a closing message. It draws first from the stored item alone and again when
 * the backend's content comes, with the name and price kept mounted across the change. Below them
 * a placeholder, which works out from the item what to expect, gives way to the real terms. The
 * two lower halves share their spacing styles and order, so a change to one layout has to be
 * carried over to the other or the buttons will jump.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { ItemDetailLikerAvatars } from '@/core/item/ItemDetailLikerAvatars'
import { view_quadpay_terms_item_detail } from '@/core/item/itemEvents'
import {
  makeIsBundle,
  makeIsViewerSeller,
  makeSelectItem,
  makeSelectPresetOffers,
  useItemSelector,
} from '@/core/item/itemSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { OfferPricePlaceholder, OfferPriceSelector } from '@/core/offer/OfferPriceSelector'
import { useAppDispatch } from '@/core/store/hooks'
import { spacings, Text, type TextProps, useHorizontalPadding } from '@/design'
import { api } from '@/schema/api'
import { ItemDetailBottomBarActions } from '../bars/ItemDetailBottomBarActions'
import { useItemActions } from '../hooks/useItemActions'
import { useItemPriceDetails } from '../hooks/useItemPriceDetails'
import { ItemDetailServiceBanner } from '../sections/ItemDetailServiceBanner'
import { ItemDetailBasicInfo } from './ItemDetailBasicInfo'
import { ItemDetailButtonPlaceholder } from './ItemDetailButtonPlaceholder'
import { ItemDetailLikes } from './ItemDetailLikes'
import { ItemDetailPurchaseDetails } from './ItemDetailPurchaseDetails'
import { LinkedMessage } from './LinkedMessage'
import { QuadPayBanner } from './QuadPayBanner'

type Content = api.ItemDetailItemPriceCTAContent

// The backend decides who may pay later; this only says when to expect its line.
const PAY_LATER_FROM = 10_000

/** While the page loads, the content is the item's id alone. */
export function ItemDetailItemPriceCTA({ content }: { content: Content | { itemId: string } }) {
  const item = useItemSelector(makeSelectItem, content.itemId)
  const inset = useHorizontalPadding()
  // An id that isn't in the store draws nothing, even when its content has loaded.
  if (!item) return null
  // The class tells the two states apart, not the fields: a plain object with the same fields
  // would count as still loading.
  const loaded = content instanceof api.ItemDetailItemPriceCTAContent ? content : undefined

  return (
    <View style={styles.block}>
      <View style={[styles.top, inset]}>
        <ItemDetailBasicInfo item={item} promotionMessage={loaded?.promotionMessage} />
        <View style={styles.likeArea}>{loaded && <LikeArea item={item} />}</View>
      </View>
      {loaded ? <Terms content={loaded} /> : <TermsPlaceholder item={item} />}
    </View>
  )
}

function LikeArea({ item }: { item: api.Item }) {
  const navigation = useAppNavigation()
  const isBundle = useItemSelector(makeIsBundle, item.id)
  const isSeller = useItemSelector(makeIsViewerSeller, item.id)
  const openLikers = () => navigation.navigate('ItemDetailLikersBottomSheet', { itemId: item.id })
  // Comes before the seller check, so a bundle shows no likes to its own seller either. For other
  // items the seller sees who liked them, and everyone else gets the heart.
  if (isBundle) return null
  if (isSeller) return <ItemDetailLikerAvatars itemId={item.id} showLikedCountText onPress={openLikers} />
  return <ItemDetailLikes item={item} />
}

function Terms({ content }: { content: Content }) {
  const { itemId, banners, purchaseDetails, shouldShowCTAs, bottomMessage } = content
  const dispatch = useAppDispatch()
  const inset = useHorizontalPadding()
  const hasPresetOffers = useItemSelector(makeSelectPresetOffers, itemId).length > 0
  // Splits the banners into two groups: pay-later ones go above the purchase details, the others
  // to the very end. Each group keeps the order in which the banners came.
  const isPayLater = ({ type }: api.ItemDetailServiceBannerContent) =>
    type === api.ItemDetailServiceBannerContent.Type.Type_QUADPAY
  const trackPayLater = () => dispatch(view_quadpay_terms_item_detail.trackThunk({ itemId }))

  // The buttons get their top margin only when no purchase details stand above them. The preset
  // offers sit inside the same block, so they stay hidden without shouldShowCTAs, however many
  // there are.
  return (
    <>
      {banners.filter(isPayLater).map((banner, index) => (
        <QuadPayBanner key={index} bottomBanner={banner} style={inset} onBannerClicked={trackPayLater} />
      ))}
      {purchaseDetails && <ItemDetailPurchaseDetails purchaseDetails={purchaseDetails} />}
      {shouldShowCTAs && (
        <View style={[!purchaseDetails && styles.actions, inset]}>
          {hasPresetOffers && <OfferPriceSelectorBanner itemId={itemId} />}
          <ItemDetailBottomBarActions position="price-cta" itemId={itemId} />
        </View>
      )}
      {bottomMessage && <LinkedMessage value={bottomMessage} color="mediumGray" style={[styles.message, inset]} />}
      {banners.map((banner, index) => !isPayLater(banner) && <ItemDetailServiceBanner key={index} content={banner} />)}
    </>
  )
}

/** Holds room for what the item itself tells will come, so that the buttons arrive where their blocks stood. */
function TermsPlaceholder({ item }: { item: api.Item }) {
  const inset = useHorizontalPadding()
  const isSeller = useItemSelector(makeIsViewerSeller, item.id)
  const hasPriceDetails = useItemPriceDetails(item.id) !== undefined
  // A seller, or a viewer of an item that isn't on sale, gets neither the pay-later line nor the
  // offers held, just the button row.
  const canBuy = !isSeller && item.status === api.Item.Status.ON_SALE
  // Once the price details are in, the price block above draws any saving line itself, and a blank
  // one here would be counted twice. Before that, a price of 8_000 against an original 10_000
  // holds one line.
  const awaitsSaving = !isSeller && !hasPriceDetails && item.price < item.originalPrice

  // Follows the order of the real blocks: saving, pay later, offers, buttons. A price of exactly
  // 10_000 holds the pay-later line, 9_999 doesn't.
  return (
    <View style={inset}>
      {awaitsSaving && <BlankLine typography="p3" />}
      {canBuy && item.price >= PAY_LATER_FROM && <BlankLine typography="p4" style={styles.payLater} />}
      <View style={styles.actions}>
        {canBuy && (
          <View style={styles.presets}>
            <BlankLine typography="h6" />
            <OfferPricePlaceholder price={item.price} />
          </View>
        )}
        <ItemDetailButtonPlaceholder />
      </View>
    </View>
  )
}

/**
 * The no-break space gives the text a full line, so the room held follows the typography and the
 * reader's font size, which a fixed height would not. Screen readers skip it.
 */
const BlankLine = (props: TextProps) => (
  <Text aria-hidden {...props}>
    {'\u00a0'}
  </Text>
)

function OfferPriceSelectorBanner({ itemId }: { itemId: string }) {
  const { t } = useTranslation()
  const { makeOffer } = useItemActions(itemId)
  return (
    <View style={styles.presets}>
      <Text typography="h6">{t('item-detail:name-your-price')}</Text>
      <OfferPriceSelector itemId={itemId} onPress={makeOffer} />
    </View>
  )
}

const styles = StyleSheet.create({
  block: { paddingTop: spacings.xSmall, paddingBottom: spacings.tiny },
  top: { flexDirection: 'row', gap: spacings.tiny },
  // Held free while the page loads, so that the name doesn't wrap anew when the heart arrives.
  likeArea: { minWidth: 52, alignItems: 'flex-end' },
  actions: { marginTop: spacings.standard },
  payLater: { marginTop: spacings.tiny },
  presets: { gap: spacings.tiny, marginBottom: spacings.xSmall },
  message: { marginBottom: spacings.tiny },
})
