/**
 * Lists the known experiments and the shape of a flag. The keys of initialExperimentsFlags are the
 * names: ExperimentName is derived from them, experimentSlice starts from this table, and a
 * fetched or stored name missing from it is ignored. EXPERIMENT has to stay above DEFAULT and
 * CONTROL, because the selectors compare with >=.
 */
export const BaseExperimentVariant = { DEFAULT: 0, CONTROL: 1, EXPERIMENT: 2 } as const

export type ExperimentFlag = {
  /**
   * Used while there is neither an override nor an assigned variant.
   */
  fallbackVariant: number
  /** Whether a later fetch may change the assigned variant under the user's eyes. */
  updateInRealTime: boolean
  /**
   * Undefined means not assigned yet, which differs from an assigned 0.
   */
  assignedVariant?: number
  /** As a developer typed it, so it can be any text. */
  overrideVariant?: number | string
}

/**
 * Makes a new object per flag and takes over just these two fields, so a flag starts without an
 * assigned variant or an override.
 */
const flagFactory = ({
  fallbackVariant = BaseExperimentVariant.DEFAULT,
  updateInRealTime = false,
}: Partial<ExperimentFlag> = {}): ExperimentFlag => ({ fallbackVariant, updateInRealTime })

/**
 * The entries use the factory's defaults: fallback 0, and no change once assigned. A name must
 * match the one in the fetched answer, or its flag stays at the fallback.
 */
export const initialExperimentsFlags = {
  'app-referral-icon-test': flagFactory(),
  'app-listing-scroll': flagFactory(),
  'app-long-press': flagFactory(),
  'app-intro-gift-card': flagFactory(),
  'app-remove-confirmation-checkout': flagFactory(),
  'app-intro-offer-guide': flagFactory(),
  'bundle-awareness-on-profile': flagFactory(),
  'bundle-awareness-cart-recommendation2': flagFactory(),
  os_built_in_image_picker_2: flagFactory(),
  'app-intro-offer-comp-screen': flagFactory(),
  'app-remove-auto-like': flagFactory(),
  'app-simplified-offer-checkout': flagFactory(),
  'app-intro-small-dollar-sign': flagFactory(),
  'bundles-buy-now': flagFactory(),
  'app-intro-balance-hint': flagFactory(),
  'app-home-nav-add-categories': flagFactory(),
  'app-hashtag-in-search': flagFactory(),
  'app-item-photos-overview': flagFactory(),
  'app-home-browse-zero-category': flagFactory(),
  'app-home-browse-one-category': flagFactory(),
  'app-direct-messages-entrance': flagFactory(),
  'app-direct-messages-list': flagFactory(),
  'app-intro-balance-item-detail': flagFactory(),
  'app-post-purchase-ads': flagFactory(),
  'app-intro-saved-search-float-cta': flagFactory(),
  'app-interest-page': flagFactory(),
  'app-hashtag-in-listing': flagFactory(),
  'app-hashtag-in-search-result': flagFactory(),
  'app-lite-listing': flagFactory(),
  cents: flagFactory(),
  'app-custom-camera-module': flagFactory(),
  'app-saved-search-tap-behaviour': flagFactory(),
  'app-home-banner': flagFactory(),
  'app-hashtag-in-public-profile': flagFactory(),
  'app-idp-hashtag-treatment': flagFactory(),
  'fedex-ups-underpaid-shipping': flagFactory(),
  'app-public-comments': flagFactory(),
  'app-hashtag-tab-search-result': flagFactory(),
  'app-intro-community-page': flagFactory(),
}

export type ExperimentName = keyof typeof initialExperimentsFlags
/**
 * Keyed by plain strings, so a stored name need not be among the flags above.
 */
export type ExperimentOverrides = Partial<Record<string, number | string>>
