import { api } from '@/schema/api'
import { HomeHashTagRecommendation } from './HomeHashTagRecommendation'
import { HomeClientContent } from './HomeUserProtection'
import { favoritesRows, itemListRows } from './itemListRows'
import { HomePopularItemAveragePrice, HomeTopSearch } from './keywordGrids'
import { oneRow, rowsOf, type Section } from './section'

const { Kind } = api.HomeComponent

/** A kind that is not listed draws nothing. */
export const sectionKinds: Partial<Record<api.HomeComponent.Kind, Section>> = {
  [Kind.ITEM_LIST]: rowsOf((all, index) => all.itemLists[index], itemListRows),
  [Kind.FAVORITES]: rowsOf((all) => all.itemLists, favoritesRows),
  [Kind.RECOMMENDED_HASHTAGS]: oneRow((all) => all.recommendedHashtagContent, HomeHashTagRecommendation),
  [Kind.CLIENT_CONTENT]: oneRow((all, index) => all.clientContent[index], HomeClientContent),
  [Kind.TOP_SEARCH]: oneRow((all) => all.topSearchContent, HomeTopSearch),
  [Kind.POPULAR_ITEM_AVERAGE_PRICE]: oneRow((all) => all.popularItemAveragePriceContent, HomePopularItemAveragePrice),
}
