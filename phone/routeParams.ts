// What the sweep opens each route with. A route that needs no parameters needs no line.
import { store } from '@/app/store'
import { getItem } from '@/core/api/endpoints/item'
import { getOrderStatusDetails } from '@/core/api/endpoints/orderStatus'
import { openRoute } from '@/core/navigation/openRoute'
import type { RouteName, Routes } from '@/core/navigation/routes'
import { localBackendOrigin } from '@/platform/localBackend'
import { api } from '@/schema/api'
import { updateActiveTransfer } from '@/screen/balance/transferSlice'
import { setOfferToLikersState } from '@/screen/promote/promoteItemSlice'
import { noop } from '@/util/values'
import { ANA, control, settled } from './support/app'

/** Ana opens every route but these; `undefined` is a visitor. */
export const USERS: Partial<Record<RouteName, string | undefined>> = {
  OfferToLikersConfirmationDialog: 'ben@example.com',
  OfferToLikersSheet: 'ben@example.com',
  PromoteItemSheet: 'ben@example.com',
  PromoteItemToPublicSheet: 'ben@example.com',
  SignIn: undefined,
}

type Sample = { id: string; sellerId: number }

async function item(status = 'ON_SALE') {
  const [found] = await control<Sample[]>('items/find', { seller: 'ben@example.com', status })
  if (!found) throw new Error(`Ben has no item that is ${status}`)
  return { itemId: found.id }
}

const ANA_ID = '1001'
const chat = async () => ({ ...(await item()), guestId: ANA_ID })

const search = () => ({
  criteria: new api.SearchCriteria({ keyword: 'shoes' }),
  searchType: api.TrackRequest.SearchType.SEARCH_KEYWORD,
})

async function openSearch() {
  openRoute('SearchResult', search())
  await settled()
  const [searchId = '', results] = Object.entries(store.getState().search.results).at(-1) ?? []
  return { searchId, facetGroup: results?.facetGroups[0] ?? new api.FacetGroup() }
}

async function offerToConfirm() {
  const { itemId } = await item()
  store.dispatch(setOfferToLikersState({ itemId, patch: { state: 'CONFIRMING', price: 2000 } }))
  return { itemId }
}

/** One of Ana's orders, loaded as its page would have. */
async function order(state: string, side: 'buyer' | 'seller' = 'buyer') {
  const [found] = await control<{ id: number; itemId: string; sellerId: number }[]>('orders', { [side]: ANA, state })
  if (!found) throw new Error(`Ana has no order that is ${state}`)
  await store.dispatch(getOrderStatusDetails({ id: found.itemId }))
  return { itemId: found.itemId, orderId: String(found.id), userId: String(found.sellerId) }
}

const payout = (method: api.TransferMethod) => ({
  history: api.TransferHistory.fromObject({
    method,
    requestedAmount: 999,
    directDepositDetails: { isCancellable: true },
  }),
})

function chooseTransfer() {
  store.dispatch(updateActiveTransfer({ transferType: 'instant-pay', transferAmount: 2000, transferFee: 300 }))
  return undefined
}

async function loadedItem() {
  const { itemId } = await item()
  await store.dispatch(getItem({ id: itemId }))
  return { itemId }
}

/** A sale of Ana's that waits for its pickup. */
export async function localSale() {
  const { id: itemId } = await control<Sample>('items/list', { seller: ANA, name: 'Brass lamp', isLocal: true })
  const sale = await control<Sample>('orders/place', { buyer: 'ben@example.com', itemIds: [itemId], isLocal: true })
  return { itemId, orderId: String(sale.id) }
}

const renewal = () => ({ email: ANA, passwordResetToken: 'token' })
const secondFactor = () => ({ email: ANA, password: 'sample-pass', message: 'We sent you a code.' })

export const PARAMS: { [Name in RouteName]?: () => Routes[Name] | Promise<Routes[Name]> } = {
  AddressEditVerification: () => new api.DeliverAddressVerifyResponse({ inputAddress: new api.DeliverAddress() }),
  Camera: () => ({ index: 0 }),
  CheckoutStack: async () => ({ type: 'buy-now', delivery: { kind: 'standard' }, ...(await item()) }),
  CipForm: () => ({}),
  Chat: async () => ({ ...(await chat()), chatSource: api.TrackRequest.ChatSource.CHAT_SOURCE_INBOX }),
  ChatMeetupCompletionSurveyBottomSheet: async () => ({ ...(await item()), buyerId: ANA_ID, isSeller: false }),
  ChatMeetupRequestBottomSheet: async () => ({ ...(await chat()), source: 'chat', isSeller: false }),
  CommunityHashtag: () => ({ hashtag: 'vintage' }),
  CommunityHashtagInputCommentBottomSheet: () => ({ hashtag: 'vintage' }),
  CustomGoalBottomSheet: () => ({ initialDescription: '', placeholder: 'A new guitar' }),
  CustomGoalOptionsBottomSheet: () => ({ menuOptions: [{ value: 1, label: 'A vacation' }] }),
  FollowListItemActionBottomSheet: () => ({ userId: '1002', actions: ['block', 'unfollow'], onActionClicked: noop }),
  FollowSortBottomSheet: () => ({
    sortOrderOptions: [new api.FollowListSortOrder({ displayLabel: 'Newest' })],
    onSelected: noop,
  }),
  PublicProfile: () => ({ userId: '1002' }),
  PublicProfileAbout: () => ({ userId: '1002' }),
  PublicProfileFollow: () => ({ userId: ANA_ID, focusTab: 'followings' }),
  PublicProfileEncourageUpdateNotificationBottomSheet: () => ({
    userId: '1002',
    contents: new api.EncourageNotificationConfigModalContents(),
    onTurnOnClicked: noop,
  }),
  Conversation: () => ({
    type: 'new',
    otherParticipantUserId: '1004',
    chatSource: api.TrackRequest.ChatSource.CHAT_SOURCE_USER_PROFILE,
  }),
  Coupons: () => ({ type: 'default' }),
  DirectDepositHistoryDetail: () => payout(api.TransferMethod.TransferMethod_DIRECT_DEPOSIT),
  FeaturedPage: () => ({ id: 'fresh-nest' }),
  ForgotPassword: () => ({}),
  GalleryPage: () => ({ slug: 'buttons' }),
  GallerySheet: () => ({ kind: 'form', onDismiss: noop }),
  GenderSelect: () => ({ inviteLinkEnabled: false }),
  GovernmentIdVerification: () => ({ kycTrigger: 'user' }),
  InstantPayHistoryDetail: () => payout(api.TransferMethod.TransferMethod_INSTANT_PAY),
  HomeFollowingHashtagsSortBottomSheet: () => ({ onSortSelected: noop }),
  ItemAuthentication: item,
  ItemDetail: item,
  ItemDetailAddToCartBottomSheet: item,
  ItemDetailComments: item,
  ItemDetailLikersBottomSheet: item,
  ItemDetailVerticalPhotoList: item,
  L1Categories: () => ({ parentId: 1 }),
  ListingDetailsSelect: () => ({ field: new api.CustomItemField() }),
  ListingPaymentMethodRequired: () => ({ errorCode: api.Error.Code.PAYMENT_METHOD_REQUIRED_NO_PAYPAL }),
  ListingEditDeliveryMethodBottomSheet: () => ({ listingId: 'sweep' }),
  ListingFirstClassSizeGuideBottomSheet: () => ({ shippingClassId: 7 }),
  ListingSmartPricingSettings: () => ({ price: 2000 }),
  ListingSmartPricingTurnOff: () => ({ onTurnOff: noop }),
  LiteListingEarningsBreakdownBottomSheet: () => ({ listingContextId: 'sweep' }),
  OrderCancelFeedback: () => order('cancelled'),
  OrderCancellation: () => ({
    screen: 'OrderCancellationSuccess',
    params: { isSeller: true, isFirstCancelSeller: true },
  }),
  OrderCancellationReasons: async () => ({
    ...(await order('paid')),
    reasons: [new api.OrderStatusCancelContent.Reason({ id: '1' })],
  }),
  OrderCancellationSuccess: () => ({ isSeller: true, isFirstCancelSeller: false }),
  OrderCancellationWarning: async () => ({ ...(await order('paid', 'seller')), reasonId: '1' }),
  OrderDetails: () => order('completed'),
  OrderStatus: () => order('delivered'),
  Rating: async () => ({ ...(await order('delivered')), isSeller: false }),
  Reviews: () => order('completed'),
  ShippingAdjustment: async () => ({
    ...(await order('completed', 'seller')),
    shippingAdjustmentData: { type: 'underpaid' },
  }),
  ShippingQRCode: async () => ({ ...(await order('ready', 'seller')), isQrCode: false }),
  SortByBottomSheet: () => ({ availableSortOptions: [], changeSort: noop }),
  ListingStack: () => ({ mode: 'new' }),
  ItemDetailLocalCheckoutBottomSheet: item,
  LocalDeliveryBottomSheet: loadedItem,
  LocalDeliveryDetails: async () => ({ mode: 'seller', ...(await localSale()) }),
  LocalEligibleItems: () => ({ onListSomethingElseClicked: noop, onShopVendaroLocalClicked: noop }),
  LocalFastCheckoutDeliveryDetailsEdit: () => ({ checkoutId: 'sweep', editMode: 1 }),
  LocalScheduler: localSale,
  SellingLocalConfig: () => ({ onNextClicked: noop }),
  LocalListingOnboardingIntroduction: () => ({ onGetStartedClicked: noop, onNotNowClicked: noop }),
  LocalListingOnboardingTutorial: () => ({ onGetStartedClicked: noop, onNotNowClicked: noop }),
  Login: () => ({}),
  Maintenance: () => ({ message: 'Back soon.' }),
  MeetupFilterBottomSheet: () => ({ distances: [5, 25], meetupFilterContentMode: { type: 'meetup-home' } }),
  MFAVerification: () => ({
    action: api.MFAAction.MFA_ACTION_UPDATE_EMAIL_OR_PASSWORD,
    message: '(***) ***-0100',
    mfaActionType: api.TrackRequest.MfaActionType.MFA_ACTION_TYPE_KEY_EMAIL,
    onComplete: noop,
  }),
  MultiTabSearchResult: search,
  MyLikesFilterBottomSheet: () => ({ instanceId: 'sweep' }),
  News: () => ({ newsId: '1' }),
  OfferBuyerTutorialBottomSheet: () => ({ itemDetailStateId: 'sweep' }),
  OfferToLikersConfirmationDialog: offerToConfirm,
  OfferToLikersSheet: item,
  PasswordRegister: renewal,
  PasswordUpdated: renewal,
  PromoteItemSheet: item,
  PromoteItemToPublicSheet: item,
  PaymentMethodAddCard: () => ({ type: 'default' }),
  ReportItem: item,
  SavedSearchesSortBottomSheet: () => ({ onSortSelected: noop }),
  SearchFacetBottomSheet: openSearch,
  SearchFilterBottomSheet: openSearch,
  SearchResult: search,
  SignUpConfirm: () => ({ type: 'apple' }),
  SmsMFAConsent: secondFactor,
  SmsMFAVerify: secondFactor,
  SmsVerification: () => ({ id: 1, phoneNumber: '4155550123' }),
  SocialShareBottomSheet: async () => ({ type: 'item', isMine: false, ...(await item()) }),
  StandardShippingClassSelect: () => ({ id: 'sweep' }),
  StandardShippingDimensionInputBottomSheet: () => ({ id: 'sweep' }),
  StandardShippingSizeEdit: () => ({
    id: 'sweep',
    weight: 35,
    dimensions: {},
    shippingPayerId: 1,
    isShippingTevi: false,
    suggestedShippingClassIds: [2],
  }),
  TransferSuccess: chooseTransfer,
  TransferSummary: chooseTransfer,
  UserAgreementConsent: () => ({}),
  UserSuspended: () => ({ suspendedReason: new api.UserSuspendedReason() }),
  WeakPasswordWarning: renewal,
  WebStack: () => ({ url: `${localBackendOrigin()}/help/` }),
}
