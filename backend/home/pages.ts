import type { Viewer } from '../frame/routing.ts'
import { completedSales } from '../orders/orders.ts'
import { brandsInDemand, popularBrands } from './brandSections.ts'
import { buyerHub, departments, featuredCollection, worthALook } from './buyerSections.ts'
import type { Section } from './composePage.ts'
import { draftsReminder, sellFurniture, sellingMadeEasy, sellingQuestions, sellingTips } from './guideSections.ts'
import {
  becauseYouLiked,
  likedRail,
  newArrivals,
  pickedForYou,
  priceDrops,
  recentlySold,
  recentlyViewedRail,
} from './itemSections.ts'
import {
  buyerVoices,
  everythingListed,
  firstSaleSteps,
  listingProgress,
  thingsToSell,
  welcomePicture,
} from './newSellerSections.ts'
import { everythingSold, sellerFigures, taxNotice, wantedGroups, yourListings } from './sellerSections.ts'
import { buyerProtection, popularPrices, sellerProtection, topSearches, trendingHashtags } from './shortcutSections.ts'

/** The grid of recommended items follows these, and goes on page by page. */
export const FOR_YOU_SECTIONS: Section[] = [
  featuredCollection,
  pickedForYou,
  becauseYouLiked,
  buyerHub,
  likedRail,
  recentlyViewedRail,
  departments,
  priceDrops,
  popularBrands,
  trendingHashtags,
  newArrivals,
  topSearches,
  worthALook,
  buyerProtection,
]

const SELLER_SECTIONS: Section[] = [
  taxNotice,
  sellerFigures,
  yourListings,
  wantedGroups,
  draftsReminder,
  brandsInDemand,
  sellingTips,
  popularPrices,
  sellFurniture,
  sellerProtection,
  everythingSold,
]

const NEW_SELLER_SECTIONS: Section[] = [
  welcomePicture,
  firstSaleSteps,
  listingProgress,
  yourListings,
  draftsReminder,
  thingsToSell,
  recentlySold,
  sellingMadeEasy,
  buyerVoices,
  sellingQuestions,
  sellerProtection,
  everythingListed,
]

/** Until the first sale is complete, the page is a guide. */
export const sellSectionsFor = ({ db, userId }: Viewer) =>
  completedSales(db, userId).length > 0 ? SELLER_SECTIONS : NEW_SELLER_SECTIONS
