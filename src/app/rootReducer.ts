import { combineReducers, type StateFromReducersMapObject, type UnknownAction } from '@reduxjs/toolkit'
import { accountSlice } from '@/core/account/accountSlice'
import { highVolumeSellerSlice } from '@/core/account/highVolumeSellerSlice'
import { invitationSlice } from '@/core/account/invitationSlice'
import { notificationsSlice } from '@/core/account/notifications/notificationsSlice'
import { addressSlice } from '@/core/address/addressSlice'
import { creditSlice } from '@/core/balance/creditSlice'
import { myCouponsSlice } from '@/core/balance/myCouponsSlice'
import { userSalesSlice } from '@/core/balance/userSalesSlice'
import { cartSlice } from '@/core/cart/cartSlice'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import { brazeSlice } from '@/core/content-cards/brazeSlice'
import { debugSlice } from '@/core/debug/debugSlice'
import { preferredZipCodeSlice } from '@/core/delivery/preferredZipCodeSlice'
import { localSlice } from '@/core/delivery/terms/localSlice'
import { experimentSlice } from '@/core/experiments/experimentSlice'
import { governmentIdVerificationSlice } from '@/core/identity/governmentIdVerificationSlice'
import { historiesSlice } from '@/core/item/historiesSlice'
import { itemSlice } from '@/core/item/itemSlice'
import { myLikesSlice } from '@/core/item/myLikesSlice'
import { brandSelectorSlice } from '@/core/master/brand/brandSelectorSlice'
import { offerSlice } from '@/core/offer/offerSlice'
import { paymentSlice } from '@/core/payment/paymentSlice'
import { searchSlice } from '@/core/search/state/searchSlice'
import { logout, restoreCurrentUser, updateCurrentUser } from '@/core/store/authOperations'
import { authSlice } from '@/core/store/authSlice'
import { entitySlice } from '@/core/store/entitySlice'
import { publicEntities } from '@/core/store/entityState'
import { systemSlice } from '@/core/store/systemSlice'
import { toastSlice } from '@/core/ui/toast/toastSlice'
import { typedSlice } from '@/core/ui/typed/typedSlice'
import { bankAccountSlice } from '@/screen/balance/bank-account/bankAccountSlice'
import { transferSlice } from '@/screen/balance/transferSlice'
import { cameraSlice } from '@/screen/camera/cameraSlice'
import { chatSlice } from '@/screen/chat/state/chatSlice'
import { conversationSlice } from '@/screen/chat/state/conversationSlice'
import { stickersSlice } from '@/screen/chat/stickers/stickersSlice'
import { hashtagSlice } from '@/screen/community-hashtag/hashtagSlice'
import { featuredPageSlice } from '@/screen/featured/featuredPageSlice'
import { followSlice } from '@/screen/follow/followSlice'
import { myFollowSlice } from '@/screen/follow/myFollowSlice'
import { followingHashtagsSlice } from '@/screen/following-hashtags/followingHashtagsSlice'
import { goalSlice } from '@/screen/goal/goalSlice'
import { homeSlice } from '@/screen/home/homeSlice'
import { meetupSlice } from '@/screen/home/meetupSlice'
import { conversationsSlice } from '@/screen/inbox/conversationsSlice'
import { messagesSlice } from '@/screen/inbox/messagesSlice'
import { itemAuthenticationSlice } from '@/screen/item-authentication/itemAuthenticationSlice'
import { publicCommentsSlice } from '@/screen/item-comments/publicCommentsSlice'
import { itemDetailSlice } from '@/screen/item-detail/itemDetailSlice'
import { shippingSlice } from '@/screen/listing/shipping/shippingSlice'
import { listingSlice } from '@/screen/listing/state/listingSlice'
import { localDeliveryDetailsSlice } from '@/screen/local/details/localDeliveryDetailsSlice'
import { userMilestoneSlice } from '@/screen/milestone/userMilestoneSlice'
import { myProfileSlice } from '@/screen/my-profile/myProfileSlice'
import { newsSlice } from '@/screen/news/newsSlice'
import { userSuspensionSlice } from '@/screen/notice/userSuspensionSlice'
import { orderStatusSlice } from '@/screen/order/orderStatusSlice'
import { promoteItemSlice } from '@/screen/promote/promoteItemSlice'
import { blockSlice } from '@/screen/public-profile/blockSlice'
import { publicProfileSlice, userRelationSlice } from '@/screen/public-profile/publicProfileSlice'
import { orderReceiptSlice } from '@/screen/receipt/orderReceiptSlice'
import { reviewsSlice } from '@/screen/reviews/reviewsSlice'
import { MFASlice } from '@/screen/security/mfaSlice'
import { myTransactionsSlice } from '@/screen/transactions/myTransactionsSlice'

const slices = {
  address: addressSlice.reducer,
  account: accountSlice.reducer,
  auth: authSlice.reducer,
  bankAccount: bankAccountSlice.reducer,
  block: blockSlice.reducer,
  brandSelector: brandSelectorSlice.reducer,
  braze: brazeSlice.reducer,
  camera: cameraSlice.reducer,
  cart: cartSlice.reducer,
  chat: chatSlice.reducer,
  checkout: checkoutSlice.reducer,
  credit: creditSlice.reducer,
  conversation: conversationSlice.reducer,
  conversations: conversationsSlice.reducer,
  debug: debugSlice.reducer,
  entity: entitySlice.reducer,
  experiments: experimentSlice.reducer,
  featuredPage: featuredPageSlice.reducer,
  follow: followSlice.reducer,
  followingHashtags: followingHashtagsSlice.reducer,
  goal: goalSlice.reducer,
  governmentIdVerification: governmentIdVerificationSlice.reducer,
  hashtag: hashtagSlice.reducer,
  highVolumeSeller: highVolumeSellerSlice.reducer,
  histories: historiesSlice.reducer,
  home: homeSlice.reducer,
  invitation: invitationSlice.reducer,
  item: itemSlice.reducer,
  itemAuthentication: itemAuthenticationSlice.reducer,
  itemDetail: itemDetailSlice.reducer,
  listing: listingSlice.reducer,
  local: localSlice.reducer,
  localDelivery: localDeliveryDetailsSlice.reducer,
  meetup: meetupSlice.reducer,
  messages: messagesSlice.reducer,
  mfa: MFASlice.reducer,
  myCoupons: myCouponsSlice.reducer,
  myFollow: myFollowSlice.reducer,
  myLikes: myLikesSlice.reducer,
  myProfile: myProfileSlice.reducer,
  myTransactions: myTransactionsSlice.reducer,
  news: newsSlice.reducer,
  offer: offerSlice.reducer,
  notifications: notificationsSlice.reducer,
  orderReceipt: orderReceiptSlice.reducer,
  orderStatus: orderStatusSlice.reducer,
  payment: paymentSlice.reducer,
  preferredZipCode: preferredZipCodeSlice.reducer,
  promoteItem: promoteItemSlice.reducer,
  publicComments: publicCommentsSlice.reducer,
  publicProfile: publicProfileSlice.reducer,
  reviews: reviewsSlice.reducer,
  search: searchSlice.reducer,
  shipping: shippingSlice.reducer,
  stickers: stickersSlice.reducer,
  system: systemSlice.reducer,
  toast: toastSlice.reducer,
  transfer: transferSlice.reducer,
  typed: typedSlice.reducer,
  userMilestone: userMilestoneSlice.reducer,
  userRelation: userRelationSlice.reducer,
  userSales: userSalesSlice.reducer,
  userSuspension: userSuspensionSlice.reducer,
}

// An interface is resolved late, so the operations that slices listen to can name it.
export interface AppState extends StateFromReducersMapObject<typeof slices> {}

const combined = combineReducers(slices)

function givesUpUser({ auth: { currentUserID } }: AppState, action: UnknownAction) {
  if (logout.pending.match(action)) return true
  if (currentUserID === undefined) return false
  if (updateCurrentUser.pending.match(action)) return action.meta.arg?.id !== currentUserID
  return restoreCurrentUser.fulfilled.match(action) && action.payload?.id !== currentUserID
}

/** Every slice that is not named here belongs to the user and starts anew. */
const withoutUserData = ({
  auth,
  brandSelector,
  debug,
  entity,
  experiments,
  system,
  toast,
}: AppState): Partial<AppState> => ({
  auth,
  brandSelector,
  debug,
  entity: publicEntities(entity),
  experiments,
  system: { ...system, userDataResets: system.userDataResets + 1 },
  toast,
})

export const reducer = (state: AppState | undefined, action: UnknownAction): AppState =>
  combined(state && givesUpUser(state, action) ? withoutUserData(state) : state, action)
