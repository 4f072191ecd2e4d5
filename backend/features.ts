import { accountFeature } from './account/accountFeature.ts'
import { authenticationFeature } from './authentication/authenticationFeature.ts'
import { cartFeature } from './cart/cartFeature.ts'
import { chatFeature } from './chat/chatFeature.ts'
import { checkoutFeature } from './checkout/checkoutFeature.ts'
import { commentsFeature } from './comments/commentsFeature.ts'
import { contentCardsFeature } from './content-cards/contentCardsFeature.ts'
import { controlFeature } from './control/controlFeature.ts'
import { deliveryFeature } from './delivery/deliveryFeature.ts'
import { featuredFeature } from './featured/featuredFeature.ts'
import { followsFeature } from './follows/followsFeature.ts'
import type { Feature } from './frame/routing.ts'
import { goalsFeature } from './goals/goalsFeature.ts'
import { hashtagsFeature } from './hashtags/hashtagsFeature.ts'
import { homeFeature } from './home/homeFeature.ts'
import { invitationsFeature } from './invitations/invitationsFeature.ts'
import { itemPageFeature } from './item-page/itemPageFeature.ts'
import { itemsFeature } from './items/itemsFeature.ts'
import { kycFeature } from './kyc/kycFeature.ts'
import { labelsFeature } from './labels/labelsFeature.ts'
import { likesFeature } from './likes/likesFeature.ts'
import { draftsFeature } from './listing/draftsFeature.ts'
import { listingFeature } from './listing/listingFeature.ts'
import { listingHintsFeature } from './listing/listingHintsFeature.ts'
import { productsFeature } from './listing/productsFeature.ts'
import { localFeature } from './local/localFeature.ts'
import { masterFeature } from './master/masterFeature.ts'
import { moneyFeature } from './money/moneyFeature.ts'
import { newsFeature } from './news/newsFeature.ts'
import { notificationsFeature } from './notifications/notificationsFeature.ts'
import { offersFeature } from './offers/offersFeature.ts'
import { orderListsFeature } from './order-lists/orderListsFeature.ts'
import { orderPageFeature } from './order-page/orderPageFeature.ts'
import { ordersFeature } from './orders/ordersFeature.ts'
import { paymentFeature } from './payment/paymentFeature.ts'
import { payoutsFeature } from './payouts/payoutsFeature.ts'
import { uploadsFeature } from './pictures/uploads.ts'
import { placesFeature } from './places/placesFeature.ts'
import { pricingFeature } from './pricing/pricingFeature.ts'
import { promotionFeature } from './promotion/promotionFeature.ts'
import { reviewsFeature } from './reviews/reviewsFeature.ts'
import { savedSearchesFeature } from './search/savedSearchesFeature.ts'
import { searchFeature } from './search/searchFeature.ts'
import { sessionFeature } from './session/sessionFeature.ts'
import { suggestionsFeature } from './suggestions/suggestionsFeature.ts'
import { supportFeature } from './support/supportFeature.ts'
import { systemFeature } from './system/systemFeature.ts'
import { usersFeature } from './users/usersFeature.ts'
import { walletFeature } from './wallet/walletFeature.ts'

/** Sample data is made in this order, so a feature stands below those whose data it reads. */
export const features: Feature[] = [
  controlFeature,
  systemFeature,
  masterFeature,
  moneyFeature,
  uploadsFeature,
  usersFeature,
  sessionFeature,
  accountFeature,
  notificationsFeature,
  placesFeature,
  followsFeature,
  kycFeature,
  walletFeature,
  paymentFeature,
  itemsFeature,
  listingFeature,
  listingHintsFeature,
  productsFeature,
  draftsFeature,
  authenticationFeature,
  deliveryFeature,
  pricingFeature,
  likesFeature,
  supportFeature,
  commentsFeature,
  suggestionsFeature,
  hashtagsFeature,
  searchFeature,
  savedSearchesFeature,
  cartFeature,
  checkoutFeature,
  ordersFeature,
  payoutsFeature,
  orderPageFeature,
  orderListsFeature,
  labelsFeature,
  localFeature,
  reviewsFeature,
  itemPageFeature,
  chatFeature,
  offersFeature,
  promotionFeature,
  contentCardsFeature,
  goalsFeature,
  invitationsFeature,
  homeFeature,
  featuredFeature,
  newsFeature,
]
