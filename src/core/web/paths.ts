/**
 * Collects the paths of web site and help center pages in two constant tables. A helper joins a
 * section name and the rest of a path with one slash. The functions made this way build the fixed
 * entries while the module loads, and some are also exposed, so that callers can build a path from
 * a value known only at run time. Base and rest are joined as plain text, with nothing escaped.
 */
const below = (base: string) => (rest?: string) => (rest === undefined ? base : `${base}/${rest}`)

/**
 * With no argument this gives 'article', with '68' it gives 'article/68'. Only undefined leaves
 * the slash out. The rest may carry its own fragment, as in 'article/169/#shipdeliveryfees'.
 */
const article = below('article')
const category = below('category')
/**
 * The rest can hold a query too: 'account?r1=3&r2=2' becomes 'contact/account?r1=3&r2=2'. A value
 * with reserved characters must be encoded by the caller.
 */
const contact = below('contact')
/**
 * Takes several segments at once and keeps a trailing slash, so
 * 'trust/policies/vendaro-sms-policy/' becomes 'topics/trust/policies/vendaro-sms-policy/'.
 */
const topics = below('topics')

/** Pages of the web site. */
export const Paths = { PRIVACY_POLICY: '/privacy', TOS: '/tos' }

/** Without a leading slash, so that they resolve below the help center's own path. */
export const HelpCenterUrlPaths = {
  HOME: '',
  INQUIRIES: 'inquiries',
  QUADPAY: 'quadpay',
  activity: below('activity'),
  CONTACT: { dynamic: contact, GOVERNMENT_ID_VERIFICATION: contact('account?r1=3&r2=2') },
  COUPON_INFO: { dynamic: below('coupon-info') },
  CATEGORY: { dynamic: category, BUYER: category('1') },
  ARTICLE: {
    dynamic: article,
    PROHIBITED_ITEM: article('68'),
    SHIPPING_TIPS: article('81'),
    WHEN_DOES_USER_GET_PAID: article('91'),
    DIRECT_DEPOSIT: article('93'),
    DIRECT_DEPOSIT_SCHEDULE: article('97'),
    DELIVERY_FEES: article('169/#shipdeliveryfees'),
    COST_ADJUSTMENT: article('172'),
    INVALID_EMAIL: article('198'),
    BUYER_GUARANTEE: article('235'),
    CANCELLATION: article('251'),
    SELLER_BADGES: article('288'),
    DROP_OFF_LOCATIONS: article('300'),
    SHIPPING_ITEM_CONDITIONS: article('316'),
    AUTHENTICITY_GUIDELINE: article('318'),
    OFFER_BUYER_GUIDE: article('327'),
    HOW_TO_PACK: article('334'),
    KYC: article('369'),
    FRAUD_WARNING: article('379'),
    MARKETPLACE_GUIDELINES: article('407'),
    SELLER_PAYMENT_GUARANTEE: article('458'),
    IMEI: article('459'),
    DEBIT_CARD_ERROR: article('460'),
    SALES_TAX: article('466'),
    WHAT_IS_VENDARO_AUTHENTICATE: article('475'),
    W9_FAQ: article('476'),
    SHIPPING_GUIDE: article('479'),
    ITEM_AUTHENTICATION_TERMS: article('480'),
    PROFILE_VERIFICATIONS: article('491'),
    VENDARO_LOCAL_HELP: article('500'),
    STOLEN_GOODS_AND_YOUR_SAFETY: article('512'),
    CIP_VERIFICATION: article('515'),
    ACCOUNT_SECURITY: article('528'),
    SIZE: article('543'),
    CVV_VERIFICATION: article('587'),
    LOCAL_FURNITURE: article('588'),
    REWARDS: article('590'),
    PUBLIC_COMMENTS: article('606'),
  },
  TOPICS: {
    CREATE_A_LISTING: topics('listing/guides/creating-a-listing'),
    CREATE_BUNDLE: topics('listing/guides/how-to-bundle-on-vendaro'),
    LOCAL_ASSISTANT: topics('shipping/guides/vendaro-local'),
    RATINGS_FOR_SELLERS: topics('ratings/guides/ratings-for-sellers'),
    SHIPPING_FOR_BUYERS: topics('shipping/guides/shipping-for-buyers'),
    SHIPPING_FOR_SELLERS: topics('shipping/guides/shipping-for-sellers'),
    SHIPPING_FOR_LOCAL_SELLERS: topics('shipping/guides/vendaro-local#how-to-pack-up-your-item'),
    PURCHASE: topics('purchase'),
    SMS_TOS: topics('trust/policies/vendaro-sms-policy/'),
    FIRST_CLASS_ENVELOPE: topics('shipping/guides/first-class-envelope'),
    MEDIA_MAIL: topics('shipping/guides/media-mail'),
    MEETUP: topics('shipping/guides/meetups'),
  },
}
