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
import { oneRow, rowsOf, type Section } from './section'

const { Kind } = api.HomeComponent

const brandList = (kind: api.HomeComponent.Kind) =>
  rowsOf(
    (all) => all.brandListContent,
    (content) => [<HomeBrandList key="body" content={content} kind={kind} />],
  )

/** A kind that is not listed draws nothing. Components are named in functions, so that only those of a page load. */
export const sectionKinds: Partial<Record<api.HomeComponent.Kind, Section>> = {
  [Kind.ITEM_LIST]: rowsOf((all, index) => all.itemLists[index], itemListRows),
  [Kind.FAVORITES]: rowsOf((all) => all.itemLists, favoritesRows),
  [Kind.RECOMMENDED_HASHTAGS]: oneRow(
    (all) => all.recommendedHashtagContent,
    () => HomeHashTagRecommendation,
  ),
  [Kind.CLIENT_CONTENT]: oneRow(
    (all, index) => all.clientContent[index],
    () => HomeClientContent,
  ),
  [Kind.TOP_SEARCH]: oneRow(
    (all) => all.topSearchContent,
    () => HomeTopSearch,
  ),
  [Kind.POPULAR_ITEM_AVERAGE_PRICE]: oneRow(
    (all) => all.popularItemAveragePriceContent,
    () => HomePopularItemAveragePrice,
  ),
  [Kind.SELL_ITEM_LIST]: oneRow(
    (all, index) => all.sellItemLists[index],
    () => HomeSellItemList,
  ),
  [Kind.USER_BALANCE]: oneRow(
    (all) => all.userBalanceContent,
    () => HomeUserBalance,
  ),
  [Kind.STORE_REVIEW]: oneRow(
    (all) => all.storeReviewContent,
    () => HomeStoreReview,
  ),
  [Kind.YOUR_LISTINGS]: oneRow(
    (all) => all.yourListingsContent,
    () => HomeYourListings,
  ),
  [Kind.TIPS]: oneRow(
    (all) => all.tipsContent,
    () => HomeSellingTipList,
  ),
  [Kind.PROGRESS_CONTENT]: oneRow(
    (all) => all.ProgressContent,
    () => HomeProgressContent,
  ),
  [Kind.NEW_LISTER_ITEM_TEMPLATE]: oneRow(
    (all) => all.newListerOnboardingContent,
    () => HomeStuffIOwn,
  ),
  [Kind.CTA_TEXT]: oneRow(
    (all, index) => all.ctaTextContents[index],
    () => HomeCtaText,
  ),
  [Kind.IMAGE]: oneRow(
    (all, index) => all.imageContents[index],
    () => HomeImage,
  ),
  [Kind.TILE]: oneRow(
    (all, index) => all.tileContents[index],
    () => HomeTileList,
  ),
  [Kind.MULTI_STEP]: oneRow(
    (all, index) => all.multiStepContents[index],
    () => HomeMultiStep,
  ),
  [Kind.DECORATED_CTA]: oneRow(
    (all, index) => all.decoratedCtaContents[index],
    () => HomeDecoratedCta,
  ),
  [Kind.FAQ]: oneRow(
    (all, index) => all.faqContents[index],
    () => HomeFaq,
  ),
  [Kind.PILLS]: oneRow(
    (all, index) => all.pillsContents[index],
    () => HomePills,
  ),
  [Kind.NOTICE_BANNER]: oneRow(
    (all, index) => all.noticeBannerContents[index],
    () => HomeNoticeBanner,
  ),
  [Kind.SINGLE_TILE]: oneRow(
    (all) => all.singleTileContent,
    () => HomeSingleTileContent,
  ),
  [Kind.CARDS]: oneRow(
    (all) => all.cardContents,
    () => HomeCardContent,
  ),
  [Kind.TITLE]: rowsOf((all) => all.titleContent, titleRows),
  [Kind.BRAND_LIST]: brandList(Kind.BRAND_LIST),
  [Kind.HIGH_DEMAND_BRAND_LIST]: brandList(Kind.HIGH_DEMAND_BRAND_LIST),
}
