import type { Database } from '../frame/database.ts'
import { readSetting } from '../frame/settings.ts'

/** One variant for both sets, or [set A, set B]: what hides something else stands in B. */
const FLAGS: Record<string, number | [number, number]> = {
  'app-home-banner': 2,
  'app-referral-icon-test': [2, 3],
  'app-intro-balance-hint': [3, 2],
  'app-home-browse-zero-category': [0, 2],
  'app-home-browse-one-category': [0, 2],
  'app-long-press': 2,
  'app-intro-saved-search-float-cta': [2, 3],
  'app-saved-search-tap-behaviour': [0, 1],
  'app-hashtag-tab-search-result': [0, 2],
  'app-hashtag-in-search': 2,
  'app-hashtag-in-search-result': [2, 3],
  'app-interest-page': 3,
  'app-intro-community-page': 2,
  'app-public-comments': 2,
  'app-idp-hashtag-treatment': [0, 2],
  'app-item-photos-overview': [0, 2],
  'app-listing-scroll': [0, 2],
  'app-intro-balance-item-detail': [0, 3],
  'app-remove-auto-like': [0, 2],
  'app-intro-offer-guide': 2,
  cents: 2,
  'app-lite-listing': [0, 2],
  'app-hashtag-in-listing': 3,
  os_built_in_image_picker_2: [0, 2],
  'app-custom-camera-module': [0, 2],
  'fedex-ups-underpaid-shipping': [0, 2],
  'bundles-buy-now': [2, 0],
  'bundle-awareness-cart-recommendation2': 2,
  'app-intro-gift-card': 2,
  'app-simplified-offer-checkout': 3,
  'app-intro-offer-comp-screen': [2, 0],
  'app-remove-confirmation-checkout': [0, 2],
  'app-post-purchase-ads': [0, 2],
  'bundle-awareness-on-profile': 3,
  'app-hashtag-in-public-profile': 2,
  'app-direct-messages-list': [0, 2],
  'app-direct-messages-entrance': [0, 2],
  'app-intro-small-dollar-sign': 0,
  'app-home-nav-add-categories': 0,
}

export const currentFlagSet = (db: Database) => readSetting(db, 'flagSet') ?? 'A'

export function currentFlags(db: Database): Record<string, number> {
  const column = currentFlagSet(db) === 'A' ? 0 : 1
  const variants = Object.entries(FLAGS).map(([name, flag]) => [name, Array.isArray(flag) ? flag[column] : flag])
  return { ...Object.fromEntries(variants), ...readSetting(db, 'flagOverrides') }
}
