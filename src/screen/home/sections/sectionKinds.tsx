import { api } from '@/schema/api'
import { HomeBrandList } from './HomeBrandList'
import { HomeCardContent } from './HomeCardContent'
import { HomeCtaText } from './HomeCtaText'
import { HomeDecoratedCta } from './HomeDecoratedCta'
import { HomeFaq } from './HomeFaq'
import { HomeHashTagRecommendation } from './HomeHashTagRecommendation'
import { HomeImage } from './HomeImage'
import { HomeMultiStep } from './HomeMultiStep'
import { HomeNoticeBanner } from './HomeNoticeBanner'
import { HomePills } from './HomePills'
import { HomeProgressContent } from './HomeProgressContent'
import { HomeSellItemList } from './HomeSellItemList'
import { HomeSellingTipList } from './HomeSellingTipList'
import { HomeSingleTileContent } from './HomeSingleTileContent'
import { HomeStoreReview } from './HomeStoreReview'
import { HomeStuffIOwn } from './HomeStuffIOwn'
import { HomeTileList } from './HomeTileList'
import { titleRows } from './HomeTitleContent'
import { HomeUserBalance } from './HomeUserBalance'
import { HomeClientContent } from './HomeUserProtection'
import { HomeYourListings } from './HomeYourListings'
import { favoritesRows, itemListRows } from './itemListRows'
import { HomePopularItemAveragePrice, HomeTopSearch } from './keywordGrids'
import { oneRow, type Section } from './section'

const { Kind } = api.HomeComponent

const brandList =
  (kind: api.HomeComponent.Kind): Section =>
  ({ brandListContent: content }) =>
    content && [<HomeBrandList key="body" content={content} kind={kind} />]

/** A kind that is not listed draws nothing. A kind's code runs only once a page has it. */
export const sectionKinds: Partial<Record<api.HomeComponent.Kind, Section>> = {
  [Kind.ITEM_LIST]: (all, place) => {
    const list = all.itemLists[place.index]
    return list && itemListRows(list, place)
  },
  [Kind.FAVORITES]: (all) => favoritesRows(all.itemLists),
  [Kind.RECOMMENDED_HASHTAGS]: (all) => oneRow(all.recommendedHashtagContent, HomeHashTagRecommendation),
  [Kind.CLIENT_CONTENT]: (all, { index }) => oneRow(all.clientContent[index], HomeClientContent),
  [Kind.TOP_SEARCH]: (all) => oneRow(all.topSearchContent, HomeTopSearch),
  [Kind.POPULAR_ITEM_AVERAGE_PRICE]: (all) => oneRow(all.popularItemAveragePriceContent, HomePopularItemAveragePrice),
  [Kind.SELL_ITEM_LIST]: (all, { index }) => oneRow(all.sellItemLists[index], HomeSellItemList),
  [Kind.USER_BALANCE]: (all) => oneRow(all.userBalanceContent, HomeUserBalance),
  [Kind.STORE_REVIEW]: (all) => oneRow(all.storeReviewContent, HomeStoreReview),
  [Kind.YOUR_LISTINGS]: (all) => oneRow(all.yourListingsContent, HomeYourListings),
  [Kind.TIPS]: (all) => oneRow(all.tipsContent, HomeSellingTipList),
  [Kind.PROGRESS_CONTENT]: (all) => oneRow(all.ProgressContent, HomeProgressContent),
  [Kind.NEW_LISTER_ITEM_TEMPLATE]: (all) => oneRow(all.newListerOnboardingContent, HomeStuffIOwn),
  [Kind.CTA_TEXT]: (all, { index }) => oneRow(all.ctaTextContents[index], HomeCtaText),
  [Kind.IMAGE]: (all, { index }) => oneRow(all.imageContents[index], HomeImage),
  [Kind.TILE]: (all, { index }) => oneRow(all.tileContents[index], HomeTileList),
  [Kind.MULTI_STEP]: (all, { index }) => oneRow(all.multiStepContents[index], HomeMultiStep),
  [Kind.DECORATED_CTA]: (all, { index }) => oneRow(all.decoratedCtaContents[index], HomeDecoratedCta),
  [Kind.FAQ]: (all, { index }) => oneRow(all.faqContents[index], HomeFaq),
  [Kind.PILLS]: (all, { index }) => oneRow(all.pillsContents[index], HomePills),
  [Kind.NOTICE_BANNER]: (all, { index }) => oneRow(all.noticeBannerContents[index], HomeNoticeBanner),
  [Kind.SINGLE_TILE]: (all) => oneRow(all.singleTileContent, HomeSingleTileContent),
  [Kind.CARDS]: (all) => oneRow(all.cardContents, HomeCardContent),
  [Kind.TITLE]: (all) => all.titleContent && titleRows(all.titleContent),
  [Kind.BRAND_LIST]: brandList(Kind.BRAND_LIST),
  [Kind.HIGH_DEMAND_BRAND_LIST]: brandList(Kind.HIGH_DEMAND_BRAND_LIST),
}
