import type { Section } from './composePage.ts'
import {
  becauseYouLiked,
  likedRail,
  newArrivals,
  pickedForYou,
  priceDrops,
  recentlySold,
  recentlyViewedRail,
} from './itemSections.ts'
import { buyerProtection, popularPrices, sellerProtection, topSearches, trendingHashtags } from './shortcutSections.ts'

/** The grid of recommended items follows these, and goes on page by page. */
export const FOR_YOU_SECTIONS: Section[] = [
  pickedForYou,
  becauseYouLiked,
  likedRail,
  recentlyViewedRail,
  priceDrops,
  trendingHashtags,
  newArrivals,
  topSearches,
  buyerProtection,
]

export const SELL_SECTIONS: Section[] = [recentlySold, popularPrices, sellerProtection]
